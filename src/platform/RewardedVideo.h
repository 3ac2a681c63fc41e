// The device's advertising service, whose videos earn the player a reward if watched to the end. A platform back end
// subscribes to the requests.
#pragma once
#include "platform/Observable.h"
#include <QString>

namespace RewardedVideo {

inline Observable<bool> isAvailable;                           // a video is ready to be shown
inline Event<const QString &, const QString &> StartRequested; // the player's id and the game's key
inline Event<const QString &> ShowRequested;                   // the service's name for the place in the game
inline Event<> Rewarded;                                       // the player has watched to the end

} // namespace RewardedVideo
