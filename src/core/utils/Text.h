// Text helpers: checks of the player's input, captions made from identifiers, and substrings without split characters.
#pragma once
#include <QLocale>

namespace Utils {

// By the rules of the language: Turkish writes İ for i.
QString ToUpper(QString text, QLocale::Language language);
QString UppercaseFirst(const QString &text); // never null, unlike StringExtensions::FirstCharToUpper
// "collectionLimit" becomes "Collection limit", or "collection limit" without firstLetterUpperCase.
QString FormatCamelCaseStrings(const QString &text, bool firstLetterUpperCase);

bool IsEmailValid(const QString &email);   // true if the text contains an address anywhere
bool IsAlphaNumberic(const QString &text); // ASCII letters, digits, blanks and underscores only
bool ContainsSymbols(const QString &text); // true for anything but ASCII letters, digits and white space
bool IsEmptyOrWhiteSpace(const QString &text);
QString RemoveWhiteSpaces(const QString &text);
QString GetNumbers(const QString &text);     // only the digits
QString FindIdInString(const QString &text); // the digits after the first "id=" that has any, or "0"
// Arabic and other digits, and the wide signs of Chinese and Japanese keyboards, as ASCII. All keep their places.
QString WithAsciiSigns(QString text);

bool HasArabicGlyphs(const QString &text);

// Two invisible marks around a name keep an Arabic one from turning the reading direction of a German sentence, and
// vice versa. Localization puts them around the names of players in all sentences.
QString Isolated(const QString &name);
QString WithoutIdleIsolation(QString text); // without these marks if no word runs from right to left
QString WithoutIsolation(QString text);     // for texts that are copied, edited or sent

// Replaces a placeholder so that neither text affects the other's reading direction.
QString GetRTLFixedReplaceString(const QString &origStr, const QString &insertToken, const QString &strToInsert);

} // namespace Utils

namespace StringExtensions {

QString FirstCharToUpper(const QString &text); // independent of the locale
QString FirstCharToLower(const QString &text);

// At most `length` UTF-16 units, without a split character at either end.
QString UnicodeSafeSubstring(const QString &text, qsizetype startIndex, qsizetype length);

QString ToTimeFormat(float seconds);      // 02 : 05, minutes and seconds
QString ToMicroTimeFormat(float seconds); // 05 : 700, seconds and thousandths

} // namespace StringExtensions

namespace qorn::StringExtensions {
QString FirstCharToUpper(const QString &text); // by the rules of the device's locale
} // namespace qorn::StringExtensions
