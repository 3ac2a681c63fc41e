// The player's alliance gifts, closed ones first, and the progress towards the next gift level.
#pragma once
#include "alliances/gifts/AllianceGift.h"
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

// Drawn by GiftRow.qml.
class UIComponentAllianceGift : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _buyer)
    SCENE_REF(Countdown, _status)
    SCENE_REF(QQuickItem, _unavailableOverlay)
    SCENE_REF(Button, _actionButton)

  public:
    void Set(const AllianceGift &gift);

  private:
    void ShowPicture(const AllianceGift &gift);
};

class UIModalAllianceGifts : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _giftLevelText)
    SCENE_REF(ProgressBar, _giftLevelSlider)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Label, _noGiftsText)
    SCENE_REF(Button, _clearAllButton)
    SCENE_REF(Button, _collectAllButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();
    void SetSlider();

    std::vector<AllianceGift> _data;
    std::uint32_t level_ = 0; // the last one that was shown
};
