// Replaces a phone's sign-in services in development builds: the player signs in as one of two people. One of them
// already has an account in the practice world.
#pragma once
#include "platform/Component.h"
#include "platform/Lazy.h"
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
    Lazy<SignInSheet> sheet_{this, "Client/App/SignInSheet.qml"};
    void Ask(SignInService &service, const QString &title, SignInService::Answer answer);
};
