// Advertises one of the running events.
#pragma once
#include "ui/overlay/SideButtons.h"

class UIComponentEventsButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT

  public:
    void CheckEvents();

  protected:
    void Awake() override;
    void OnEnable() override;
};
