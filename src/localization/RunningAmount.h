// An amount that changes while the player looks: as wide a second later as now, 9,600 12.0k 12.1k.
#pragma once
#include <QString>

namespace Utils {
QString FormatRunningAmount(std::uint64_t amount);
}
