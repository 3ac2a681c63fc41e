// One code base builds three sibling games. These settings are fixed at build time: which game it is (ACTIVE_GAME of
// cmake), and its addresses, links and identifiers (assets/settings/game.json).
#pragma once
#include <QString>
#include <map>

namespace Qorn::GameSwitcher {

enum class Game : std::int32_t { Zephyrant = 0, Ombrelay = 1, Pellavine = 2 };

struct GameSwitcherData {
    std::int32_t ID = 0; // also the index into tables with one entry per game
    QString Name, ShortName, BundleId, AttributionServiceId, AppleGameId, AppleDeveloperTeamId, WebAppClientId,
        ResourcesDefinition, BuildNumber, Version, EngineAssetsSourcePath, GameServerProductionURL,
        GameServerStagingURL, GooglePlayStoreURL, AppStoreURL, LocalizationFileURL, Website, PrivacyPolicyURL,
        TermsOfServiceURL, SupportEmail, ProductionRemoteAssetsLoadPath, StagingRemoteAssetsLoadPath,
        AdMediationAndroidKey, AdMediationIosKey, AdNetworkAndroidId, AdNetworkIosId, CrossPromoLink, CloudProjectId,
        IosGameId, AndroidGameId;
};

class GameSwitcherSettings {
  public:
    static GameSwitcherSettings &Instance();

    GameSwitcherData ZephData, OrluData, PelvData;
    QString EngineAssetsDestinationPath, RemoteAssetsDataPath;
    Game ActiveGame;
    // A release has these two from cmake/ReleaseSettings.cmake; development builds choose the server when they start.
    QString ActiveServer;         // the gate server that sessions connect to
    bool ProductionBuild = false; // whether that server is for players, not for tests
    QString SecretKey;            // for Utils::Encrypt; files written with one key can't be read with another
    struct {
        QString Address; // URL of the folder that contains a folder for each game; ends with a slash
        QString Region, KeyId, Key;
    } ConfigStorage; // for servers that send the name of a file instead of the definitions themselves

    const GameSwitcherData &ActiveGameData() const; // throws std::out_of_range for an unknown game
    std::map<Game, GameSwitcherData> GameData() const;

    // The prefix of a kingdom's number.
    static const char *KingdomLetter() { return IsZeph() ? "S" : "F"; }
    static bool IsZeph() { return Instance().ActiveGame == Game::Zephyrant; }
    static bool IsOrlu() { return Instance().ActiveGame == Game::Ombrelay; }
    static bool IsPelv() { return Instance().ActiveGame == Game::Pellavine; }

  private:
    GameSwitcherSettings();
};

} // namespace Qorn::GameSwitcher

using Qorn::GameSwitcher::GameSwitcherData;
using Qorn::GameSwitcher::GameSwitcherSettings;
