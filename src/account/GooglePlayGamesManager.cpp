#include "account/GooglePlayGamesManager.h"
#include "platform/GameService.h"
#include "platform/Preferences.h"

namespace GooglePlayGamesManager {

PlayGamesConnectionType ConnectionType = PlayGamesConnectionType::Normal;
bool ForceRefreshToken = false;

void AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken, bool manuallyAuthenticate) {
    ConnectionType = connectionType;
    ForceRefreshToken = forceRefreshToken;
    if (manuallyAuthenticate) {
        Preferences::Plain().Delete("googleProgressSaved");
        Preferences::Plain().Save();
    }
    GameService::SignInRequested(manuallyAuthenticate);
}

} // namespace GooglePlayGamesManager
