// Whom the player may send an army to, and why not. A button for what is refused looks so, and a tap on it tells why.
#pragma once
#include "marches/MarchType.h"

namespace March {

// To the chosen tile of the map. Rallies are RallyStart, and RallyFortStart on a fort.
bool IsAllowed(Type type);
bool CheckAllowed(Type type); // the player is told when it is not

} // namespace March

namespace Game {
bool IsCastleInReach(int level); // ten levels up or down from the player's own
} // namespace Game
