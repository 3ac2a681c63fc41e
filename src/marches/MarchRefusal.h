// Whom the player may send an army to, and why not. A button for what is refused looks so, and a tap on it tells why.
#pragma once
#include "marches/MarchType.h"

class WorldTile;

namespace March {

// Rallies are RallyStart, and RallyFortStart on a fort.
bool IsAllowed(Type type, const WorldTile &target);
bool CheckAllowed(Type type, const WorldTile &target); // the player is told when it is not

} // namespace March

namespace Game {
bool IsCastleInReach(int level); // ten levels up or down from the player's own
} // namespace Game
