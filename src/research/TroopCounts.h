// The total numbers of the player's troops.
#pragma once
#include <cstdint>

namespace Game {

// Troops in the city and, if inBarracks is false, also the injured, marching and gathering ones.
std::int64_t CalculateTotalTroops(std::uint32_t tier, std::uint32_t type, bool inBarracks);
std::int64_t CalculateTotalTroops(bool inBarracks);

} // namespace Game
