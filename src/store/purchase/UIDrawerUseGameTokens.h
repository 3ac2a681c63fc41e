// "Game Tokens": whether a token that the player owns is to pay for a pack, or money.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

struct IAPStoreProduct;

class UIDrawerUseGameTokens : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _useNowButton)
    SCENE_REF(Button, _useLaterButton)

  public:
    bool IsUninterrupted() const override { return true; }
    // The action buys the pack for money.
    static void ShowDrawer(const IAPStoreProduct &storeProduct, std::function<void()> buyAction);

  private:
    void Set(const IAPStoreProduct &storeProduct, std::function<void()> buyAction);
};
