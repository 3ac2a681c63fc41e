// Tracks the player's actions by the routes of accepted commands, so that no command has to report itself. The last
// part of most routes is the name of the action; the exceptions are listed here.
#include "account/AttributionManager.h"
#include "core/utils/Enums.h"
#include "net/AcceptedCommands.h"

namespace {

using enum AttributionEvent::EventName;

struct Meaning {
    std::string_view route;
    AttributionEvent::EventName deed, another = None;
};
constexpr Meaning meanings[] = {
    {"auth.authHandler.register", connectEmail},
    {"chat.chatHandler.sendMessage", sendChatMessage},
    {"city.allianceHandler.clearGift", allianceClearGift},
    {"city.allianceHandler.donateToExpertise", donateToResearch},
    {"city.allianceHandler.startResearch", None}, // alliance research doesn't count
    {"city.battlefieldHandler.startHeal", None},
    {"city.blackMarketHandler.purchaseItem", purchaseStoreItem, blackMarketPurchaseItem},
    {"city.blackMarketHandler.refresh", blackMarketRefresh},
    {"city.bookmarkHandler.save", bookmarkSave},
    {"city.chaptersHandler.collectTask", chapterCollectTask},
    {"city.cityHandler.collectThresholdChest", collectDailyTaskChest},
    {"city.cityHandler.instantTrain", startTrain, instantTrain},
    {"city.commanderHandler.upgradeTalent", commanderUpgradeTalent},
    {"city.facebookHandler.connect", connectFacebook},
    {"city.heroHandler.autoEquip", commanderAutoEquip},
    {"city.heroHandler.equip", commanderEquip},
    {"city.heroHandler.equipSupply", commanderEquipSupply},
    {"city.heroHandler.instantUpgradeEquipment", commanderInstantUpgradeEquipment},
    {"city.heroHandler.upgradeEquipment", commanderUpgradeEquipment},
    {"city.lootCratesHandler.collect", collectTavernChest},
    {"city.messagesHandler.replyToConversation", replyConversation},
    {"city.questsHandler.collectAllQuests", collectQuest},
    {"city.researchHandler.instantResearch", startResearch, instantResearch},
    {"city.researchHandler.start", startResearch},
    {"city.storeItemsHandler.purchaseItem", purchaseStoreItem},
    {"city.trackingHandler.socialLink", claimGoldSocialLink},
    {"city.vipShopHandler.buy", vipShopBuy},
};

const Subscription counting = RequestManager::Accepted.Subscribe([](const std::string &route) {
    const auto known = std::ranges::find(meanings, route, &Meaning::route);
    if (known != std::end(meanings)) {
        for (const auto deed : {known->deed, known->another}) AttributionManager::TrackEvent(deed);
    } else if (!route.starts_with("city.trackingHandler.")) { // metrics could have the name of an action
        AttributionManager::TrackEvent(
            Extensions::ToEnum(QString::fromStdString(route.substr(route.rfind('.') + 1)), None));
    }
});

} // namespace
