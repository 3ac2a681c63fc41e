// The total numbers of the player's troops.
#pragma once
#include <cstdint>

namespace Game {

// Troops in the city and, if inBarracks is false, also the injured, marching and gathering ones.
int CalculateTotalTroops(std::uint32_t tier, std::uint32_t type, bool inBarracks);
int CalculateTotalTroops(bool inBarracks);

} // namespace Game
