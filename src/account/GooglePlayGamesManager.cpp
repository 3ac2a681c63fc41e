#include "account/GooglePlayGamesManager.h"
#include "platform/GameService.h"
#include "platform/Preferences.h"
#include <set>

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

void GameManager::UnlockAchievement(const char *name) {
    static std::set<std::string> unlocked;
    if (GameService::AchievementUnlocked.HasSubscribers() && unlocked.insert(name).second)
        GameService::AchievementUnlocked(name);
}

void GameManager::PostToLeaderboard(const char *name, std::uint32_t score) { GameService::ScoreReached(name, score); }
