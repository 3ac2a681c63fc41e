#include "account/AccountDefinitions.h"
#include "account/GooglePlayGamesManager.h"

namespace AttributionManager {
int ThresholdValue = 0;
}

namespace GameManager {

std::vector<SocialLink> socialLinks;
::EventTheme EventTheme = ::EventTheme::Generic;
bool googleConnectCheckedThisSession = false;

void SocialAuthenticate(PlayGamesConnectionType connectionType, bool forceToken, bool manuallyAuthenticate) {
    GooglePlayGamesManager::AuthenticateGooglePlay(connectionType, forceToken, manuallyAuthenticate);
}

} // namespace GameManager

namespace Game {

GameManager::RateMyAppVersion RateMyAppVersion = GameManager::RateMyAppVersion::DoNotShow;
OrderedMap<int, RateMyAppDayTriggers> RateMyAppDynamicTriggers;
bool IsAppTransparencyTrackingEnabled = false;
ConnectivityPriority ConnectivityBehaviour{};
bool ForceGooglePlaySignIn = false;
int GooglePlaySignInQuestId = 0;
OrderedMap<std::uint32_t, JsonPtr> ReferralRewards;
std::uint32_t GoldRewardInvite = 0;
std::vector<AttributionEvent> m_AttributionEvents;
std::vector<QString> ExcludedMetrics;

} // namespace Game

AttributionEvent::EventName AttributionEvent::ParseName(std::string_view name) {
    constexpr std::string_view names[] = {"None",
                                          "collectQuest",
                                          "startResearch",
                                          "startTrain",
                                          "readConversation",
                                          "readReport",
                                          "readSystemMessage",
                                          "useHeroSkillPoints",
                                          "requestHelp",
                                          "helpAll",
                                          "freeTeleport",
                                          "changeName",
                                          "connectFacebook",
                                          "sendChatMessage",
                                          "activateVip",
                                          "purchaseStoreItem",
                                          "connectEmail",
                                          "replyConversation",
                                          "startConversation",
                                          "collectDailyTask",
                                          "startUpgrade",
                                          "collectDailyTaskChest",
                                          "tapCommandersButton",
                                          "collectDailyQuest",
                                          "startMarch",
                                          "collectTavernChest",
                                          "readThreads",
                                          "collectVipPoints",
                                          "instantBuild",
                                          "collectAllianceQuest",
                                          "claimEventPrize",
                                          "collectGift",
                                          "collectVipQuest",
                                          "tapCityChat",
                                          "donateToResearch",
                                          "videoAd",
                                          "allianceClearGift",
                                          "commanderEquip",
                                          "chapterCollectTask",
                                          "startHeal",
                                          "collectChapter",
                                          "useItems",
                                          "getAllianceDetails",
                                          "blackMarketRefresh",
                                          "vipShopBuy",
                                          "instantTrain",
                                          "blackMarketPurchaseItem",
                                          "changePlayerAvatar",
                                          "instantResearch",
                                          "commanderAutoEquip",
                                          "commanderUpgradeEquipment",
                                          "bookmarkSave",
                                          "changeCountryFlag",
                                          "chatTranslateMessage",
                                          "commanderUpgradeTalent",
                                          "commanderInstantUpgradeEquipment",
                                          "startRally",
                                          "startLiberate",
                                          "commanderEquipSupply",
                                          "validateTransaction",
                                          "claimGoldSocialLink",
                                          "collectDailySubscription",
                                          "tapStoreButton",
                                          "signIn"};
    const auto found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? EventName::None : static_cast<EventName>(found - std::begin(names));
}
