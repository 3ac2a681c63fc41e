#include "items/bag/UIModalItemInformation.h"
#include "core/utils/Enums.h"
#include "items/ItemDoors.h"
#include "localization/Localization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Item Information", "Client/Items/UIModalItemInformation.qml",
                               ScreenAsset::WithSubject);

void ItemDoors::OpenPrize(Item item) {
    item.Amount = 0; // the prize, not what the player owns
    ScreenManager::Instance()->OpenScreen<UIModalItemInformation>(
        "Modal - Item Information", [item](UIModalItemInformation &modal) {
            modal.ShowItemInfo(item, InventoryBottomMenuData::WindowType::Prizes);
        });
}

void UIModalItemInformation::ShowItemInfo(const Item &item, InventoryBottomMenuData::WindowType type) {
    _itemTitle->setText(item.GetTitle());
    using enum ItemRarity;
    const ItemRarity given = item.itemData->Rarity, rarity = given >= Rare && given <= Legendary ? given : Common;
    _rarityLabel->setText(Localization::Text("ItemRarityText" + Extensions::NameOf(rarity)));
    _itemsSelector->Setup({.Item = item, .Type = type});
}

#include "moc_UIModalItemInformation.cpp"
