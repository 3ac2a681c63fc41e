// "Modal - Item Information": one item by itself, with the bar that uses or buys it or leads to where it is good for.
#pragma once
#include "items/bag/UIInventoryBottomMenu.h"
#include "ui/framework/BaseScreen.h"

class UIModalItemInformation : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _itemTitle)
    SCENE_REF(Label, _rarityLabel)
    SCENE_REF(UIInventoryBottomMenu, _itemsSelector)

  public:
    // The type is that of the list from which it was opened.
    void ShowItemInfo(const Item &item, InventoryBottomMenuData::WindowType type);
};
