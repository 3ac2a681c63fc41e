// A pack on sale: its contents, value, price and remaining time. Drawn by StorePackCard.qml.
#pragma once
#include "platform/Component.h"
#include "store/StorePack.h"
#include "ui/controls/Button.h"
#include "ui/controls/Frame.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UIComponentStorePack : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _packImage)
    SCENE_REF_OPTIONAL(Frame, _headerBackground) // in the colour of the pack's rarity
    SCENE_REF_OPTIONAL(Image, _themeDecoration)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Label, _extraText) // the value
    SCENE_REF(Label, _playerExclusiveText)
    SCENE_REF(Label, _redRibbon)
    SCENE_REF(Label, _roundBubble)
    SCENE_REF(RowRepeater, _productOffering)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Label, _remainingPacks)
    SCENE_REF(Button, _buyButton)
    // Shows a large picture and the names of the contents.
    Q_PROPERTY(bool isLarge MEMBER _isLarge NOTIFY isLargeChanged)

  public:
    void SetProduct(const IAPStoreProductAssetBundle &product);
    void SetLarge(bool isLarge);

  signals:
    void isLargeChanged();

  private:
    void ShowTimeLeft();

    IAPStoreProductAssetBundle _currentProduct;
    bool _isLarge = false;
};
