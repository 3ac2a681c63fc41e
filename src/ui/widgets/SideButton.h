// A button at the overlay's edge that is there only when it has something to offer. The subsystems make theirs of it;
// EdgeButton.qml draws it.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"

class SideButton : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Button, _button)

  protected:
    // Opens a screen and measures the tap.
    void OnClick(const char *metric, std::function<void()> open);
    void ShowButton(bool shown);
    void componentComplete() override;

  private:
    bool isShown_ = true;
};
