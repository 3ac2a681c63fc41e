// Visible while there is gold from friends to be collected. Shows the time until the last of it expires.
#pragma once
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"

class UICollectGoldButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, timer)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateCollectGoldTimer();
};
