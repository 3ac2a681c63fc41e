// Numbers with the word or unit that follows them. Format.h formats the numbers, and chooses the word's plural.
#pragma once
#include <QString>

namespace Utils {

// 5 minutes. Japanese and Chinese have no space between them: 5分.
QString WithUnit(const QString &number, const QString &unit);
QString WithUnit(std::int64_t number, const QString &unit);

QString FormatWithDecimals(double number);         // 12  12.5
QString FormatDistance(const QString &kilometres); // 12 Km
QString FormatTroops(const QString &number);       // Troops: 12

} // namespace Utils
