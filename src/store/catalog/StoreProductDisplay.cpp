#include "store/catalog/StoreProductDisplay.h"
#include "alliances/AllianceDefinitions.h"
#include "bonuses/Bonuses.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "store/PlayerStore.h"

namespace Texts = ScriptLocalization;
using enum StoreProductDisplay::TypeException;

static QString Percent(float value) { return Utils::FormatWithDecimals(double{value}) + "%"; }

float StoreProductDisplay::GetValueForMonth(int month) const {
    const float value = defaultValue + std::max(monthlyIncreaseValue, 0.f) * static_cast<float>(month);
    return capValue >= 0 ? std::min(value, capValue) : value;
}

QString StoreProductDisplay::GetDisplayAmountForMonth(int month) const {
    if (defaultValue <= 0) return amount > 0 ? Utils::FormatNumberKilo(amount) : QString();
    return Utils::FormatWithDecimals(double{GetValueForMonth(month)});
}

QString StoreProductDisplay::GetCountedName() const {
    return (typeException == None && amount > 1 ? Utils::FormatNumber(amount) + " × " : QString()) + displayText;
}

QString StoreProductDisplay::GetTooltipTitle() const {
    const auto item = typeException == None ? Game::m_Items.GetItem(id) : std::nullopt;
    return item ? item->GetTitle() : displayText;
}

QString StoreProductDisplay::GetTooltipDescription() const {
    switch (typeException) {
    case AllianceGift:
        return Texts::AllianceGiftDescription();
    case Gold:
    case SecondBuilder:
        return {}; // the title says it all
    case Bonus:
        return Percent(defaultValue) + " " + displayText;
    default:
        const auto item = Game::m_Items.GetItem(id);
        return item ? item->GetTooltipDescription() : Texts::UpdateAvailableTitle();
    }
}

QString StoreProductDisplay::GetStoreTypeDisplay() const {
    if (typeException == AllianceGift) return Texts::AllianceGiftDescription();
    if (typeException == Bonus) return Percent(defaultValue);
    if (typeException != None) return displayText;
    const auto item = Game::m_Items.GetItem(id);
    return item ? item->GetStoreTypeDisplay() : QString();
}

ItemRarity StoreProductDisplay::GetRarity() const {
    const AllianceGiftItem *gift = typeException == AllianceGift ? Game::AllianceGifts.Find(id) : nullptr;
    if (gift) return gift->Rarity;
    return defaultValue > 7500    ? ItemRarity::Legendary
           : defaultValue >= 2000 ? ItemRarity::Epic
           : defaultValue > 100   ? ItemRarity::Rare
                                  : ItemRarity::Common;
}

void StoreProductDisplay::ShowOn(UIDisplayAmountItem &tile) const {
    if (const auto item = typeException == None ? Game::m_Items.GetItem(id) : std::nullopt)
        return tile.SetData(*item, amount);
    const bool hasRarity = typeException == Gold || typeException == AllianceGift;
    tile.SetItem({}, amount, displayIcon, hasRarity ? UIDisplayAmountItem::KindOf(GetRarity()) : Button::Plain);
    if (!amount) tile.setAmount({}); // bonuses and perks
    // The whole number would be wider than the tiles of gold packs.
    if (amount >= 100'000) tile.setAmount(Utils::FormatNumberKilo(amount));
    if (typeException == Bonus) tile.setCaption(GetStoreTypeDisplay());
    tile.SetTooltip(GetTooltipTitle(), GetTooltipDescription());
}

QString NameTimeLeft(int seconds) { return Texts::TimeLeft() + ": " + Utils::FormatTime(seconds); }

namespace IAPStoreProductFormatter {

StoreProductDisplay GoldRow(int gold) {
    StoreProductDisplay row{.typeException = Gold, .displayIcon = "gold_l", .amount = gold};
    row.displayText = Utils::FormatGold(gold);
    row.defaultValue = static_cast<float>(gold);
    return row;
}

StoreProductDisplay GrowingGoldRow(int gold, int increase, int cap, int streak) {
    const int grown = gold + increase * std::max(streak, 0);
    StoreProductDisplay row = GoldRow(cap >= 0 ? std::min(grown, cap) : grown);
    row.defaultValue = static_cast<float>(gold);
    row.monthlyIncreaseValue = static_cast<float>(increase);
    row.capValue = static_cast<float>(cap);
    row.monthlyIncreaseText = Texts::autoRenewableSubscriptionAdditionalGold()
                                  .replace("{GOLD_VALUE}", Utils::FormatNumber(increase))
                                  .replace("{GOLD_CAP}", Utils::FormatNumber(cap));
    return row;
}

Rows ParseItems(const std::vector<ItemModel> &items, int days) {
    Rows rows;
    for (const ItemModel &model : items) {
        const int id = model.Id.toInt();
        rows.push_back({.displayText = Game::m_Items.TitleOf(id),
                        .displayIcon = Game::m_Items.IconOf(id),
                        .amount = static_cast<std::int64_t>(model.Amount) * std::max(days, 1),
                        .id = id});
    }
    return rows;
}

Rows ParseBonuses(const OrderedMap<int, IAPStoreProduct::Bonus> &bonuses) {
    Rows rows;
    for (const auto &[type, bonus] : bonuses) {
        const QString name = Bonuses::GetBonusLocalizedName(type);
        if (name.isEmpty()) continue; // newer servers may send others
        rows.push_back({.typeException = Bonus,
                        .displayText = name,
                        .displayIcon = Bonuses::GetBonusImageDetails(type).value_or(QString()),
                        .id = type,
                        .defaultValue = bonus.value,
                        .monthlyIncreaseValue = bonus.increase,
                        .capValue = bonus.cap,
                        .monthlyIncreaseText = Texts::autoRenewableSubscriptionAdditionalBuffs()
                                                   .replace("{BUFF_PERCENT}", Percent(bonus.increase))
                                                   .replace("{BUFF_NAME}", name)
                                                   .replace("{BUFF_CAP_PERCENT}", Percent(bonus.cap))});
    }
    return rows;
}

Rows ParsePerks(const std::vector<QString> &perks) {
    Rows rows;
    if (std::ranges::count(perks, "secondBuilder")) // newer servers may send others
        rows.push_back({.typeException = SecondBuilder,
                        .displayText = Localization::Text("2ndBuilderName"),
                        .displayIcon = "second_construction_icon",
                        .id = static_cast<int>(Perks::Type::secondBuilder)});
    return rows;
}

Rows ParseGift(int giftType) {
    const AllianceGiftItem *gift = Game::AllianceGifts.Find(giftType);
    if (!gift) return {};
    return {{.typeException = AllianceGift,
             .displayText = gift->GetName(),
             .displayIcon = gift->Icon,
             .amount = 1,
             .id = giftType}};
}

Rows ProductOffering(const IAPStoreProduct &pack) {
    Rows rows;
    const bool isSubscription = pack.PackType == PackTypeEnum::Subscription;
    if (pack.OneTimeGoldAmount > 0) rows.push_back(GoldRow(pack.OneTimeGoldAmount));
    if (isSubscription && pack.TotalGold() > 0) rows.push_back(GoldRow(pack.TotalGold()));
    if (pack.GoldBonus > 0) {
        rows.push_back(GoldRow(pack.GoldBonus));
        rows.back().displayText += " · " + Texts::Bonus();
    }
    std::ranges::move(ParseItems(pack.Items, isSubscription ? pack.DaysSubscription : 1), std::back_inserter(rows));
    std::ranges::move(ParseGift(pack.GiftType), std::back_inserter(rows));
    return rows;
}

Rows MonthlyDynamic(const IAPStoreProduct &pack) {
    Rows rows = ParseBonuses(pack.Bonuses);
    rows.insert(rows.begin(), GrowingGoldRow(pack.GoldAmount, pack.GoldIncrease, pack.GoldCap, pack.Streak));
    std::erase_if(rows, [](const StoreProductDisplay &row) { return !row.HasDynamicValue(); });
    return rows;
}

} // namespace IAPStoreProductFormatter
