// How powerful the device is, as one whole number made of its hardware's figures.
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
