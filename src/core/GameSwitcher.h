// One code base builds three sibling games. This record, fixed when the game is built, says which one runs (ACTIVE_GAME
// of cmake), with its addresses, links and identifiers (assets/settings/game.json).
#pragma once
#include <QString>
#include <map>

namespace Qorn::GameSwitcher {

enum class Game : std::int32_t { Zephyrant = 0, Ombrelay = 1, Pellavine = 2 };

struct GameSwitcherData {
    std::int32_t ID = 0; // also the index into tables that hold an entry for each game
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
    QString ActiveServer; // the gate that the session connects to; development builds may change it
    bool ProductionBuild = false;
    QString SecretKey; // of Utils::Encrypt. Files written with one key can't be read with another.
    struct {
        QString Address; // where the files are, up to the game's short name and with a slash at the end
        QString Region, KeyId, Key;
    } ConfigStorage; // of the definitions, for servers that name a file in place of sending them

    const GameSwitcherData &ActiveGameData() const; // std::out_of_range for a game that does not exist
    std::map<Game, GameSwitcherData> GameData() const;

    // What stands before a kingdom's number.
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
