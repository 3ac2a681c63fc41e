#include "localization/Format.h"
#include "core/ServerClock.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "platform/FrameLoop.h"
#include "platform/Numbers.h"
#include <QDateTime>
#include <QLocale>
#include <charconv>
#include <cmath>

namespace Utils {

namespace {

// ---- Numbers

// QLocale::toString is slower, uses other digits in some locales, and omits the first separator in others.
struct Separators {
    QLocale culture;
    QString group, point, minus;
    std::size_t groupSize; // of all groups but the last, which has three digits

    explicit Separators(const QLocale &c)
        : culture(c)
        , group(c.groupSeparator())
        , point(c.decimalPoint())
        , minus(c.negativeSign())
        , groupSize(c.toString(12345678).count(group) > 2 ? 2 : 3) {
        if (c.zeroDigit() != "0") group = ",", point = ".", minus = "-"; // these fit the digits 0 to 9
    }

    static const Separators &Current() {
        thread_local Separators current{QLocale()};
        if (const QLocale culture; current.culture != culture) current = Separators(culture);
        return current;
    }
};

// Takes a number in the format of std::to_chars.
QString WithSeparators(std::string_view number) {
    const Separators &separators = Separators::Current();
    QString text;
    text.reserve(static_cast<qsizetype>(number.size() * 2));
    if (number.starts_with('-')) {
        number.remove_prefix(1);
        if (number.find_first_of("123456789") != number.npos) text += separators.minus;
    }
    const std::size_t digits = std::min(number.find('.'), number.size());
    for (std::size_t i = 0; i < digits; ++i) {
        const std::size_t left = digits - i;
        if (i > 0 && left >= 3 && (left - 3) % separators.groupSize == 0) text += separators.group;
        text += QLatin1Char(number[i]);
    }
    if (digits < number.size()) {
        text += separators.point;
        text += QLatin1String(number.substr(digits + 1));
    }
    return text;
}

QString WithSeparators(std::integral auto number) {
    char text[24];
    return WithSeparators(std::string_view(text, std::to_chars(text, std::end(text), number).ptr));
}

std::int64_t DividedToEven(std::int64_t number, std::int64_t divisor) {
    const std::int64_t quotient = number / divisor, rest = number % divisor * 2;
    return quotient + (rest > divisor || (rest == divisor && quotient % 2 != 0));
}

// 12350 in thousands with 2 decimals is 12.35; zeros at the end are left out.
QString InUnits(std::int64_t number, std::int64_t unit, int decimals, char letter) {
    std::int64_t scale = 1;
    while (decimals-- > 0) scale *= 10;
    const std::int64_t rounded = DividedToEven(number, unit / scale);
    QString text = QString::number(rounded / scale);
    std::int64_t fraction = rounded % scale;
    if (fraction > 0) text += Separators::Current().point;
    while (fraction > 0) {
        scale /= 10;
        text += QChar('0' + static_cast<int>(fraction / scale));
        fraction %= scale;
    }
    return text + QLatin1Char(letter);
}

constexpr std::int64_t thousand = 1000, million = 1000 * thousand, billion = 1000 * million;

struct ShortForm {
    std::int64_t from, unit;
    int decimals;
    char letter;
    const char *fixed = nullptr; // keeps numbers just below the next unit from showing as 1000k
};
constexpr ShortForm shortForms[] = {
    {100 * billion, billion, 1, 'B'},   {billion, billion, 2, 'B'},       {999'950'000, million, 0, 'M', "999.9M"},
    {100 * million, million, 1, 'M'},   {million, million, 2, 'M'},       {999'950, thousand, 0, 'K', "999.9K"},
    {100 * thousand, thousand, 1, 'k'}, {10 * thousand, thousand, 2, 'k'}};

// ---- Durations

constexpr double minute = 60, hour = 3600, day = 86400;

struct Duration {
    std::int64_t days, hours, minutes, seconds;
    explicit Duration(std::int64_t s) : days(s / 86400), hours(s / 3600 % 24), minutes(s / 60 % 60), seconds(s % 60) {}
};

std::int64_t WholeSeconds(double seconds) { return Truncate<std::int32_t>(std::nearbyint(seconds)); }

// Writes each number with at least two digits, followed by its text.
QString Digits(std::initializer_list<std::pair<std::int64_t, const char *>> numbers) {
    QString text;
    text.reserve(24);
    for (const auto &[number, next] : numbers) {
        if (number < 0) text += QLatin1Char('-');
        if (std::abs(number) < 10) text += QLatin1Char('0');
        char digits[24];
        text += QLatin1String(digits, std::to_chars(digits, std::end(digits), std::abs(number)).ptr);
        text += QLatin1String(next);
    }
    return text;
}

QString Countdown(std::int64_t seconds) {
    const Duration of(seconds);
    if (seconds < hour) return Digits({{of.minutes, ":"}, {of.seconds, ""}});
    if (seconds < day) return Digits({{of.hours, ":"}, {of.minutes, ":"}, {of.seconds, ""}});
    return Digits({{of.days, "d "}, {of.hours, ":"}, {of.minutes, ":"}, {of.seconds, ""}});
}

enum class Unit { Days, Hours, Minutes, Seconds };
struct RoundedUp {
    std::int64_t number;
    Unit unit;
};

RoundedUp RoundUp(double seconds) {
    const std::int64_t before = WholeSeconds(seconds - 1);
    const Duration of(before);
    if (before >= day) return {of.days + 1, Unit::Days};
    if (seconds > hour) return {of.hours + 1, Unit::Hours};
    if (seconds >= minute) return {of.minutes + 1, Unit::Minutes};
    return {of.seconds + 1, Unit::Seconds};
}

// The last minute shows as 0 minutes.
RoundedUp RoundUpToMinutes(double seconds) {
    if (seconds < minute) return {Duration(WholeSeconds(seconds - 1)).minutes, Unit::Minutes};
    return RoundUp(seconds);
}

QString WithLetter(RoundedUp time) {
    return QString::number(time.number) + ' ' + QLatin1Char("DHMS"[static_cast<int>(time.unit)]);
}

QString InWords(RoundedUp time) {
    using namespace ScriptLocalization;
    constexpr QString (*words[][2])() = {
        {Day, Days}, {Hour, Hours}, {Minute, Minutes}, {Second, ScriptLocalization::Seconds}};
    const auto &[singular, plural] = words[static_cast<int>(time.unit)];
    return WithUnit(time.number, PluralFor(time.number, singular(), plural()));
}

// ---- Dates

QLocale LanguageCulture() { return QLocale(Localization::CurrentLanguage().code); }

QString HourMinutes(DateTime time) {
    const std::chrono::hh_mm_ss of(time - std::chrono::floor<std::chrono::days>(time));
    return Digits({{of.hours().count(), ":"}, {of.minutes().count(), ""}});
}

std::chrono::year_month_day Date(DateTime time) { return std::chrono::floor<std::chrono::days>(time); }

QString DayMonth(DateTime time, const QLocale &culture) {
    const auto date = Date(time);
    const auto dayOfMonth = static_cast<unsigned>(date.day()), month = static_cast<unsigned>(date.month());
    if (IsGreaterFirst(culture)) return QString("%1月%2日").arg(month).arg(dayOfMonth);
    const char *afterDay = culture.language() == QLocale::German ? ". " : " "; // 25. Dez.
    return QString::number(dayOfMonth) + afterDay + culture.monthName(static_cast<int>(month), QLocale::ShortFormat);
}

QString DayMonthTime(DateTime time, const QLocale &culture) {
    return DayMonth(time, culture) + " - " + HourMinutes(time);
}

// Reads the servers' format and other ISO formats, that of e-mails, and the short format of the device's locale.
QDateTime ParseDate(const QString &text) {
    for (Qt::DateFormat format : {Qt::ISODateWithMs, Qt::RFC2822Date})
        if (const QDateTime time = QDateTime::fromString(text, format); time.isValid()) return time;
    const QLocale culture;
    QString date = culture.dateFormat(QLocale::ShortFormat);
    if (!date.contains("yyyy")) date.replace("yy", "yyyy");
    for (const char *time : {" HH:mm:ss", " HH:mm", ""})
        if (const QDateTime found = culture.toDateTime(text, date + time); found.isValid()) return found;
    return {};
}

DateTime ParseToLocal(const QString &text) {
    const QDateTime time = ParseDate(text.trimmed());
    if (!time.isValid()) return FrameLoop::LocalNow();
    if (time.timeSpec() != Qt::LocalTime)
        return FrameLoop::ToLocal(DateTime(std::chrono::milliseconds(time.toMSecsSinceEpoch())));
    const QDateTime asWritten(time.date(), time.time(), Qt::UTC);
    return DateTime(std::chrono::milliseconds(asWritten.toMSecsSinceEpoch()));
}

} // namespace

bool IsGreaterFirst(const QLocale &culture) {
    return culture.language() == QLocale::Japanese || culture.language() == QLocale::Chinese;
}

QString PatternOfDay(bool hasYear) {
    const QLocale culture = LanguageCulture();
    if (IsGreaterFirst(culture)) return hasYear ? "yyyy/MM/dd" : "MM/dd";
    if (!culture.dateFormat(QLocale::ShortFormat).contains('.')) return hasYear ? "dd/MM/yyyy" : "dd/MM";
    return hasYear ? "dd.MM.yyyy" : culture.language() == QLocale::German ? "dd.MM." : "dd.MM";
}

QString FormatNumber(std::int64_t number) { return WithSeparators(number); }
QString FormatNumber(std::uint64_t number) { return WithSeparators(number); }
QString FormatNumber(double number) { return FormatNumberDecimal(number, 0); }

// Some devices have a separator of their own, which doesn't fit the digits that the game shows.
QString WithoutGroups(QString number) {
    return number.remove(Separators::Current().group).remove(QLocale().groupSeparator());
}

QString FormatNumberDecimal(double number, unsigned decimals) {
    std::string text(std::numeric_limits<double>::max_exponent10 + decimals + 3, '\0');
    const auto end = std::to_chars(text.data(), text.data() + text.size(), number, std::chars_format::fixed,
                                   static_cast<int>(decimals));
    return WithSeparators(std::string_view(text.data(), end.ptr));
}

QString FormatGold(std::int64_t amount) {
    return ScriptLocalization::GoldAmount().replace("{AMOUNT}", FormatNumber(amount));
}

QString FormatNumberKilo(std::int64_t number) {
    for (const ShortForm &form : shortForms)
        if (number >= form.from)
            return form.fixed ? QString(form.fixed) : InUnits(number, form.unit, form.decimals, form.letter);
    return FormatNumber(number);
}

QString FormatNumberKiloSmall(std::int64_t number) {
    return number < 1000 || number >= 10000 ? FormatNumberKilo(number) : InUnits(number, thousand, 1, 'k');
}

QString FormatNumberKiloPlus(std::int64_t number) {
    if (number >= billion) return "1B+";
    if (number >= million) return "1M+";
    return number >= thousand ? QString("1K+") : FormatNumber(number);
}

QString FormatNumberIndicator(std::int64_t number) {
    if (number < thousand) return FormatNumber(number);
    return QString::number(DividedToEven(number, number < million ? thousand : million));
}

bool IsInteger(double number) { return std::trunc(number) == number; }

QString FormatToRoman(int number) {
    if (number >= 4000) return QString::number(number);
    constexpr std::pair<int, const char *> letters[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"},
                                                        {90, "XC"},  {50, "L"},   {40, "XL"}, {10, "X"},   {9, "IX"},
                                                        {5, "V"},    {4, "IV"},   {1, "I"}};
    QString text;
    for (const auto &[value, letter] : letters)
        for (; number >= value; number -= value) text += QLatin1String(letter);
    return text;
}

QString FormatTime(float seconds) { return Countdown(WholeSeconds(seconds)); }

QString FormatTimeWithTicks(double seconds) {
    return Countdown(std::chrono::duration_cast<std::chrono::seconds>(FromSeconds(seconds)).count());
}

QString FormatTimeHours(double seconds) {
    const Duration of(WholeSeconds(seconds));
    return Digits({{of.hours, ":"}, {of.minutes, ":"}, {of.seconds, ""}});
}

QString FormatTimeShort(double exactly) {
    const std::int64_t seconds = WholeSeconds(exactly);
    const Duration of(seconds);
    if (seconds < hour) return Digits({{of.minutes, "m:"}, {of.seconds, "s"}});
    if (seconds < day) return Digits({{of.hours, "h:"}, {of.minutes, "m"}});
    return Digits({{of.days, "d:"}, {of.hours, "h"}});
}

QString PluralFor(std::int64_t number, const QString &singular, const QString &plural) {
    const std::int64_t counted = std::abs(number % 100);
    const bool isSingular = Localization::CurrentLanguage().code == "ar" && (counted < 3 || counted > 10);
    return isSingular ? singular : plural;
}

QString FormatTimeFriendly(double seconds) {
    const Duration of(WholeSeconds(seconds));
    if (seconds >= 2 * day) return InWords({of.days, Unit::Days});
    if (seconds >= 2 * hour) return InWords({of.days * 24 + of.hours, Unit::Hours});
    if (seconds < minute) return WithUnit(of.minutes, ScriptLocalization::Minute());
    QStringList parts;
    if (const auto minutes = of.hours * 60 + of.minutes; minutes > 0) parts += InWords({minutes, Unit::Minutes});
    if (of.seconds > 0) parts += InWords({of.seconds, Unit::Seconds});
    return parts.join(' ');
}

QString FormatTimeFriendlyWithSeconds(double seconds) { return InWords(RoundUp(seconds)); }
QString FormatTimeFriendlyShortWithSeconds(double seconds) { return WithLetter(RoundUp(seconds)); }
QString FormatTimeFriendlyShort(double seconds) { return WithLetter(RoundUpToMinutes(seconds)); }
QString FormatTimeIndicator(double seconds) { return QString::number(RoundUpToMinutes(seconds).number); }

static std::int64_t ServerUnixTime() { return ToUnixTime(Game::ServerNow()); }

int GetRemainingTime(std::int64_t finishAt) { return static_cast<int>(finishAt - ServerUnixTime()); }

std::uint32_t GetRemainingTimeFromUInt(std::uint32_t finishAt) {
    return static_cast<std::uint32_t>(std::max<std::int64_t>(finishAt - ServerUnixTime(), 0));
}

std::uint32_t GetTimeLeft(DateTime expireAt) {
    // Single precision rounds away the moment that has passed since expireAt was set: 10 s stay 10, not 9.
    const auto seconds = static_cast<float>(ToSeconds(expireAt - Game::ServerNow()));
    if (seconds >= 4294967296.f) return std::numeric_limits<std::uint32_t>::max();
    return seconds > 0 ? static_cast<std::uint32_t>(seconds) : 0;
}

QString GetTimeNow() { return DayMonthTime(FrameLoop::ToLocal(Game::ServerNow()), LanguageCulture()); }

int GetWeekOfYear(DateTime time) {
    const auto today = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::sys_days newYear = Date(time).year() / 1 / 1;
    const auto daysBefore = std::chrono::weekday(newYear).iso_encoding() - 1; // of the first week, in the previous year
    return static_cast<int>((today - newYear).count() + daysBefore) / 7 + 1;
}

QString FormatTimestamp(double seconds) { return DayMonthTime(DateTime(FromSeconds(seconds)), QLocale()); }
QString FormatTimestampToLocal(double seconds) {
    return DayMonthTime(FrameLoop::ToLocal(DateTime(FromSeconds(seconds))), QLocale());
}

QString FormatTimeToLocal(DateTime instant) { return DayMonthTime(FrameLoop::ToLocal(instant), LanguageCulture()); }
QString FormatTimeHourMinutesToLocal(DateTime instant) { return HourMinutes(FrameLoop::ToLocal(instant)); }
QString FormatTimeDayMonthYearToLocal(DateTime instant) {
    return FormatTimeDayMonthYearToLocalFromDateTime(FrameLoop::ToLocal(instant));
}

QString FormatTimeToLocalFromString(const QString &text) { return DayMonthTime(ParseToLocal(text), LanguageCulture()); }
QString FormatTimeHourMinutesToLocalFromString(const QString &text) { return HourMinutes(ParseToLocal(text)); }
QString FormatTimeDayMonthYearToLocalFromString(const QString &text) {
    return FormatTimeDayMonthYearToLocalFromDateTime(ParseToLocal(text));
}
QString FormatTimeDayMonthYearToLocalFromDateTime(DateTime time) {
    const QLocale culture = LanguageCulture();
    const QString dayMonth = DayMonth(time, culture), year = QString::number(static_cast<int>(Date(time).year()));
    return IsGreaterFirst(culture) ? year + "年" + dayMonth : dayMonth + ' ' + year;
}
QString FormatTimeToUniversalFromString(const QString &text) {
    return DayMonthTime(FrameLoop::ToUtc(ParseToLocal(text)), QLocale());
}

QString FormatTimeAgo(const QString &serverTime) {
    using namespace ScriptLocalization;
    const auto time = ParseServerTime(serverTime.toStdString());
    const TimeSpan span = time ? Game::ServerNow() - *time : TimeSpan(0);
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(span).count();
    const Duration of(seconds);
    const auto ago = [](std::int64_t number, const QString &one, const QString &many) {
        return WithUnit(WithUnit(number, PluralFor(number, one, number == 1 ? one : many)), AgoTimeFormat());
    };
    if (seconds >= day) return ago(of.days + 1, Day(), Days());
    if (seconds >= hour) return ago(of.hours + 1, Hour(), Hours());
    return ago(of.minutes + 1, Minute(), Minutes());
}

} // namespace Utils
