// Shows the active boosts one after the other, with their remaining time.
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
    int seconds_ = 0; // for which the current one has been shown
};
