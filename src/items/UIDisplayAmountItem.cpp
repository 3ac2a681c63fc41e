#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"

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

void UIDisplayAmountItem::SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind) {
    setText(name);
    setAmount(Utils::FormatNumber(quantity));
    setIcon(icon);
    setKind(kind);
}

#include "moc_UIDisplayAmountItem.cpp"
