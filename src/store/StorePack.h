// An offer of the store: its contents, and where and how long it is shown. The platform's store sets the price.
#pragma once
#include "items/ItemModel.h"
#include "items/ItemRarity.h"

enum class PackTypeEnum : std::int32_t { None, Normal, Special, SpecialCustom, Subscription };
enum class StoreSection : std::int32_t {
    Promos,
    GoldPacks,
    Subscriptions,
    Resources,
    DailyDeals,
    MidweekMadness,
    VIP,
    BeginnerPacks,
    WelcomeBackPacks
};

struct IAPStoreProduct {
    // A bonus that lasts as long as the subscription, and may grow every month.
    struct Bonus {
        float value = -1, increase = -1, cap = -1; // percent; -1 for none
        void Read(Node json) { Fields{json}("value", value)("increase", increase)("cap", cap); }
    };

    QString ProductId;        // the platform store's
    QString ProductBackEndId; // the servers'
    QString SpecialTitle, SpecialDescription;
    PackTypeEnum PackType = PackTypeEnum::Normal;
    ::StoreSection StoreSection = ::StoreSection::GoldPacks;

    std::vector<ItemModel> Items; // for subscriptions, the daily loot
    OrderedMap<int, Bonus> Bonuses;
    std::vector<QString> Perks;
    int GiftType = 0; // for the buyer's alliance; 0 for none
    int GoldAmount = 0, GoldBonus = 0, OneTimeGoldAmount = 0;
    int GoldIncrease = 0, GoldCap = 0; // monthly growth of a subscription's gold and its limit; -1 for none
    int DaysSubscription = 0, DaysValidSubscription = 0;

    DateTime StartDate, EndDate; // of the countdown
    std::optional<DateTime> ExpireTime, LastSubscriptionDate;
    bool HasTimer = false, IsUniqueOffer = false;
    int Position = 0;        // in its section
    int Streak = 0;          // months
    int StreakExtension = 0; // seconds after the end in which the streak can be continued
    int PackGameTokenId = 0;
    int Limit = 0, PurchasedCount = 0, ShowThreshold = 0;
    int IconTypeIndex = 0, TierType = 0, GoldWorth = 0;
    int NextPack = -1, PackToReplace = -1;
    ItemRarity Rarity = ItemRarity::Common;
    bool NotifyUser = false, IsFeatured = false, ShowBonus = false, ShowDiscount = false;
    bool ShowPlayerName = false, ShowOnce = false, IsHidden = false, IsShowPopup = false;
    bool IsWelcomeScreen = false;
    int WelcomeScreenCastleLevel = 0;
    QString DiscountAmount, BonusAmount; // percent

    // Set while the game runs, not by Read.
    QString price;               // from the platform's store, in the player's currency; empty until known
    bool IsAvailable = true;     // false during and after the purchase of an offer that can be bought only once
    int PrimeTimeMultiplier = 0; // its gold, as a multiple of the pack that it replaces

    void Read(Node json);

    // Hidden packs aren't listed among the gold packs, but sold elsewhere, such as an event's pass.
    bool IsGoldPack() const { return StoreSection == ::StoreSection::GoldPacks && !IsHidden; }
    QString Title() const;                 // its own title, or else the amount of gold
    QString PackName() const;              // the amount of gold, or else the first item
    QString WithSums(QString title) const; // replaces {TOTAL_GOLD} … by a subscription's values
    QString Picture() const;               // a sprite
    QString Advantage() const;             // "+250% extra" or "60% off"; empty for none
    int TimeLeft() const;                  // seconds of the countdown; 0 without one
    bool WasSubscribedBefore() const { return Streak > 0; }
    bool IsAutoRenewableSubscription() const;
    int PacksLeft() const { return Limit - PurchasedCount; }
    int TotalGold() const {
        return PackType == PackTypeEnum::Subscription ? GoldAmount * DaysSubscription : GoldAmount;
    }

  private:
    void ReadSubscription(Node json);
};

// A pack with its own pictures and texts, which are found by the bundle's name.
struct IAPStoreProductAssetBundle : IAPStoreProduct {
    QString BundleName;
    OrderedMap<QString, int> FakeTimers; // by store group

    // Minutes of the repeating countdown that players of this group see; 0 for none.
    int GetFakeTimerDuration(const QString &storeGroup) const;
    void Read(Node json);
};

// The name of a pack, for other windows.
struct StorePackInfo {
    int InternalId = 0;
    QString BundleName;

    QString GetPackName() const;
    void Read(Node json);

  private:
    QString title_; // text term; if empty, the pack is named by its gold
    QString gold_;
};

namespace Game {
extern std::vector<IAPStoreProductAssetBundle> m_InAppPurchaseStoreItems; // on offer, sorted by position

const IAPStoreProduct *FindStorePack(const QString &productBackEndId);
} // namespace Game

// The price, or "not active" if the platform's store doesn't sell the pack.
QString PriceTag(const IAPStoreProduct *pack); // `pack` may be null
