// Advertises one of the running events, and counts what can be collected in all of them.
#pragma once
#include "ui/overlay/SideButtons.h"

class UIComponentEventsButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentRedDot, _notification)

  public:
    void CheckEvents();

  protected:
    void Awake() override;
    void OnEnable() override;
};
