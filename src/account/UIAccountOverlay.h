// Covers the game while the player has to choose an account: sign-in by e-mail, or a new account.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"

class UIAccountSignIn : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, email)
    SCENE_REF(InputField, password)
    SCENE_REF(Button, _loginButton)
    SCENE_REF(Button, _newAccountButton)
    SCENE_REF(Label, _errorLabel)

  public:
    void ShowError(const QString &text, std::function<void()> onError);
    void EnableLoginButton();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    bool InputsComplete() const;
    void LogIn();
    void StartNewAccount();
};

class UIAccountOverlay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIAccountSignIn, signIn)

  protected:
    void OnEnable() override;
    void OnDisable() override;
};
