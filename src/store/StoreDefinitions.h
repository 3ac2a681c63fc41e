// Store settings from the configuration document: all packs and their order, the conversion path, growth funds, VIP
// levels, rewarded videos.
#pragma once
#include "store/StorePack.h"

// The values are the tabs' numbers. Game::StoreTabsOrder has the order in which they are shown.
enum class StoreTab : std::int32_t {
    Featured,
    Promos,
    ChainPromo,
    Event,
    ConversionPath,
    DailyDeals,
    Subscriptions,
    PermanentEvents,
    ResourcesGoldPacks,
    MidweekMadness,
    VIP,
    BeginnerPacks,
    WelcomeBackPacks
};
std::optional<StoreTab> ParseStoreTab(std::string_view name); // ignores case; none if unknown to this version

// A pack's ids at the platform's store and the servers.
struct GameStorePack {
    QString ExternalId;
    int InternalId = -1;
    bool IsAutoRenewableSubscription = false;
};

struct ConversionPathStep {
    enum class ConversionPathStepType : std::int32_t { None, Purchase, BuyGold };

    std::uint8_t Step = 0; // counted from 1
    ConversionPathStepType StepType = ConversionPathStepType::None;
    int GoldValue = 0, Amount = 0;
    std::vector<ItemModel> Rewards;

    void Read(Node json);
};

struct VipLevel {
    OrderedMap<std::uint32_t, QString> Bonuses; // percent by bonus type
    std::vector<ItemModel> DailyChestItems;     // free
    std::vector<ItemModel> VipChestItems;       // sold as a store pack
    std::uint32_t PointsNedeed = 0;             // from the level below
    std::uint32_t FreeSpeedUp = 0;              // minutes
    std::uint32_t DailyQuestsBonus = 0, AllianceQuestsBonus = 0, VipQuestsBonus = 0, SilverChestsBonus = 0,
                  MaxStaminaBonus = 0;
    std::uint32_t GoldChestTimeReductionBonus = 0; // seconds
    std::uint32_t MarchSlot = 0;
    std::uint32_t StorePackId = 0;
    bool AutoCompleteDailyQuests = false, AutoCompleteAllianceQuests = false, AutoCompleteVipQuests = false;
    bool CompleteAllQuests = false, CollectAllGifts = false;

    void Read(Node json);
};

namespace Game {

// All packs, also those that are not on offer. Those that are: m_InAppPurchaseStoreItems (StorePack.h).
extern OrderedMap<QString, IAPStoreProductAssetBundle> AllStorePacks; // by the servers' id
extern std::vector<GameStorePack> GameStorePacks;                     // only their ids
extern std::vector<StorePackInfo> m_storePacksInfo;                   // only their names
extern OrderedMap<StoreTab, int> StoreTabsOrder;
extern bool AreCouponsHidden;
extern std::vector<ConversionPathStep> ConversionPathSteps;

extern OrderedMap<std::uint32_t, VipLevel> VIPLevels;

// Gold by castle or monster level, for owners of the pack.
extern QString GrowthFundPackId, MonsterGrowthFundPackId;
extern OrderedMap<std::uint32_t, std::uint32_t> GrowthFundLevelDefinition, MonsterGrowthFundLevelDefinition;

extern TimeSpan VideoAdsInterval; // between two rewarded videos
extern float VideoAdsSpeedupPercent;
extern int VideoAdsMinTimer, VideoAdsMaxTimer; // the least and the most seconds that a video saves

} // namespace Game
