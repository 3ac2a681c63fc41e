// A labelled switch for lists of options. Drawn by OptionsToggle.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/Toggle.h"

class UIComponentOptionsToggle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Toggle, _toggle)

  public:
    // `changed` is called when the player taps the switch, not for the state set here.
    void Set(const QString &title, bool isOn, std::function<void(bool on)> changed);
    bool IsOn() const { return _toggle->isOn(); }

  protected:
    void Awake() override;

  private:
    std::function<void(bool)> changed_;
};
