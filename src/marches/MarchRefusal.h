// Checks whether the player may send an army to a target. If not, buttons for it are dimmed, and a tap tells why.
#pragma once
#include "marches/MarchType.h"

class WorldTile;

namespace March {

// For a rally: RallyStart or, against a fort, RallyFortStart.
bool IsAllowed(Type type, const WorldTile &target);
bool CheckAllowed(Type type, const WorldTile &target); // if not, tells the player why

} // namespace March

namespace Game {
bool IsCastleInReach(int level); // at most ten levels above or below the player's own
} // namespace Game
