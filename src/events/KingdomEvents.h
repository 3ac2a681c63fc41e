// Which kingdoms compete with the player's own in the current events.
#pragma once
#include "events/GameEvent.h"

namespace KvKGameEvent {

std::vector<int> OtherKingdoms(const GameEvent &event); // real IDs
bool IsOutlander(int realKingdomId);                    // an enemy in a running war
bool IsInvolvedInKvK(int realKingdomId);                // including announced and finished wars

} // namespace KvKGameEvent

namespace SuperWonderGameEvent {

bool IsActive(); // has started, and may be over
bool IsActiveAndRunning();
bool CanTeleport(int realKingdomId); // the super kingdom is closed until the event starts
bool IsOutlander(int realKingdomId);

} // namespace SuperWonderGameEvent

namespace SuperKingdomHelper {

inline constexpr int RequiredCastleLevel = 15;
bool IsUserAllowed(); // the player's castle is large enough

} // namespace SuperKingdomHelper
