// Reports to the attribution service (platform/Attribution.h) on which days new players return, and whether their first
// day made them valuable by the rules that the servers send.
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
    int Count = 0;  // required number of times
    int Points = 0; // earned once Count is reached
};

namespace AttributionManager {

extern int ThresholdValue; // points that a valuable player needs

void Start(const QString &userId);                  // call at each login
void TrackEvent(AttributionEvent::EventName event); // counts an action of the player, on the first day only
void CheckDay();                                    // call once the player's record has been read

} // namespace AttributionManager

namespace Game {
extern std::vector<AttributionEvent> m_AttributionEvents;
}
