// The growth funds: bought once, they give gold for each level that the castle reaches, or each monster level that the
// player defeats.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// The gold for one level. Drawn by GrowthFundRow.qml.
class UIComponentPermanentEventRewardRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _image)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(QQuickItem, _checkmark)
    SCENE_REF(QQuickItem, _lock) // the level is not reached yet
};

class UIPermanentEventStoreSection : public UIStorePackSection {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Label, _priceLabel)
    SCENE_REF(ScrollList, _scroller)

  public:
    void SetSection(const RegisteredSection &section) override;

  protected:
    void OnEnable() override;
    void RefreshPacks() override;

  private:
    void ScrollToFirstUnclaimedReward();

    std::size_t fund_ = 0;
};
