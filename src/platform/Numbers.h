// Converts computed numbers, which may be too large or NaN, to whole ones.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

// Rounds toward zero and clamps to the type's range; 0 for NaN.
template<class Whole> Whole Truncate(double value) {
    if (std::isnan(value)) return 0;
    if (value <= static_cast<double>(std::numeric_limits<Whole>::min())) return std::numeric_limits<Whole>::min();
    // The highest 64-bit number is not exact as a double: it rounds up, out of range.
    if (value >= std::ldexp(1.0, std::numeric_limits<Whole>::digits)) return std::numeric_limits<Whole>::max();
    return static_cast<Whole>(value);
}

// 0 for a negative value, which means "not available".
inline std::uint32_t Unsigned(int value) { return static_cast<std::uint32_t>(std::max(value, 0)); }
