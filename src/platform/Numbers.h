// Whole numbers out of computed ones, which may be too large or no number at all.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

// Cut toward zero and held to the type's range; 0 for what is no number.
template<class Whole> Whole Truncate(double value) {
    if (std::isnan(value)) return 0;
    if (value <= static_cast<double>(std::numeric_limits<Whole>::min())) return std::numeric_limits<Whole>::min();
    // The highest 64-bit number is no double; the next one is, and lies outside.
    if (value >= std::ldexp(1.0, std::numeric_limits<Whole>::digits)) return std::numeric_limits<Whole>::max();
    return static_cast<Whole>(value);
}

// 0 for a negative one, which stands for a value that is not there.
inline std::uint32_t Unsigned(int value) { return static_cast<std::uint32_t>(std::max(value, 0)); }
