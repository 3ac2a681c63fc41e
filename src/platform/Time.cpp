#include "platform/Time.h"

std::optional<DateTime> ParseServerTime(std::string_view text) {
    constexpr std::string_view pattern = "0000-00-00T00:00:00.000Z";
    if (text.size() != pattern.size()) return {};
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        const bool digit = text[i] >= '0' && text[i] <= '9';
        if (pattern[i] == '0' ? !digit : text[i] != pattern[i]) return {};
    }
    const auto number = [text](std::size_t at, std::size_t count) {
        int value = 0;
        for (char c : text.substr(at, count)) value = value * 10 + (c - '0');
        return value;
    };
    const std::chrono::year_month_day date{std::chrono::year(number(0, 4)),
                                           std::chrono::month(static_cast<unsigned>(number(5, 2))),
                                           std::chrono::day(static_cast<unsigned>(number(8, 2)))};
    const int hour = number(11, 2), minute = number(14, 2), second = number(17, 2);
    if (number(0, 4) < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59) return {};
    return DateTime(std::chrono::sys_days(date)) + std::chrono::hours(hour) + std::chrono::minutes(minute)
           + std::chrono::seconds(second) + std::chrono::milliseconds(number(20, 3));
}
