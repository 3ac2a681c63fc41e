#include "localization/RunningAmount.h"
#include "localization/Format.h"
#include <cmath>

QString Utils::FormatRunningAmount(std::uint64_t amount) {
    constexpr std::pair<double, const char *> units[] = {{1e9, "B"}, {1e6, "M"}, {1e3, "k"}};
    for (const auto &[unit, letter] : units)
        if (amount >= 10'000 && static_cast<double>(amount) >= unit)
            return FormatNumberDecimal(std::floor(static_cast<double>(amount) / unit * 10) / 10, 1) + letter;
    return FormatNumber(amount);
}
