// A player's description of themselves. Players can edit their own. Drawn by ProfileDescription.qml.
#pragma once
#include "messaging/MessageDrafts.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"

class UIPlayerProfileDescription : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _idle)
    SCENE_REF(QQuickItem, _edit)
    SCENE_REF(Label, _description)
    SCENE_REF(InputField, _inputField)
    SCENE_REF(Button, _editButton)
    SCENE_REF(Button, _saveButton)

  public:
    enum class InputFieldState { Idle, Edit };
    void Set(const QString &description, bool isOwn);

  protected:
    void Awake() override;

  private:
    void SetInputFieldState(InputFieldState state);
    void SaveDescription();

    QString words_;
    EditedText typed_{"profile"};
    bool isOwn_ = false;
};
