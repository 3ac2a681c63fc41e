// Advertises one of the running events. While the player can join a battle of alliances, now or within the hour, it
// calls and leads there.
#pragma once
#include "overlay/SideButtons.h"

class UIComponentEventsButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)

  public:
    void CheckEvents();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTimeLeft();
};
