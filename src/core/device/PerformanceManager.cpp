#include "core/device/PerformanceManager.h"
#include "core/device/DeviceRating.h"

namespace PerformanceManager {

namespace {

constexpr std::int32_t fullPresentationScore = 3;

const qorn::DeviceRating &Rating() {
    static const qorn::DeviceRating rating(Device::GetHardware());
    return rating;
}

} // namespace

std::int32_t CurrentQualityScore() { return Rating().CurrentQualityScore; }
bool CanUseParticles() { return CurrentQualityScore() >= fullPresentationScore; }

} // namespace PerformanceManager
