#include "items/bag/UIModalItemInformation.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Item Information", "Client/Items/UIModalItemInformation.qml");

static QString NameOf(ItemRarity rarity) {
    switch (rarity) {
    case ItemRarity::Rare:
        return ScriptLocalization::ItemRarityTextRare();
    case ItemRarity::Epic:
        return ScriptLocalization::ItemRarityTextEpic();
    case ItemRarity::Legendary:
        return ScriptLocalization::ItemRarityTextLegendary();
    default:
        return ScriptLocalization::ItemRarityTextCommon();
    }
}

void UIModalItemInformation::ShowItemInfo(const Item &item, InventoryBottomMenuData::WindowType type) {
    _itemTitle->setText(item.GetTitle());
    _rarityLabel->setText(NameOf(item.itemData->Rarity));
    _itemsSelector->Setup({.Item = item, .Type = type});
}

#include "moc_UIModalItemInformation.cpp"
