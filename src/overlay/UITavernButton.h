// Opens the tavern. Counts down to the next free chest, and wiggles while one is available.
#pragma once
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"
#include "ui/widgets/UIComponentRedDot.h"

class UITavernButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _timer)
    SCENE_REF(UIComponentRedDot, _freeIndicator)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateTimer();
    Routine<> IAnimate();
    routine::Owner animation_;
};
