// Points in time and time spans as the game servers count them: 100-nanosecond ticks, UTC unless a name says "local".
// For the current time, see FrameLoop.h.
#pragma once
#include <algorithm>
#include <chrono>
#include <cstdint>
#include <optional>
#include <string_view>

using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::time_point<std::chrono::system_clock, TimeSpan>;

constexpr double ToSeconds(TimeSpan span) { return std::chrono::duration<double>(span).count(); }

// Range of dates that the servers may send. All dates are clamped to it, so sums and differences can't overflow.
constexpr DateTime firstDate = std::chrono::sys_days(std::chrono::year(1) / 1 / 1),
                   lastDate = std::chrono::sys_days(std::chrono::year(10000) / 1 / 1) - TimeSpan(1);

constexpr TimeSpan FromSeconds(double seconds) {
    constexpr double longest = ToSeconds(lastDate - firstDate);
    if (!(seconds == seconds)) return {}; // NaN
    return TimeSpan(static_cast<std::int64_t>(std::clamp(seconds, -longest, longest) * 1e7));
}

namespace Utils {
constexpr std::int64_t ToUnixTime(DateTime time) {
    return std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count();
}
constexpr DateTime FromUnixTime(std::int64_t seconds) {
    return DateTime(std::chrono::seconds(std::clamp(seconds, ToUnixTime(firstDate), ToUnixTime(lastDate))));
}
} // namespace Utils

// Reads "yyyy-MM-ddTHH:mm:ss.fffZ" with exactly three fraction digits; anything else gives nothing.
std::optional<DateTime> ParseServerTime(std::string_view text);
