#include "TestMain.h"
#include "core/utils/Colors.h"
#include "core/utils/Text.h"
#include <QColor>
#include <QLocale>
#include <QTextLayout>

using namespace Utils;

namespace {

TEST(Text, IdentifiersBecomeCaptions) {
    EXPECT_EQ(FormatCamelCaseStrings("collectionLimit", true), "Collection limit");
    EXPECT_EQ(FormatCamelCaseStrings("collectionLimit", false), "collection limit");
    EXPECT_EQ(FormatCamelCaseStrings("XPGain", true), "X p gain");
    EXPECT_EQ(FormatCamelCaseStrings("tier 2Troops", true), "Tier 2 troops");
}

TEST(Text, FirstLetters) {
    EXPECT_EQ(UppercaseFirst("war of North"), "War of North");
    EXPECT_FALSE(UppercaseFirst(QString()).isNull());
    EXPECT_TRUE(StringExtensions::FirstCharToUpper(QString()).isNull());
    EXPECT_EQ(StringExtensions::FirstCharToLower("North"), "north");
    QLocale::setDefault(QLocale("tr"));
    EXPECT_EQ(StringExtensions::FirstCharToUpper("iron"), "Iron");
    EXPECT_EQ(qorn::StringExtensions::FirstCharToUpper("iron"), "İron");
    QLocale::setDefault(QLocale::c());
}

TEST(Text, WhatPlayersTypeIsTested) {
    EXPECT_TRUE(IsEmailValid("write to a.b+c@mail.example.com, please"));
    EXPECT_FALSE(IsEmailValid("a@example.c"));
    EXPECT_TRUE(IsAlphaNumberic("Iron_Fist 7"));
    EXPECT_FALSE(IsAlphaNumberic("Fäuste"));
    EXPECT_FALSE(IsAlphaNumberic("a\tb"));
    EXPECT_FALSE(ContainsSymbols("a\tb 7"));
    EXPECT_TRUE(ContainsSymbols("Iron_Fist"));
    EXPECT_TRUE(IsEmptyOrWhiteSpace(" \n\u00A0"));
    EXPECT_FALSE(IsEmptyOrWhiteSpace(" a "));
    EXPECT_EQ(RemoveWhiteSpaces(" a \n b"), "ab");
    EXPECT_EQ(GetNumbers("a1-2.30 b"), "1230");
    EXPECT_EQ(FindIdInString("id=x reportid=42&x=1"), "42");
    EXPECT_EQ(FindIdInString("report 42"), "0");
}

TEST(Text, CutsKeepCharactersWhole) {
    const QString emoji = "abcd😀ef", accent = "cafe\u0301s";
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(emoji, 0, 5), "abcd");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(emoji, 0, 6), "abcd😀");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(emoji, 5, 9), "ef");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(accent, 0, 4), "caf");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(accent, 4, 4), "s");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(accent, 1, 100), "afe\u0301s");
    EXPECT_EQ(StringExtensions::UnicodeSafeSubstring("हि😀", 0, 3), "हि");
    for (auto [start, length] : {std::pair(-1, 5), {0, 0}, {7, 5}, {6, 5}})
        EXPECT_EQ(StringExtensions::UnicodeSafeSubstring(accent, start, length), "");
}

TEST(Text, SecondsOnAStopwatch) {
    EXPECT_EQ(StringExtensions::ToTimeFormat(125.7f), "02 : 05");
    EXPECT_EQ(StringExtensions::ToMicroTimeFormat(125.7f), "05 : 700");
}

// Twice the x coordinate of the middle of the text's n-th character.
double PlaceOf(const QString &text, qsizetype n) {
    QTextLayout layout(text);
    layout.beginLayout();
    QTextLine line = layout.createLine();
    layout.endLayout();
    return line.cursorToX(static_cast<int>(n)) + line.cursorToX(static_cast<int>(n + 1));
}

TEST(Text, InsertedTextKeepsItsDirectionToItself) {
    EXPECT_TRUE(HasArabicGlyphs("x\uFE8D"));
    EXPECT_FALSE(HasArabicGlyphs("שלום"));
    EXPECT_EQ(GetRTLFixedReplaceString("{A} and {A}", "{A}", "Bo"), "Bo and Bo");

    const QString name = "مريم", filled = GetRTLFixedReplaceString("{NAME} 12 wins", "{NAME}", name);
    EXPECT_LT(PlaceOf(filled, filled.indexOf(name)), PlaceOf(filled, filled.indexOf('1')));
    const QString plain = name + " 12 wins";
    EXPECT_GT(PlaceOf(plain, 0), PlaceOf(plain, plain.indexOf('1'))) << "or this function is no longer needed";
}

TEST(Colors, FromAndToHexadecimal) {
    EXPECT_EQ(HexToColor("FF8000"), QColor(255, 128, 0));
    EXPECT_EQ(HexToColor("ff8000 and more"), QColor(255, 128, 0));
    EXPECT_THROW(HexToColor("FF80"), std::out_of_range);
    EXPECT_THROW(HexToColor("orange"), std::invalid_argument);
    EXPECT_EQ(ColorToHex(QColor(255, 128, 0, 7)), "FF8000");
    using qorn::StringExtensions::ToColor;
    EXPECT_EQ(ToColor("#336699"), QColor(0x33, 0x66, 0x99));
    EXPECT_EQ(ToColor("33669980"), QColor(0x33, 0x66, 0x99, 0x80));
    EXPECT_THROW(ToColor("#orange"), std::invalid_argument);
}

} // namespace
