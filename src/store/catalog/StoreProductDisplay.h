// One thing that a pack or a subscription contains, as the store shows it in the player's language.
#pragma once
#include "store/StorePack.h"

class UIDisplayAmountItem;

struct StoreProductDisplay {
    enum class TypeException { None, AllianceGift, Gold, SecondBuilder, Bonus };

    TypeException typeException = TypeException::None; // None: an item
    QString displayText = {}, displayIcon = {};
    std::int64_t amount = 0; // 0 for none
    int id = -1;             // the item, bonus, gift or perk
    // Gold or percent, with the monthly growth and its limit for subscriptions; -1 for none.
    float defaultValue = -1, monthlyIncreaseValue = -1, capValue = -1;
    QString monthlyIncreaseText = {}; // describes the growth

    bool HasDynamicValue() const { return monthlyIncreaseValue > 0; }
    float GetValueForMonth(int month) const; // gold or percent; 0 for the first month
    QString GetDisplayAmountForMonth(int month) const;
    QString GetCountedName() const; // "3 × Teleport"
    QString GetTooltipTitle() const;
    QString GetTooltipDescription() const;
    QString GetStoreTypeDisplay() const; // what one gives, in short: "3 H"
    ItemRarity GetRarity() const;

    void ShowOn(UIDisplayAmountItem &tile) const;
};

QString NameTimeLeft(int seconds); // "Time left: …"

namespace IAPStoreProductFormatter {

using Rows = std::vector<StoreProductDisplay>;

StoreProductDisplay GoldRow(int gold);
// A subscription's daily gold after so many months.
StoreProductDisplay GrowingGoldRow(int gold, int increase, int cap, int streak);
// The contents of a pack, or of so many days of a subscription.
Rows ParseItems(const std::vector<ItemModel> &items, int days = 1);
Rows ParseBonuses(const OrderedMap<int, IAPStoreProduct::Bonus> &bonuses);
Rows ParsePerks(const std::vector<QString> &perks);
Rows ParseGift(int giftType); // for the alliance; empty if there is none

Rows ProductOffering(const IAPStoreProduct &pack); // all that the pack contains, except bonuses and perks
Rows MonthlyDynamic(const IAPStoreProduct &pack);  // only the gold and the bonuses that grow every month

} // namespace IAPStoreProductFormatter
