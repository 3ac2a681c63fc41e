// Formats numbers, durations and dates for the player. Numbers have the separators of the device's locale, words and
// months the language of the game; digits are always 0 to 9. Durations are in seconds. Nothing here throws: a number,
// duration or date that is too large is shown as the largest one.
#pragma once
#include "platform/Time.h"
#include <QString>
#include <concepts>
#include <limits>

class QLocale;

namespace Utils {

QString FormatNumber(std::int64_t number); // 12,345
QString FormatNumber(std::uint64_t number);
QString FormatNumber(double number); // rounds halves to even
template<std::integral T> QString FormatNumber(T number) {
    return FormatNumber(static_cast<std::conditional_t<std::signed_integral<T>, std::int64_t, std::uint64_t>>(number));
}
QString FormatNumberDecimal(double number, unsigned decimals);
QString FormatGold(std::int64_t amount); // 600 Gold
QString WithoutGroups(QString number);   // as players type it: 12,345 is 12345

QString FormatNumberKilo(std::int64_t number); // 9,999  12.35k  1.5M
template<std::unsigned_integral T> QString FormatNumberKilo(T number) {
    constexpr std::uint64_t largest = std::numeric_limits<std::int64_t>::max();
    return FormatNumberKilo(static_cast<std::int64_t>(std::min<std::uint64_t>(number, largest)));
}
// 3 / 5
template<class Has, class Most> QString FormatOutOf(Has has, Most most) {
    return FormatNumber(has) + " / " + FormatNumber(most);
}
template<class Has, class Most> QString FormatOutOfKilo(Has has, Most most) {
    return FormatNumberKilo(has) + " / " + FormatNumberKilo(most);
}

QString FormatNumberKiloSmall(std::int64_t number); // abbreviated from 1000 on: 1.5k
QString FormatNumberKiloPlus(std::int64_t number);  // 999  1K+  1M+
QString FormatNumberIndicator(std::int64_t number); // whole thousands or millions without their letter

bool IsInteger(double number);
QString FormatToRoman(int number); // empty for 0 and less; from 4000 on in digits

// 04:05  03:04:05  02d 03:04:05
QString FormatTime(float seconds);           // rounded to the nearest second
QString FormatTimeWithTicks(double seconds); // rounded down
template<class T> QString FormatTime(T seconds) { return FormatTimeWithTicks(static_cast<double>(seconds)); }
QString FormatTimeHours(double seconds); // 03:04:05, days left out
QString FormatTimeShort(double seconds); // 04m:05s  03h:04m  02d:03h

// The word after a number: 5 minutes. Arabic has the plural only after 3 to 10, other languages after any number.
QString PluralFor(std::int64_t number, const QString &singular, const QString &plural);

QString FormatTimeFriendly(double seconds); // 3 days  47 hours  2 minutes 5 seconds
// One unit, rounded up: 2 days  24 hours  60 minutes  5 seconds
QString FormatTimeFriendlyWithSeconds(double seconds);
QString FormatTimeFriendlyShortWithSeconds(double seconds); // 2 D  24 H  60 M  5 S
QString FormatTimeFriendlyShort(double seconds);            // the same, but 0 M during the last minute
QString FormatTimeIndicator(double seconds);                // only the number

// Relative to the servers' time
int GetRemainingTime(std::int64_t finishAt); // negative once the time has passed
std::uint32_t GetRemainingTimeFromUInt(std::uint32_t finishAt);
std::uint32_t GetTimeLeft(DateTime expireAt);
QString GetTimeNow(); // the servers' time in the player's time zone: 5 Mar - 14:07

int GetWeekOfYear(DateTime time); // week 1 contains 1 January; weeks begin on Monday

// Unix seconds as 5 Mar - 14:07, with the month in the language of the device.
QString FormatTimestamp(double seconds); // in UTC
QString FormatTimestampToLocal(double seconds);

// Japanese and Chinese write the year first, then the month and the day: 2026年12月23日.
bool IsGreaterFirst(const QLocale &culture);
// How the language of the game writes a day in digits: dd/MM/yyyy, dd.MM.yyyy or yyyy/MM/dd.
QString PatternOfDay(bool hasYear);

// A point in time, in the player's time zone.
QString FormatTimeToLocal(DateTime instant);             // 5 Mar - 14:07
QString FormatTimeHourMinutesToLocal(DateTime instant);  // 14:07
QString FormatTimeDayMonthYearToLocal(DateTime instant); // 5 Mar 2024

// The same for a date in any common format. An invalid date gives the current time.
QString FormatTimeToLocalFromString(const QString &text);             // 5 Mar - 14:07
QString FormatTimeHourMinutesToLocalFromString(const QString &text);  // 14:07
QString FormatTimeDayMonthYearToLocalFromString(const QString &text); // 5 Mar 2024
QString FormatTimeDayMonthYearToLocalFromDateTime(DateTime time);     // without converting the time zone
QString FormatTimeToUniversalFromString(const QString &text);         // 5 Mar - 14:07 in UTC
QString FormatTimeAgo(const QString &serverTime);                     // 5 hours ago

} // namespace Utils
