// The first thing that a new player does: choose the North or the South.
#pragma once
#include "account/side/SideChoice.h"

class UIModalChoosePlayerSideFullscreenIntro : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UISideCards, sides)
    SCENE_REF(Button, outsideButton)

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
};
