// "Subscription Information": everything that a subscription brings, how it grows, and buttons to start and cancel it.
#pragma once
#include "store/StorePack.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// Drawn by SubscriptionInformationRow.qml.
class UIComponentSubscriptionInformationListEntry : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _label)
};

class UISubscriptionInformation : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _perksAndPermanentBuffs)
    SCENE_REF(RowRepeater, _dailyItems)
    SCENE_REF(RowRepeater, _monthlyIncrease)
    SCENE_REF(Label, _subscribeInformationText)
    SCENE_REF(Button, _purchaseButton)
    SCENE_REF(Label, _purchaseButtonPriceLabel)
    SCENE_REF(Button, _collectButton)
    SCENE_REF(Button, _unsubscribeButton)
    SCENE_REF(Button, _resubscribeButton)

  public:
    bool IsUninterrupted() const override { return true; }
    static void Open(const IAPStoreProductAssetBundle &product);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();

    IAPStoreProductAssetBundle _storeProduct;
};
