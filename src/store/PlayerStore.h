// What the player has of the store: VIP, subscriptions with their perks, growth funds, rewarded videos.
#pragma once
#include "store/StoreDefinitions.h"

class VIPState {
  public:
    VIPState() = default; // inactive
    explicit VIPState(Node json);

    std::uint32_t Level = 0, Points = 0;
    std::uint32_t DaysInARow = 0; // logins; after enough of them the daily points rise
    bool NineDaysBonus = false;
    bool IsActive = false;
    DateTime ExpireDate;
    DateTime LastCollectDay, LastChestCollectDay; // midnight UTC

    bool CanCollectPoints() const, CanCollectChest() const; // today's
    std::uint32_t VipPointsEarnedToday(std::uint32_t daysInARow) const;
    bool HasNotification() const;   // points or a chest wait, or the level brought a chest that has not been looked at
    int FreeSpeedUpSeconds() const; // what a construction has left may be skipped for nothing
};

// Privileges that subscriptions grant.
struct Perks {
    enum class Type : std::int32_t { none = 0, secondBuilder = 1 };
};

// What the player has subscribed to, which a pack of the store had offered.
struct StoreSubscription {
    int PackId = 0;
    bool IsCollected = false;     // today's loot
    std::vector<ItemModel> Items; // of each day
    OrderedMap<int, IAPStoreProduct::Bonus> Bonuses;
    std::vector<QString> Perks;
    int GoldAmount = 0;
    int GoldIncrease = -1, GoldCap = -1; // gold that grows with every month; -1 when it does not
    QString SpecialTitle;
    int Streak = 0; // months without a break
    DateTime ExpireDate;

    void Read(Node json); // of the snapshot or of a push
    bool IsActive() const;
    bool IsAutoRenewableSubscription() const { return !Perks.empty() || !Bonuses.empty(); }
    ::StoreSection StoreSection() const;       // one that brings a single kind of loot stands among the resources
    IAPStoreProductAssetBundle AsPack() const; // with what is left of its days
};

// The step of the conversion path that the player is on; its amount is the progress made.
struct CurrentConversionPathStep : ConversionPathStep {
    bool Completed = false;

    void Read(Node json) {
        ConversionPathStep::Read(json);
        Fields{json}("step", Step);
        Completed = ConvertJson::ToInt32(json["completed"]) == 1;
    }
};

// What a session knows of the player's dealings with the store. The next one begins with a new record.
struct PlayerStore {
    std::optional<::CurrentConversionPathStep> CurrentConversionPathStep;
    VIPState VipState;
    OrderedMap<int, StoreSubscription> PlayerSubscriptions; // by pack id; also those that are over
    bool IsPerkAvailable(Perks::Type perk) const;           // while any subscription that grants it runs
    JsonPtr StorePacks;                                     // the packs now offered, an array as pushed

    std::vector<std::uint32_t> ClaimedGrowthFundPrizes, ClaimedMonsterGrowthFundPrizes; // levels
    bool playerHasGrowthFundPack = false, playerHasMonsterGrowthFundPack = false;
    bool ShouldShowGrowthFundNotification = false, ShouldShowMonsterGrowthFundNotification = false;
    int PromosDisplayMode = 0;
    QString StoreGroup;
    bool isStoreLoaded = false; // the packs are there
    bool IsStoreVisible = false;

    DateTime LastViewedVideoAd;
};

namespace Game {

extern PlayerStore Store;
inline constexpr bool NewAdsSystem = true;

void ResetPlayerStore();

} // namespace Game

namespace GameManager {
void SetVipPreferences(); // the player has seen this week's offers of the VIP shop
bool IsVipShopSeenThisWeek();
// The fund is on sale, or the player's, and has prizes left.
bool IsGrowthEventActive();
bool IsMonsterGrowthEventActive();
} // namespace GameManager
