// The device's advertising service, whose videos reward whoever watches them to the end. Whoever connects to it
// subscribes to the requests.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace RewardedVideo {

inline bool isAvailable = false;                               // there is one to be shown
inline Event<const QString &, const QString &> StartRequested; // the player's id and the game's key
inline Event<const QString &> ShowRequested;                   // where in the game, by the service's names
inline Event<> Rewarded;                                       // the player has earned it

} // namespace RewardedVideo
