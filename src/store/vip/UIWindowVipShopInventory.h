// The VIP shop: discounted offers, each with a minimum VIP level and a weekly limit. Events can replace the offers.
#pragma once
#include "items/bag/UIInventoryBottomMenu.h"
#include "store/vip/UIVipMyLevelHelper.h"
#include "ui/controls/Frame.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"

// One offer. Drawn by VipShopRow.qml.
class UIVipShopInventoryItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _itemName)
    SCENE_REF(Label, _itemsOwned) // how many are left
    SCENE_REF(Frame, _tag)
    SCENE_REF(Label, _tagText)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Label, _actionButtonText)
    SCENE_REF(Image, _currency)

  public:
    void SetData(const Item &item);
};

class UIWindowVipShopInventory : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Countdown, _timerLabel)
    SCENE_REF(UIInventoryBottomMenu, _bottomMenu)

  public:
    void SetDataAndScroll(int itemId); // scrolls to that offer

  protected:
    void OnEnable() override;

  private:
    void ReloadView();
    void ReloadMenuBottom();
    void CountToRefresh();
    Routine<> IScrollToChild();

    std::vector<Item> _data;
    int _itemToScrollToId = 0;
};
