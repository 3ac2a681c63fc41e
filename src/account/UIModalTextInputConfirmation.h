// Asks players to type their own name to confirm something that cannot be undone.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/framework/BaseScreen.h"

class UIModalTextInputConfirmation : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _okButton)
    SCENE_REF(Button, _cancelButton)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(InputField, _inputField)

  public:
    using Action = std::function<void()>;
    // Sets up the screen "Modal - Input Confirmation" once it is shown. By default, Cancel only closes it.
    void Set(Action okAction, const QString &title, const QString &description, Action cancelAction = {});

  protected:
    void Awake() override;
    void OnShow() override;

  private:
    bool IsNameCorrect() const;
    Action okAction_, cancelAction_;
};
