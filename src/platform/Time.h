// Points in time and time spans as the game servers count them: 100-nanosecond ticks, UTC unless a name says "local".
// What time it is, the frame loop tells (FrameLoop.h).
#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string_view>

using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::time_point<std::chrono::system_clock, TimeSpan>;

constexpr double ToSeconds(TimeSpan span) { return std::chrono::duration<double>(span).count(); }
constexpr TimeSpan FromSeconds(double seconds) { return TimeSpan(static_cast<std::int64_t>(seconds * 1e7)); }

// Reads "yyyy-MM-ddTHH:mm:ss.fffZ" with exactly three fraction digits; anything else gives nothing.
std::optional<DateTime> ParseServerTime(std::string_view text);
