// How many troops the player has, wherever they are.
#pragma once
#include <cstdint>

namespace Game {

// Those in the city, and unless only they count the injured, the marching and the gathering ones.
int CalculateTotalTroops(std::uint32_t tier, std::uint32_t type, bool inBarracks);
int CalculateTotalTroops(bool inBarracks);

} // namespace Game
