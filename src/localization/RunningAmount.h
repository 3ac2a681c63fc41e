// Formats an amount that changes while it is shown, so that its width stays the same: 9,600  12.0k  12.1k.
#pragma once
#include <QString>

namespace Utils {
QString FormatRunningAmount(std::uint64_t amount);
}
