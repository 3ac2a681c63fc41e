// Shows the message boxes of NativeDialog one after the other, as a phone's system would.
#pragma once
#include "platform/Component.h"
#include "platform/Device.h"
#include "platform/Lazy.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include <deque>

class NativeDialogBox : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _text)
    SCENE_REF(Button, _button)
    SCENE_REF(Button, _cancelButton)
};

class NativeDialogView : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    Lazy<NativeDialogBox> _box{this, "Client/App/NativeDialogBox.qml"};

  protected:
    void Awake() override;

  private:
    void ShowNext();
    void Close(bool isConfirmed);
    std::deque<NativeDialog::Message> waiting_;
    Subscription backKey_;
};
