// What is asked before armies leave: whether the target may be attacked, what it costs, and whether the player means
// it. Each ends in the choice of troops or in a command of MarchCommands.h.
#pragma once
#include "marches/MarchType.h"
#include <QPoint>
#include <functional>

class WorldTile;

namespace MilitaryManager {

void ShowAttackWindow(March::Type type, const WorldTile &target); // Attack or AttackMonster
void StartScout(const WorldTile &target);
void ShowRallyWindow(const WorldTile &target);
void ShowRallyFortWindow(const WorldTile &target);
// Troops for an ally's city or a wonder that has room for so many.
void ShowReinforceWindow(QPoint targetCoordinates, std::uint32_t freeRoom);
void StartTeleport(QPoint place); // the player's city
void HandleMarchRecallModal(std::uint64_t marchId, bool isAllianceMarch);

// An attack ends the peace shield, and begins a war frenzy where there are any: the player agrees before.
void AskForShield(std::function<void()> proceed);

} // namespace MilitaryManager
