// "Game Tokens": asks whether to pay for a pack with a token that the player owns, or with money.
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
    // `buyAction` buys the pack for money.
    static void ShowDrawer(const IAPStoreProduct &storeProduct, std::function<void()> buyAction);

  private:
    void Set(const IAPStoreProduct &storeProduct, std::function<void()> buyAction);
};
