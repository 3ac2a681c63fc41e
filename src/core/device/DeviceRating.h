// Rates the performance of the device by its hardware, as a single whole number.
#pragma once
#include "platform/Device.h"
#include <cstdint>

namespace qorn {

struct DeviceRating {
    explicit DeviceRating(const Device::Hardware &hardware);

    float GraphicsScore, MemoryScore, CPUScore, TotalScore, AverageScore;
    float TotalRam; // MB
    std::int32_t CurrentQualityScore;
};

} // namespace qorn
