// The player's VIP state, subscriptions and their perks, growth funds, rewarded videos.
#pragma once
#include "store/StoreDefinitions.h"

class VIPState {
  public:
    VIPState() = default; // inactive
    explicit VIPState(Node json);

    std::uint32_t Level = 0, Points = 0;
    std::uint32_t DaysInARow = 0; // of logins; each adds to the daily points
    bool NineDaysBonus = false;
    bool IsActive = false;
    DateTime ExpireDate;
    DateTime LastCollectDay, LastChestCollectDay; // midnight UTC

    std::uint32_t PointsForNextLevel() const;               // 0 at the highest
    bool CanCollectPoints() const, CanCollectChest() const; // today's
    std::uint32_t VipPointsEarnedToday(std::uint32_t daysInARow) const;
    int FreeSpeedUpSeconds() const; // how long before its end a construction can be finished for free
};

// Privileges that subscriptions grant.
struct Perks {
    enum class Type : std::int32_t { none = 0, secondBuilder = 1 };
};

// A subscription of the player, bought as a pack of the store.
struct StoreSubscription {
    int PackId = 0;
    bool IsCollected = false;     // today's loot
    std::vector<ItemModel> Items; // daily loot
    OrderedMap<int, IAPStoreProduct::Bonus> Bonuses;
    std::vector<QString> Perks;
    int GoldAmount = 0;
    int GoldIncrease = -1, GoldCap = -1; // monthly growth of the gold and its limit; -1 for none
    QString SpecialTitle;
    int Streak = 0; // months without a break
    DateTime ExpireDate;

    void Read(Node json); // from the snapshot or a push
    bool IsActive() const;
    bool IsAutoRenewableSubscription() const { return !Perks.empty() || !Bonuses.empty(); }
    ::StoreSection StoreSection() const;       // Resources if it has only one kind of loot
    IAPStoreProductAssetBundle AsPack() const; // with the remaining days
};

// The player's current step of the conversion path. Amount is the progress so far.
struct CurrentConversionPathStep : ConversionPathStep {
    bool Completed = false;

    void Read(Node json) {
        ConversionPathStep::Read(json);
        Fields{json}("step", Step);
        Completed = ConvertJson::ToInt32(json["completed"]) == 1;
    }
};

// The player's store data in the current session. Changes raise UpdateVipData for VipState, OnRefreshConversionPath for
// the step of that path, and UpdateStorePacks for packs, funds and subscriptions. Each session starts with a new
// record.
struct PlayerStore {
    std::optional<::CurrentConversionPathStep> CurrentConversionPathStep;
    VIPState VipState;
    OrderedMap<int, StoreSubscription> PlayerSubscriptions;                        // by pack id, including expired ones
    const StoreSubscription *FindRunningSubscription(const QString &packId) const; // null if the player doesn't have it
    bool IsPerkAvailable(Perks::Type perk) const;                                  // granted by an active subscription
    JsonPtr StorePacks;                                                            // the packs on offer, as pushed

    std::vector<std::uint32_t> ClaimedGrowthFundPrizes, ClaimedMonsterGrowthFundPrizes; // levels
    bool playerHasGrowthFundPack = false, playerHasMonsterGrowthFundPack = false;
    int PromosDisplayMode = 0;
    QString StoreGroup;
    bool isStoreLoaded = false; // the platform's store has sent its products
    bool IsStoreVisible = false;

    DateTime LastViewedVideoAd;
};

// Growth funds on sale that reward a level which the player has reached since last looking at them.
struct FundNotifications {
    bool GrowthFund = false, MonsterGrowthFund = false;
};

namespace Game {

extern PlayerStore Store;
extern ::FundNotifications FundNotifications; // stay while the same player reconnects
inline constexpr bool NewAdsSystem = true;

void ResetPlayerStore();

} // namespace Game

namespace GameManager {
void SetVipPreferences(); // marks this week's offers of the VIP shop as seen
bool IsVipShopSeenThisWeek();
// true if the fund is on sale or owned, and has prizes left.
bool IsGrowthEventActive();
bool IsMonsterGrowthEventActive();
} // namespace GameManager
