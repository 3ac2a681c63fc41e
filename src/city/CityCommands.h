// What the player can do to the buildings of the city. What becomes of it is seen there, in the builders' slots and in
// notices. The button that gave a command shows that it waits for the reply.
#pragma once
#include "city/City.h"

class Button;

namespace GameManager {

// Or its next level, by a free builder; without one nothing happens.
void CreateBuilding(int buildingType, int tile, Button *button = nullptr);
// The same at once, for gold or, when it is short, for nothing.
void InstantBuild(int buildingType, int tile, Button *button = nullptr);
int ConstructionSeconds(int buildingType, int level); // with the player's bonuses
bool IsFreeAtOnce(int buildingType, int level);       // so short that InstantBuild costs nothing, nor takes a builder
void InstantDemolish(int tile);                       // an embassy sends the allies' troops home first

// Shows a building before the servers have agreed: the city's picture has it, the player's state does not.
void ApplyInstantBuild(const Building &building);

// The building is there: the state, the city and the player get to know.
void FinishBuilding(const Building &building);

inline constexpr int marketLevel = 6; // of the castle
void OpenBlackMarket();               // the castle is large enough for it, and the player no beginner any more

} // namespace GameManager
