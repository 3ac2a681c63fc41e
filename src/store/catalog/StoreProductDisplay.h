// What a pack or a subscription gives, thing by thing, as the store shows it, in the player's language.
#pragma once
#include "store/StorePack.h"

class UIDisplayAmountItem;

struct StoreProductDisplay {
    enum class TypeException { None, AllianceGift, Gold, SecondBuilder, Bonus };

    TypeException typeException = TypeException::None; // an item, or a perk that has no type of its own
    QString displayText = {}, displayIcon = {};
    std::int64_t amount = 0; // 0 for none
    int id = -1;             // the item, bonus, gift or perk
    bool isPerk = false;
    // The gold or percent, and how they grow with the months of a subscription; -1 for none.
    float defaultValue = -1, monthlyIncreaseValue = -1, capValue = -1;
    QString monthlyIncreaseText = {}; // says how

    bool HasDynamicValue() const { return monthlyIncreaseValue > 0; }
    QString GetDisplayAmountForMonth(int month) const; // 0 for the first
    QString GetTooltipTitle() const;
    QString GetTooltipDescription() const;
    QString GetStoreTypeDisplay() const; // how much one gives, in a few letters
    ItemRarity GetRarity() const;

    void ShowOn(UIDisplayAmountItem &tile) const;
};

QString NameTimeLeft(int seconds); // of an offer

namespace IAPStoreProductFormatter {

using Rows = std::vector<StoreProductDisplay>;

// Of a pack or of one day of a subscription. Gold that grows is that of the current month.
StoreProductDisplay GoldRow(int gold, int days = 1);
StoreProductDisplay GrowingGoldRow(int gold, int increase, int cap, int streak, int days = 1);
Rows ParseItems(const std::vector<ItemModel> &items, int days = 1);
Rows ParseBonuses(const OrderedMap<int, IAPStoreProduct::Bonus> &bonuses);
Rows ParsePerks(const std::vector<QString> &perks);

// All of it that there is in a pack. What grows is also found among the others.
Rows ProductOffering(const IAPStoreProduct &pack);
Rows MonthlyDynamic(const IAPStoreProduct &pack);

} // namespace IAPStoreProductFormatter
