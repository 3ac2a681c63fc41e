#include "core/device/DeviceRating.h"

namespace qorn {

namespace {
constexpr float graphicsMemoryWeight = 1.25f, graphicsShaderWeight = 1.25f, processorCountWeight = 0.75f;
}

DeviceRating::DeviceRating(const Device::Hardware &hardware)
    : GraphicsScore(hardware.graphicsMemory / 1024 * graphicsMemoryWeight * graphicsMemoryWeight
                    + hardware.shaderLevel / 25 * graphicsShaderWeight)
    , MemoryScore(hardware.systemMemory / 512)
    , CPUScore(hardware.processorCount * processorCountWeight + hardware.processorFrequency / 600)
    , TotalScore(GraphicsScore + (MemoryScore + CPUScore))
    , AverageScore(TotalScore / 6)
    , TotalRam(hardware.systemMemory)
    , CurrentQualityScore(static_cast<std::int32_t>(AverageScore)) {}

} // namespace qorn
