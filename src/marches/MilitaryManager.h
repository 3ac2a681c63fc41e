// Checks and confirmations before armies leave or turn back, or the city moves: whether that is allowed, what it costs,
// and whether the player agrees. Then opens the selection of troops, or calls MarchCommands.h or MapCommands.h.
#pragma once
#include "marches/MarchType.h"
#include "state/Positions.h"
#include <functional>
#include <optional>

class Item;
class Premise;
class WorldTile;
struct MarchingArmy;

namespace MilitaryManager {

void ShowAttackWindow(March::Type type, const WorldTile &target); // Attack or AttackMonster
void StartScout(const WorldTile &target);
void ShowRallyWindow(const WorldTile &target);
void ShowRallyFortWindow(const WorldTile &target);
// For an ally's city or a wonder that has room for freeRoom troops.
void ShowReinforceWindow(GridPosition targetCoordinates, std::uint32_t freeRoom);
void StartTeleport(GridPosition place); // moves the player's city there
// The last step, with an item that is owned or whose price is agreed: asks about what the player would leave behind.
void ConfirmLimitTeleport(GridPosition place, const Item &item, bool buyAndUse, const Premise &isPossible);
// The item that this uses: one that the player owns, or else one for sale. Beginner Teleports come first, as players
// lose them when their castle grows.
std::optional<Item> FindTeleportTo(GridPosition place);
void HandleMarchRecallModal(const MarchingArmy &march, bool isAllianceMarch);

// Calls `proceed`, but asks the player first if the attack would end the peace shield or begin a war frenzy.
void AskForShield(std::function<void()> proceed);

} // namespace MilitaryManager
