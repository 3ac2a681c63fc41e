// How much the game asks of the device: weak ones get the reduced presentation.
#pragma once
#include <cstdint>

namespace PerformanceManager {

std::int32_t CurrentQualityScore(); // the same for the whole run
bool CanUseParticles();

} // namespace PerformanceManager
