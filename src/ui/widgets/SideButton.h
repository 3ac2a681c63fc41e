// Base of the buttons at the overlay's edge, which are visible only when they have something to offer. Each subsystem
// has its own; EdgeButton.qml draws them.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"

class SideButton : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Button, _button)

  protected:
    // Sets what a tap opens, and the metric that it logs (none if null).
    void OnClick(const char *metric, std::function<void()> open);
    void ShowButton(bool shown);
    void componentComplete() override;

  private:
    bool isShown_ = true;
};
