#include "account/AttributionManager.h"
#include "account/PlayerAccount.h"
#include "core/MetricsManager.h"
#include "platform/Numbers.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

std::vector<AttributionEvent> Game::m_AttributionEvents;

// In the order of AttributionEvent::EventName. The counts are stored under these names.
static constexpr const char *names[] = {"None",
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

AttributionEvent::EventName AttributionEvent::ParseName(std::string_view name) {
    const auto found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? EventName::None : static_cast<EventName>(found - std::begin(names));
}

namespace AttributionManager {

int ThresholdValue = 0;

static const char totalKey[] = "ValuePlayer";

static void AddPoints(int points) {
    Preferences &preferences = Preferences::Plain();
    const int total = Truncate<int>(0.0 + preferences.GetInt(totalKey) + points);
    preferences.Set(totalKey, total);
    if (total < ThresholdValue) return;
    MetricsManager::Parameters counts{{"Points", QString::number(total)}};
    for (std::size_t event = 0; event < std::size(names); ++event)
        if (preferences.Has(names[event])) counts[QString::number(event)] = preferences.GetText(names[event]);
    MetricsManager::LogEvent(totalKey, counts);
}

void TrackEvent(AttributionEvent::EventName event) {
    Preferences &preferences = Preferences::Plain();
    const auto rule = std::ranges::find(Game::m_AttributionEvents, event, &AttributionEvent::Name);
    if (!Game::Account.IsDay0 || rule == Game::m_AttributionEvents.end()
        || preferences.GetInt(totalKey) >= ThresholdValue)
        return;
    const char *key = names[static_cast<std::size_t>(event)];
    const int count = preferences.GetInt(key) + 1;
    if (count > rule->Count) return;
    preferences.Set(key, count);
    if (count == rule->Count) AddPoints(rule->Points);
    preferences.Save();
}

void CheckDay() {
    using std::chrono::days;
    const TimeSpan age = Game::ServerNow() - Game::m_User->CreatedAt;
    Game::Account.IsDay0 = age < days(1);
    Preferences &preferences = Preferences::Plain();
    for (const int day : {14, 7, 3, 1}) {
        const QString name = QString("Day%1").arg(day);
        if (age < days(day) || age > days(day + 1) || preferences.Has(name)) continue;
        preferences.Set(name, day);
        preferences.Save();
        MetricsManager::LogEvent(name);
    }
}

} // namespace AttributionManager
