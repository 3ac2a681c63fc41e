// Today's reward for logging in, which a video doubles. Drawn by DailyRewards.qml.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Label.h"

class UIDailyRewards : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(UIDisplayAmountItem, _handedOver) // animated when collected
    SCENE_REF(Glory, _glory)                    // around it
    SCENE_REF(Button, _collectButton)
    SCENE_REF(Button, _watchAdButton)

  public:
    void UpdateView();
    Routine<> IHandOver(int times);

  protected:
    void Awake() override;
    void OnEnable() override;
};
