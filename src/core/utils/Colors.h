// Conversions between colours and hexadecimal texts.
#pragma once
#include <QString>

class QColor;

namespace Utils {
// Reads the first six digits, RRGGBB without "#"; always opaque. Throws std::out_of_range for a shorter text.
QColor HexToColor(const QString &hex);
QString ColorToHex(const QColor &color); // RRGGBB
} // namespace Utils

namespace qorn::StringExtensions {
// RRGGBB or RRGGBBAA, with or without "#".
QColor ToColor(const QString &text);
} // namespace qorn::StringExtensions
