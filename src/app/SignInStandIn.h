// Stands for the sign-in services of a phone in development builds: it asks which of two people the player is. One of
// them plays the practice world already.
#pragma once
#include "platform/Component.h"
#include "platform/Later.h"
#include "platform/SignInService.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class SignInSheet : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _service)
    SCENE_REF(Button, _firstPerson)
    SCENE_REF(Button, _secondPerson)
    SCENE_REF(Button, _cancelButton)
};

class SignInStandIn : public Component {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;

  private:
    Later<SignInSheet> _sheet{this, "Client/App/SignInSheet.qml"};
    void Ask(SignInService &service, const QString &title, SignInService::Answer answer);
};
