// The first screen for a new player: the choice between the North and the South.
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

  private:
    Routine<> IFadeOut();
};
