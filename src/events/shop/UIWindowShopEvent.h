// An event shop, which sells items for the tokens of the event until it closes.
#pragma once
#include "events/shop/ShopEvent.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"

class ScrollList;

// One offer. Drawn by ShopEventRow.qml.
class UIShopEventItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _tradeItemListing)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _remainingLabel)
    SCENE_REF(UIDisplayAmountItem, _token1Listing)
    SCENE_REF(UIDisplayAmountItem, _token2Listing)
    SCENE_REF(Button, _tradeButton)
    SCENE_REF(Button, _useXButton) // buys as many as the player can afford

  public:
    void SetData(const ShopItemDetails &offer, int commonTokens, int rareTokens);
};

class UIWindowShopEvent : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowTitle)
    SCENE_REF(Label, _windowDescription)
    SCENE_REF(Image, _headerBackground)
    SCENE_REF(Countdown, _collectingTimeLeft) // for earning tokens, which ends before the trade
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Button, _howItWorksButton)

  public:
    static void Open(int shopId);
    void SetShopEvent(int id); // without a call, the window shows the first open shop

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    ShopEvent *Shop() const;
    void Set();
    void DisplayTimer(const ShopEvent &shop);
    void SetData(); // updates the offers
    void Trade(const ShopItemDetails &offer, int amount, Button &button);

    int id_ = 0;
    std::vector<ShopItemDetails> _data;
};
