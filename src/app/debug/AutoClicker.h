// Taps random buttons, for hours if need be, to find bugs.
#pragma once
#include "platform/Component.h"

class AutoClicker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(QQuickItem, LoadingOverlay) // no taps while it is visible
    Q_PROPERTY(double TimeInterval MEMBER TimeInterval)

  public:
    double TimeInterval = 1; // seconds
    QPointer<QQuickItem> LastObjectClicked;

    void Search();

  protected:
    void OnEnable() override;
    void OnDisable() override { timer_.Stop(); }

  private:
    FrameLoop::Ticker timer_;
};
