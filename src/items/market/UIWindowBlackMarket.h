// The black market's four offers. They change every midnight, UTC, or at once for gold.
#pragma once
#include "items/BaseItem.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"
#include <map>

// One offer. Drawn by BlackMarketItem.qml.
class UIBlackMarketItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _itemName)
    SCENE_REF(Label, _oldCostLabel)
    SCENE_REF(QQuickItem, _exclusiveLabel)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Label, _buyButtonLabel)
    SCENE_REF(Image, _currencyIcon)

  public:
    void Set(const Item &item);
};

class UIWindowBlackMarket : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _scroller)
    SCENE_REF(Countdown, _timerLabel)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _refreshItemsButton)
    SCENE_REF(Label, _refreshCost)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();
    void AskForNewOnes();
    void SetRefreshCost();
    void CountToMidnight();

    std::map<BlackMarketDetail::BlackMarketPosition, Item> offers_;
};
