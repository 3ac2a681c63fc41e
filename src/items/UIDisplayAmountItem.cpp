#include "items/UIDisplayAmountItem.h"
#include "commanders/Commander.h"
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

// The portrait of the commander whose talent is made of these parts.
static QString PortraitFor(const Item &item) {
    if (item.itemData->ItemCategory != ItemCategory::CommanderTalentPart) return {};
    for (const Commander &commander : Game::CommandersHandler.commanders)
        for (const CommanderTalent &talent : commander.staticData.Talents)
            if (talent.TalentPartGameItemID == static_cast<std::uint32_t>(item.IntegerId()))
                return commander.SmallImagePath();
    return {};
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
    setPortrait(PortraitFor(item));
    setKind(KindOf(item.itemData->Rarity));
    if (gold > 0)
        SetTooltip(Utils::FormatGold(gold), {});
    else if (item.GetContents().empty())
        SetTooltip(item.GetTitle(), item.GetTooltipDescription());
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
    SetButtonActions([=, this] {
        QStringList lines{description, lockReason_};
        lines.removeAll(QString());
        UITooltip::Show(*this, title, lines.join('\n'));
    });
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
