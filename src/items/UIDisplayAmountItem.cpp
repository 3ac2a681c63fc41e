#include "items/UIDisplayAmountItem.h"
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "items/ItemDoors.h"
#include "items/ItemTime.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/QtInternals.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/UITooltip.h"

Button::Kind UIDisplayAmountItem::KindOf(ItemRarity rarity) {
    switch (rarity) {
    case ItemRarity::Rare:
        return Blue;
    case ItemRarity::Epic:
        return Purple;
    case ItemRarity::Legendary:
        return Gold;
    default:
        return Plain;
    }
}

void UIDisplayAmountItem::Clear() {
    markAsSeenTimer_.Cancel();
    lockReason_.clear();
    setText({});
    setCaption({});
    setLasting({});
    setPortrait({});
    for (const auto set : {&UIDisplayAmountItem::setChosen, &UIDisplayAmountItem::setIsNew,
                           &UIDisplayAmountItem::setLocked, &UIDisplayAmountItem::setClaimed})
        (this->*set)(false);
    SetButtonActions({});
}

void UIDisplayAmountItem::SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind) {
    Clear();
    setText(name);
    setAmount(Utils::FormatNumber(quantity));
    setIcon(icon);
    setKind(kind);
}

// What the player has of a collection, towards the next level: "You own: 25 / 40". Empty for other items.
static QString DescribeOwned(const Item &item) {
    using namespace ScriptLocalization;
    int owned = Game::m_Items.GetItemsNoOwned(item.IntegerId()), needed = 0, level = 0;
    if (const auto [commander, talent] = Game::CommandersHandler.FindTalent(item.IntegerId()); talent) {
        const CommanderTalent::Level *next = commander->NextLevelOf(*talent);
        if (!next) return MaxLevelReached();
        needed = next->PartsRequired;
    } else if (item.Is("equipmentPart")) {
        if (const auto *piece = Game::GetEquipmentItemState(item.As<BaseItemEquipmentSupply>()->TypeId)) {
            needed = piece->CopiesForNextLevel();
            if (needed < 1) return MaxLevelReached();
            owned += piece->ItemsOwned; // the others are still in the bag
            level = piece->CurrentLevel;
        }
    } else if (!item.itemData->IsKeptElsewhere() || owned < 1) {
        return {}; // not a look that the player has
    }
    const QString amount = needed > 0 ? Utils::FormatOutOf(owned, needed) : Utils::FormatNumber(owned);
    return OwnItems() + ": " + (level > 0 ? Level() + " " + QString::number(level) + " (" + amount + ")" : amount);
}

void UIDisplayAmountItem::SetData(const Item &item) { SetData(item, item.Amount); }

void UIDisplayAmountItem::SetData(const Item &item, std::int64_t amount) {
    Clear();
    setAmount(amount > 0 ? Utils::FormatNumberKilo(amount) : QString());
    const std::int64_t gold = item.Is("gold") ? amount * std::max(item.Quantity(), 1u) : 0;
    setCaption(gold == amount && gold > 0 ? QString() : item.GetStoreTypeDisplay());
    if (const QString time = FormatItemTime(item.Quantity()); item.As<BaseItemBoost>() && caption() != time)
        setLasting(time);
    setIcon(item.GetIconSpriteName());
    if (const Commander *owner = Game::CommandersHandler.FindTalent(item.IntegerId()).first)
        setPortrait(owner->SmallImagePath());
    setKind(KindOf(item.itemData->Rarity));
    if (gold > 0)
        SetTooltip(Utils::FormatGold(gold), {});
    else if (item.GetContents().empty())
        SetButtonActions([=, this] { Explain(item.GetTitle(), {item.GetTooltipDescription(), DescribeOwned(item)}); });
    else
        SetButtonActions([item] { ItemDoors::OpenPrize(item); });
}

void UIDisplayAmountItem::SetData(const ItemModel &item) {
    const auto amount = static_cast<std::int64_t>(item.Amount * std::max<std::uint64_t>(item.Quantity, 1));
    if (const auto known = Game::m_Items.GetItem(item.Id.toInt())) {
        SetData(*known, amount);
        if (item.Quantity == 0) return;
        setCaption({}); // this gold has its own size, whatever that of the item is
        return SetTooltip(Utils::FormatGold(amount), {});
    }
    SetItem({}, amount, "question"); // only newer versions know it
    if (!amount) setAmount({});
    SetTooltip(ScriptLocalization::NewItem(), ScriptLocalization::UpdateAvailableTitle());
}

void UIDisplayAmountItem::SetTooltip(const QString &title, const QString &description) {
    SetButtonActions([=, this] { Explain(title, {description}); });
}

void UIDisplayAmountItem::Explain(const QString &title, QStringList paragraphs) {
    paragraphs += lockReason_;
    paragraphs.removeAll(QString());
    UITooltip::Show(*this, title, paragraphs.join("\n\n"));
}

void UIDisplayAmountItem::Lock(const QString &reason) {
    setLocked(true);
    lockReason_ = reason;
}

// Doesn't use clicked(), as a tile that reacts to it would give way to the finger even without an action.
void UIDisplayAmountItem::Click() {
    if (locked_ && !claimed_) emit lockTapped();
    Button::Click();
}

void UIDisplayAmountItem::MarkIfNew(int itemId) {
    setIsNew(Game::Inventory.RecentItems.Contains(itemId));
    markAsSeenTimer_.Cancel();
    if (!isNew() || !isVisible()) return;
    const auto isSeen = [this] { return !QtInternals::IsCulled(*this) && IsInFront(*this); };
    const bool wasSeen = isSeen(); // otherwise it is out of sight, or its window behind another one
    markAsSeenTimer_ = FrameLoop::After(wasSeen ? 2 : 0.3, [=, this] {
        if (!wasSeen || !isSeen()) return MarkIfNew(itemId);
        Game::Inventory.RecentItems.Remove(itemId);
        setIsNew(false);
        GameManager::UpdateRecentItems();
    });
}

void UIDisplayAmountItem::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && !data.boolValue) markAsSeenTimer_.Cancel();
    Button::itemChange(change, data);
}

#include "moc_UIDisplayAmountItem.cpp"
