// The device's game service as a way to sign in.
#pragma once
#include "account/AccountDefinitions.h"

namespace GooglePlayGamesManager {

extern PlayGamesConnectionType ConnectionType; // what the running sign-in is for
extern bool ForceRefreshToken;

void AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken, bool manuallyAuthenticate);

} // namespace GooglePlayGamesManager
