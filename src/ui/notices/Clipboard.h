// Gives the player a text to paste elsewhere, and says so.
#pragma once
#include <QString>

namespace StringExtensions {

// The hint tells what to do with it.
void CopyToClipboard(const QString &text, const QString &hint = {});

} // namespace StringExtensions
