// Taps at random on what a player could tap, for hours if need be, to find what breaks.
#pragma once
#include "platform/Component.h"

class AutoClicker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(QQuickItem, LoadingOverlay) // nothing is tapped while it is shown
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
