// Tests and changes of texts: what players type, identifiers that become captions, cuts that keep characters whole.
#pragma once
#include <QString>

namespace Utils {

QString UppercaseFirst(const QString &text); // never null, in contrast to StringExtensions::FirstCharToUpper
// collectionLimit becomes "Collection limit", or without the capital "collection limit".
QString FormatCamelCaseStrings(const QString &text, bool firstLetterUpperCase);

bool IsEmailValid(const QString &email);   // true when an address stands anywhere in the text
bool IsAlphaNumberic(const QString &text); // ASCII letters, digits, blanks and underscores only
bool ContainsSymbols(const QString &text); // anything but ASCII letters, digits and white space
bool IsEmptyOrWhiteSpace(const QString &text);
QString RemoveWhiteSpaces(const QString &text);
QString GetNumbers(const QString &text);     // its digits alone
QString FindIdInString(const QString &text); // the digits behind the first "id=" that has some, or "0"

bool HasArabicGlyphs(const QString &text);
// Fills a placeholder so that neither text changes the other's reading direction.
QString GetRTLFixedReplaceString(const QString &origStr, const QString &insertToken, const QString &strToInsert);

} // namespace Utils

namespace StringExtensions {

QString FirstCharToUpper(const QString &text); // the same in every culture
QString FirstCharToLower(const QString &text);

// At most so many UTF-16 units, without half a character at either end.
QString UnicodeSafeSubstring(const QString &text, qsizetype startIndex, qsizetype length);

QString ToTimeFormat(float seconds);      // 02 : 05, minutes and seconds
QString ToMicroTimeFormat(float seconds); // 05 : 700, seconds and thousandths

} // namespace StringExtensions

namespace qorn::StringExtensions {
QString FirstCharToUpper(const QString &text); // by the rules of the device's culture
} // namespace qorn::StringExtensions
