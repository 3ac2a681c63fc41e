// Copies a text for the player to paste elsewhere, and says so.
#pragma once
#include <QString>

namespace StringExtensions {

// The hint says what to do with the text.
void CopyToClipboard(const QString &text, const QString &hint = {});

} // namespace StringExtensions
