// One line of information in a window: a name and a value, perhaps with a tick or a cross in place of the value, or a
// button for more details. Drawn by ModalInfoRow.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIComponentModalInfo : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _amount)
    SCENE_REF(Image, _icon)
    SCENE_REF(Button, _button)

  public:
    void SetName(const QString &name) { _name->setText(name); }
    void Set(const QString &amount, Label::Tone tone = Label::Ink);
    void Set(bool status, bool isNeeded = true); // a tick or a cross; red if it is needed and missing
    void SetAction(std::function<void()> action); // none hides the button
};
