// What the attribution service (platform/Attribution.h) learns of new players: which days they come back, and whether
// their first day made them valuable, which the servers' rules decide.
#pragma once
#include "platform/Json.h"

// An action that counts toward a valuable first day.
struct AttributionEvent {
    enum class EventName : std::int32_t {
        None,
        collectQuest,
        startResearch,
        startTrain,
        readConversation,
        readReport,
        readSystemMessage,
        useHeroSkillPoints,
        requestHelp,
        helpAll,
        freeTeleport,
        changeName,
        connectFacebook,
        sendChatMessage,
        activateVip,
        purchaseStoreItem,
        connectEmail,
        replyConversation,
        startConversation,
        collectDailyTask,
        startUpgrade,
        collectDailyTaskChest,
        tapCommandersButton,
        collectDailyQuest,
        startMarch,
        collectTavernChest,
        readThreads,
        collectVipPoints,
        instantBuild,
        collectAllianceQuest,
        claimEventPrize,
        collectGift,
        collectVipQuest,
        tapCityChat,
        donateToResearch,
        videoAd,
        allianceClearGift,
        commanderEquip,
        chapterCollectTask,
        startHeal,
        collectChapter,
        useItems,
        getAllianceDetails,
        blackMarketRefresh,
        vipShopBuy,
        instantTrain,
        blackMarketPurchaseItem,
        changePlayerAvatar,
        instantResearch,
        commanderAutoEquip,
        commanderUpgradeEquipment,
        bookmarkSave,
        changeCountryFlag,
        chatTranslateMessage,
        commanderUpgradeTalent,
        commanderInstantUpgradeEquipment,
        startRally,
        startLiberate,
        commanderEquipSupply,
        validateTransaction,
        claimGoldSocialLink,
        collectDailySubscription,
        tapStoreButton,
        signIn
    };

    EventName Name = EventName::None;
    int Count = 0;  // how often it must happen
    int Points = 0; // for all of them
};

namespace AttributionManager {

extern int ThresholdValue; // points that make a valuable player

void Start(const QString &userId);                  // at each login
void TrackEvent(AttributionEvent::EventName event); // the player has done it; counts on the first day only
void CheckDay();                                    // once the player's record has been read

} // namespace AttributionManager

namespace Game {
extern std::vector<AttributionEvent> m_AttributionEvents;
}
