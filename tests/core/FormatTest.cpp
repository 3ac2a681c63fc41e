#include "localization/Format.h"
#include "TestMain.h"
#include "core/ServerClock.h"
#include "localization/Localization.h"
#include "localization/Units.h"
#include <QLocale>

using namespace std::chrono;

namespace {

class Format : public GameTest {
  protected:
    Format() {
        QLocale::setDefault(QLocale("en"));
        Localization::SetLanguage("English");
    }
    ~Format() override { QLocale::setDefault(QLocale::c()); }
};

TEST_F(Format, LargeNumbersGetShorter) {
    const std::tuple<std::int64_t, const char *, const char *, const char *> cases[] = {
        {-5000, "-5,000", "-5,000", "-5,000"},
        {999, "999", "999", "999"},
        {1500, "1,500", "1.5k", "1K+"},
        {9999, "9,999", "10k", "1K+"},
        {10000, "10k", "10k", "1K+"},
        {12345, "12.34k", "12.34k", "1K+"}, // halves are rounded to the even digit
        {12355, "12.36k", "12.36k", "1K+"},
        {10050, "10.05k", "10.05k", "1K+"},
        {99999, "100k", "100k", "1K+"},
        {999949, "999.9k", "999.9k", "1K+"},
        {999950, "999.9K", "999.9K", "1K+"},
        {1000000, "1M", "1M", "1M+"},
        {123456789, "123.5M", "123.5M", "1M+"},
        {999949999, "999.9M", "999.9M", "1M+"},
        {999950000, "999.9M", "999.9M", "1M+"},
        {1500000000, "1.5B", "1.5B", "1B+"},
        {1234567890123, "1234.6B", "1234.6B", "1B+"}};
    for (const auto &[number, kilo, small, plus] : cases) {
        EXPECT_EQ(Utils::FormatNumberKilo(number), kilo);
        EXPECT_EQ(Utils::FormatNumberKiloSmall(number), small);
        EXPECT_EQ(Utils::FormatNumberKiloPlus(number), plus);
    }
    EXPECT_EQ(Utils::FormatNumberKilo(12346u), "12.35k");
    EXPECT_EQ(Utils::FormatNumberKilo(std::uint64_t(1) << 63), "9223372036.9B");
    EXPECT_EQ(Utils::FormatNumberIndicator(250000), "250");
    EXPECT_EQ(Utils::FormatNumberIndicator(2500000), "2");
}

TEST_F(Format, NumbersHaveTheSeparatorsOfTheCulture) {
    const std::tuple<const char *, const char *, const char *, const char *> cases[] = {
        {"en", "1,234", "-12,345,678", "1,234.50"}, {"de", "1.234", "-12.345.678", "1.234,50"},
        {"es", "1.234", "-12.345.678", "1.234,50"}, {"hi", "1,234", "-1,23,45,678", "1,234.50"},
        {"ar", "1,234", "-12,345,678", "1,234.50"}, // digits are the same in every culture
        {"C", "1,234", "-12,345,678", "1,234.50"}};
    for (const auto &[culture, thousands, millions, decimals] : cases) {
        QLocale::setDefault(QLocale(culture));
        EXPECT_EQ(Utils::FormatNumber(1234u), thousands) << culture;
        EXPECT_EQ(Utils::FormatNumber(-12345678), millions) << culture;
        EXPECT_EQ(Utils::FormatNumberDecimal(1234.5f, 2), decimals) << culture;
    }
    QLocale::setDefault(QLocale("de"));
    EXPECT_EQ(Utils::FormatNumberKilo(12500), "12,5k");
    EXPECT_EQ(Utils::FormatWithDecimals(12.5), "12,5");
    EXPECT_EQ(Utils::FormatWithDecimals(10), "10");
}

TEST_F(Format, NumbersAtTheEdges) {
    EXPECT_EQ(Utils::FormatNumber(0), "0");
    EXPECT_EQ(Utils::FormatNumber(std::numeric_limits<std::int64_t>::min()), "-9,223,372,036,854,775,808");
    EXPECT_EQ(Utils::FormatNumber(std::numeric_limits<std::uint64_t>::max()), "18,446,744,073,709,551,615");
    EXPECT_EQ(Utils::FormatNumber(2.5f), "2");
    EXPECT_EQ(Utils::FormatNumber(-0.4f), "0");
    EXPECT_EQ(Utils::FormatToRoman(0), "");
    EXPECT_EQ(Utils::FormatToRoman(1994), "MCMXCIV");
    EXPECT_EQ(Utils::FormatToRoman(3999), "MMMCMXCIX");
    EXPECT_EQ(Utils::FormatToRoman(4000), "4000");
    EXPECT_EQ(Utils::FormatToRoman(-1), "");
}

TEST_F(Format, Countdowns) {
    const std::tuple<float, const char *, const char *, const char *> cases[] = {
        {-5, "00:-05", "00:00:-05", "00m:-05s"},        {59.5, "01:00", "00:01:00", "01m:00s"},
        {3599.6, "01:00:00", "01:00:00", "01h:00m"},    {3600, "01:00:00", "01:00:00", "01h:00m"},
        {90000, "01d 01:00:00", "01:00:00", "01d:01h"}, {90061, "01d 01:01:01", "01:01:01", "01d:01h"}};
    for (const auto &[seconds, time, hours, brief] : cases) {
        EXPECT_EQ(Utils::FormatTime(seconds), time) << seconds;
        EXPECT_EQ(Utils::FormatTimeHours(seconds), hours) << seconds;
        EXPECT_EQ(Utils::FormatTimeShort(seconds), brief) << seconds;
    }
    EXPECT_EQ(Utils::FormatTime(59.9), "00:59") << "only single precision is rounded";
    EXPECT_EQ(Utils::FormatTime(90061u), "01d 01:01:01");
    EXPECT_EQ(Utils::FormatTime(3e9f), "24855d 03:14:07");
    EXPECT_EQ(Utils::FormatTimeFriendlyShort(1e300), "24856 D");
}

TEST_F(Format, DurationsInWords) {
    const std::pair<double, const char *> friendly[] = {{45, "0 min"},        {60, "1 min"},     {120, "2 min"},
                                                        {125, "2 min 5 sec"}, {3600, "60 min"},  {7200, "2 hours"},
                                                        {90000, "25 hours"},  {172800, "2 days"}};
    for (const auto &[seconds, text] : friendly) EXPECT_EQ(Utils::FormatTimeFriendly(seconds), text);

    const std::tuple<double, const char *, const char *, const char *> roundedUp[] = {
        {30, "30 sec", "30 S", "0 M"},     {60, "1 min", "1 M", "1 M"},     {61, "2 min", "2 M", "2 M"},
        {3600, "60 min", "60 M", "60 M"},  {3601, "2 hours", "2 H", "2 H"}, {86400, "24 hours", "24 H", "24 H"},
        {86400.5, "2 days", "2 D", "2 D"}, {86401, "2 days", "2 D", "2 D"}, {86402, "2 days", "2 D", "2 D"}};
    for (const auto &[seconds, words, letters, brief] : roundedUp) {
        EXPECT_EQ(Utils::FormatTimeFriendlyWithSeconds(seconds), words);
        EXPECT_EQ(Utils::FormatTimeFriendlyShortWithSeconds(seconds), letters);
        EXPECT_EQ(Utils::FormatTimeFriendlyShort(seconds), brief);
        EXPECT_EQ(Utils::FormatTimeIndicator(seconds), QString(brief).section(' ', 0, 0));
    }

    Localization::SetLanguage("Arabic");
    const std::pair<int, const char *> days[] = {{2, "2 يوم"}, {10, "10 أيام"}, {11, "11 يوم"}, {103, "103 أيام"}};
    for (const auto &[number, text] : days) EXPECT_EQ(Utils::FormatTimeFriendly(number * 86400), text);

    Localization::SetLanguage("Japanese");
    EXPECT_EQ(Utils::FormatTimeFriendly(7200), "2時間");
}

TEST_F(Format, TimeIsLeftByTheServersClock) {
    time.SetUtc(Utils::FromUnixTime(1'700'000'000) + 500ms);
    Game::m_TimeOffset = 100s;
    EXPECT_EQ(Utils::GetRemainingTime(1'700'000'090), -10);
    EXPECT_EQ(Utils::GetRemainingTime(2'200'000'000), 499'999'900) << "after 2038";
    EXPECT_EQ(Utils::GetRemainingTimeFromUInt(1'700'000'090), 0u);
    EXPECT_EQ(Utils::GetRemainingTimeFromUInt(4'000'000'000), 2'299'999'900u);
    EXPECT_EQ(Utils::GetTimeLeft(Utils::FromUnixTime(1'700'000'110)), 9u);
    EXPECT_EQ(Utils::GetTimeLeft(Utils::FromUnixTime(1'700'000'090)), 0u);
    EXPECT_EQ(Utils::GetTimeLeft(DateTime(sys_days(9999y / 12 / 31))), 4294967295u);
    EXPECT_EQ(Utils::GetTimeLeft(Utils::FromUnixTime(std::numeric_limits<std::int64_t>::max())), 4294967295u);
    EXPECT_EQ(Utils::GetTimeLeft(Utils::FromUnixTime(std::numeric_limits<std::int64_t>::min())), 0u);
}

TEST_F(Format, DatesAreInThePlayersZoneAndLanguage) {
    time.SetZone(2h);
    const char *sent = "2024-03-05T23:07:09.250Z";
    EXPECT_EQ(Utils::FormatTimeToLocalFromString(sent), "6 Mar - 01:07");
    EXPECT_EQ(Utils::FormatTimeHourMinutesToLocalFromString(sent), "01:07");
    EXPECT_EQ(Utils::FormatTimeDayMonthYearToLocalFromString(sent), "6 Mar 2024");
    EXPECT_EQ(Utils::FormatTimeToUniversalFromString(sent), "5 Mar - 23:07");
    EXPECT_EQ(Utils::FormatTimestamp(1709680029), "5 Mar - 23:07");
    EXPECT_EQ(Utils::FormatTimestampToLocal(1709680029), "6 Mar - 01:07");
    for (const char *local : {"2024-03-05T23:07:09", "2024-03-05 23:07", "3/5/2024 23:07"})
        EXPECT_EQ(Utils::FormatTimeToLocalFromString(local), "5 Mar - 23:07") << local;

    const DateTime instant = Utils::FromUnixTime(1709680029);
    EXPECT_EQ(Utils::FormatTimeToLocal(instant), "6 Mar - 01:07");
    EXPECT_EQ(Utils::FormatTimeHourMinutesToLocal(instant), "01:07");
    EXPECT_EQ(Utils::FormatTimeDayMonthYearToLocal(instant), "6 Mar 2024");

    time.SetUtc(DateTime(sys_days(2024y / 5 / 1)) + 12h);
    EXPECT_EQ(Utils::FormatTimeToLocalFromString("soon"), "1 May - 14:00") << "the present for what is no date";
    Game::m_TimeOffset = 1h;
    EXPECT_EQ(Utils::GetTimeNow(), "1 May - 15:00");

    Localization::SetLanguage("Spanish");
    EXPECT_EQ(Utils::GetTimeNow(), "1 may - 15:00");
    EXPECT_EQ(Utils::FormatTimestamp(1714575600), "1 May - 15:00") << "this one speaks the device's language";
    Localization::SetLanguage("German");
    EXPECT_EQ(Utils::GetTimeNow(), "1. Mai - 15:00");
    EXPECT_EQ(Utils::PatternOfDay(true), "dd.MM.yyyy");
    Localization::SetLanguage("Japanese");
    EXPECT_EQ(Utils::GetTimeNow(), "5月1日 - 15:00");
    EXPECT_EQ(Utils::FormatTimeDayMonthYearToLocal(instant), "2024年3月6日");
}

TEST(LocalTime, KnowsSummerTimeOfAnotherDay) {
    const QByteArray zone = qgetenv("TZ");
    qputenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3");
    EXPECT_EQ(Utils::FormatTimestampToLocal(1709680029), "6 Mar - 00:07");
    EXPECT_EQ(Utils::FormatTimestampToLocal(1717628829), "6 Jun - 01:07");
    EXPECT_EQ(Utils::FormatTimeToUniversalFromString("2024-06-06T01:07:09"), "5 Jun - 23:07");
    if (zone.isNull())
        qunsetenv("TZ");
    else
        qputenv("TZ", zone);
}

TEST_F(Format, AgoCountsBegunUnits) {
    time.SetUtc(DateTime(sys_days(2024y / 3 / 5)));
    const std::pair<const char *, const char *> cases[] = {
        {"2024-03-04T23:59:30.000Z", "1 min ago"},    {"2024-03-04T23:00:00.000Z", "2 hours ago"},
        {"2024-03-04T00:00:01.000Z", "24 hours ago"}, {"2024-03-04T00:00:00.000Z", "2 days ago"},
        {"2024-03-03T23:59:59.000Z", "2 days ago"},   {"yesterday", "1 min ago"}};
    for (const auto &[time, text] : cases) EXPECT_EQ(Utils::FormatTimeAgo(time), text) << time;
}

TEST_F(Format, WeeksBeginOnMonday) {
    const std::pair<sys_days, int> cases[] = {{2023y / 1 / 1, 1}, {2023y / 1 / 2, 2}, {2024y / 1 / 1, 1},
                                              {2024y / 1 / 7, 1}, {2024y / 1 / 8, 2}, {2024y / 12 / 31, 53}};
    for (const auto &[day, week] : cases) EXPECT_EQ(Utils::GetWeekOfYear(day + 23h), week);
}

} // namespace
