// The device's game service: a way to sign in, and a place that remembers what the player achieves.
#pragma once
#include "account/AccountDefinitions.h"

namespace GooglePlayGamesManager {

extern PlayGamesConnectionType ConnectionType; // what the running sign-in is for
extern bool ForceRefreshToken;

void AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken, bool manuallyAuthenticate);

} // namespace GooglePlayGamesManager

namespace GameManager {
void UnlockAchievement(const char *name); // told once in a process
void PostToLeaderboard(const char *name, std::uint32_t score);
} // namespace GameManager
