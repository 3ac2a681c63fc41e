// "Modal - Item Information": a single item, with the bar to use it, to buy it, or to go where it is useful.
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
