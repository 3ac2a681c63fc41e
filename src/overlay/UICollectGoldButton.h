// Visible while the player can still collect gold from friends. Shows the time until the last of it expires.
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
