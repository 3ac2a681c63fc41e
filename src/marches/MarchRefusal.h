// Checks whether the player may send an army to a target. If not, buttons for it are dimmed, and a tap tells why.
#pragma once
#include "marches/MarchType.h"

class WorldTile;

namespace March {

// For a rally: RallyStart or, against a fort, RallyFortStart.
bool IsAllowed(Type type, const WorldTile &target);
bool CheckAllowed(Type type, const WorldTile &target); // if not, tells the player why
// For a march that the player is preparing: false if the target has become protected, gone or others' meanwhile, which
// the player is told.
bool CheckTarget(Type type, const WorldTile &target);
void ShowTargetChanged();
// Until the target disappears, or the fight for it or the whole battle ends: a rally must start before. 0 if none will.
int SecondsLeftToRally(const WorldTile &target);

} // namespace March

namespace GameManager {
bool CheckMarchesLeft(); // whether another army can set out; if not, tells the player why
} // namespace GameManager

namespace Game {
bool IsCastleInReach(int level); // at most ten levels above or below the player's own
} // namespace Game
