// Advertises one of the running events.
#pragma once
#include "overlay/SideButtons.h"

class UIComponentEventsButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT

  public:
    void CheckEvents();

  protected:
    void Awake() override;
    void OnEnable() override;
};
