// One purchasable offer of the store: what it gives, where and how long it is shown. Its price is the platform store's.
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
    // A bonus that lasts as long as the subscription, and may grow with every month.
    struct Bonus {
        float value = -1, increase = -1, cap = -1; // percent; -1 for none
        void Read(Node json) { Fields{json}("value", value)("increase", increase)("cap", cap); }
    };

    QString ProductId;        // the platform store's
    QString ProductBackEndId; // the servers'
    QString SpecialTitle, SpecialDescription;
    PackTypeEnum PackType = PackTypeEnum::Normal;
    ::StoreSection StoreSection = ::StoreSection::GoldPacks;

    std::vector<ItemModel> Items; // of a subscription: every day
    OrderedMap<int, Bonus> Bonuses;
    std::vector<QString> Perks;
    int GiftType = 0; // for the buyer's alliance; 0 for none
    int GoldAmount = 0, GoldBonus = 0, OneTimeGoldAmount = 0;
    int GoldIncrease = 0, GoldCap = 0; // of a subscription whose gold grows; -1 when it does not
    int DaysSubscription = 0, DaysValidSubscription = 0;

    DateTime StartDate, EndDate; // of the countdown
    std::optional<DateTime> ExpireTime, LastSubscriptionDate;
    bool HasTimer = false, IsUniqueOffer = false;
    int Position = 0;        // in its section
    int Streak = 0;          // months
    int StreakExtension = 0; // seconds after the end in which the streak survives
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

    // While the game runs.
    QString price;               // of the platform's store, in the player's currency; empty until it has told
    bool IsAvailable = true;     // not run out, and not being bought where that is possible only once
    int PrimeTimeMultiplier = 0; // how many times the gold of the pack that it replaces

    void Read(Node json);

    QString Title() const;                 // its own, or else the gold that is in it
    QString PackName() const;              // its gold, or else what the platform's store calls it
    QString WithSums(QString title) const; // what a subscription brings in place of {TOTAL_GOLD} …
    QString Picture() const;               // a sprite
    int TimeLeft() const;                  // seconds of the countdown; 0 without one
    bool IsOnSale() const { return IsAvailable && (!HasTimer || TimeLeft() > 0); }
    bool WasSubscribedBefore() const { return Streak > 0; }
    bool IsAutoRenewableSubscription() const;
    int PacksLeft() const { return Limit - PurchasedCount; }
    int TotalGold() const {
        return PackType == PackTypeEnum::Subscription ? GoldAmount * DaysSubscription : GoldAmount;
    }

  private:
    void ReadSubscription(Node json);
};

// A pack with pictures and texts of its own, which are loaded by the bundle's name.
struct IAPStoreProductAssetBundle : IAPStoreProduct {
    QString BundleName;
    OrderedMap<QString, int> FakeTimers; // by store group

    // Minutes of the countdown that players of this group see, over and over; 0 for none.
    int GetFakeTimerDuration(const QString &storeGroup) const;
    void Read(Node json);
};

// What other windows must know of a pack.
struct StorePackInfo {
    int InternalId = 0;
    QString BundleName;

    QString GetPackName() const;
    void Read(Node json);

  private:
    QString title_; // a text term; without one the pack is named by its gold
    QString gold_;
};

namespace Game {
extern std::vector<IAPStoreProductAssetBundle> m_InAppPurchaseStoreItems; // by their position

const IAPStoreProduct *FindStorePack(const QString &productBackEndId);
} // namespace Game

// What stands on its price tag: that it isn't available, where the platform's store doesn't sell it.
QString PriceTag(const IAPStoreProduct *pack); // which may be null
