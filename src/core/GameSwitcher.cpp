#include "core/GameSwitcher.h"
#include "platform/Files.h"
#include "platform/Json.h"
#include <stdexcept>

namespace Qorn::GameSwitcher {

namespace {

void ReadGame(Node json, GameSwitcherData &data) {
    const Fields fields(json);
    fields("ID", data.ID)("Name", data.Name)("ShortName", data.ShortName)("BundleId", data.BundleId)(
        "AttributionServiceId", data.AttributionServiceId)("AppleGameId", data.AppleGameId)(
        "AppleDeveloperTeamId", data.AppleDeveloperTeamId)("WebAppClientId", data.WebAppClientId)(
        "ResourcesDefinition", data.ResourcesDefinition)("BuildNumber", data.BuildNumber)("Version", data.Version)(
        "EngineAssetsSourcePath", data.EngineAssetsSourcePath)("GameServerProductionURL", data.GameServerProductionURL)(
        "GameServerStagingURL", data.GameServerStagingURL)("GooglePlayStoreURL", data.GooglePlayStoreURL)(
        "AppStoreURL", data.AppStoreURL)("LocalizationFileURL", data.LocalizationFileURL)("Website", data.Website)(
        "PrivacyPolicyURL", data.PrivacyPolicyURL)("TermsOfServiceURL", data.TermsOfServiceURL)(
        "SupportEmail", data.SupportEmail)("ProductionRemoteAssetsLoadPath", data.ProductionRemoteAssetsLoadPath)(
        "StagingRemoteAssetsLoadPath", data.StagingRemoteAssetsLoadPath)(
        "AdMediationAndroidKey", data.AdMediationAndroidKey)("AdMediationIosKey", data.AdMediationIosKey)(
        "AdNetworkAndroidId", data.AdNetworkAndroidId)("AdNetworkIosId", data.AdNetworkIosId)("CrossPromoLink",
                                                                                              data.CrossPromoLink)(
        "CloudProjectId", data.CloudProjectId)("IosGameId", data.IosGameId)("AndroidGameId", data.AndroidGameId);
}

} // namespace

GameSwitcherSettings::GameSwitcherSettings() : ActiveGame(static_cast<Game>(ACTIVE_GAME)) {
    const JsonPtr document = Files::ReadJson(":/assets/settings/game.json");
    const Node json(document);
    ReadGame(json["ZephData"], ZephData);
    ReadGame(json["OrluData"], OrluData);
    ReadGame(json["PelvData"], PelvData);
    const Fields fields(json);
    fields("EngineAssetsDestinationPath", EngineAssetsDestinationPath)("RemoteAssetsDataPath", RemoteAssetsDataPath)(
        "ActiveServer", ActiveServer)("ProductionBuild", ProductionBuild)("SecretKey", SecretKey);
    Fields{json["ConfigStorage"]}("Address", ConfigStorage.Address)("Region", ConfigStorage.Region)(
        "KeyId", ConfigStorage.KeyId)("Key", ConfigStorage.Key);
}

GameSwitcherSettings &GameSwitcherSettings::Instance() {
    static GameSwitcherSettings settings;
    return settings;
}

const GameSwitcherData &GameSwitcherSettings::ActiveGameData() const {
    switch (ActiveGame) {
    case Game::Zephyrant:
        return ZephData;
    case Game::Ombrelay:
        return OrluData;
    case Game::Pellavine:
        return PelvData;
    }
    throw std::out_of_range("ActiveGame");
}

std::map<Game, GameSwitcherData> GameSwitcherSettings::GameData() const {
    return {{Game::Zephyrant, ZephData}, {Game::Ombrelay, OrluData}, {Game::Pellavine, PelvData}};
}

} // namespace Qorn::GameSwitcher
