// Shows the active boosts one after the other, with the time that they have left.
#pragma once
#include "overlay/SideButtons.h"

class UIComponentBoostsButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void DisplayBoosters();

    std::size_t shown_ = 0;
    int seconds_ = 0; // that the one on display has been there
};
