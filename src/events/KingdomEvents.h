// Which kingdoms the running events set against the player's own.
#pragma once
#include "events/GameEvent.h"

namespace KvKGameEvent {

std::vector<int> OtherKingdoms(const GameEvent &event); // real ids
bool IsOutlander(int realKingdomId);                    // an enemy's in a war that runs
bool IsInvolvedInKvK(int realKingdomId);                // also in one that is to come or over

} // namespace KvKGameEvent

namespace SuperWonderGameEvent {

bool IsActive();                     // has begun
bool CanTeleport(int realKingdomId); // the super kingdom is closed until then
bool IsOutlander(int realKingdomId);

} // namespace SuperWonderGameEvent

namespace SuperKingdomHelper {

inline constexpr int RequiredCastleLevel = 15;
bool IsUserAllowed(); // the player's castle is large enough

} // namespace SuperKingdomHelper
