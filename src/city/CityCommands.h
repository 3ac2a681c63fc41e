// Commands for the buildings of the city. Their results show in the city, in the builders' slots and in notices. The
// button of a command shows a waiting state until the reply.
#pragma once
#include "city/City.h"

class Button;

namespace GameManager {

// Builds the first or the next level with a free builder; does nothing without one.
void CreateBuilding(int buildingType, int tile, Button *button = nullptr);
// The same instantly, for gold, or for free if the construction is short. The servers calculate the price from its
// duration with the present bonuses.
void InstantBuild(int buildingType, int tile, Button *button = nullptr);
int ConstructionSeconds(int buildingType, int level); // with the player's bonuses
bool IsFreeAtOnce(int buildingType, int level);       // so short that InstantBuild is free and needs no builder
void InstantDemolish(int tile);                       // an embassy first sends the allies' troops home

// Shows a building before the servers have confirmed it: changes buildingTiles, but not Game::City.
void ApplyInstantBuild(const Building &building);

// Enters a finished building into the state and the city view, and notifies the player.
void FinishBuilding(const Building &building);

// Celebrates a larger castle with all that it has brought since the level `before`, unless it took only minutes.
bool CelebrateCastle(const Building &castle, int before);

inline constexpr int marketLevel = 6; // castle level that opens the black market
void OpenBlackMarket();               // also removes the beginner teleports
bool TakesTeleports(int castleLevel); // whether the player would lose some on reaching this level

} // namespace GameManager
