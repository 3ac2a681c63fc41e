// Covers the game while the player chooses an account: sign-in, a new password, or an address that secures the city
// that is being played. It works before there is a game, too.
#pragma once
#include "account/AccountsFile.h"
#include "core/Singleton.h"
#include "net/RequestManager.h"
#include "net/Response.h"
#include "platform/Later.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// What its views share: one line that tells how it went.
class AccountView : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Label, _message)

  public:
    void ShowError(const QString &text);
    void ShowInfo(const QString &text);

  protected:
    void OnEnable() override { Tell({}, Label::Ink); }

  private:
    void Tell(const QString &text, Label::Tone tone);
};

class UIAccountSignIn : public AccountView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, email)
    SCENE_REF(InputField, password)
    SCENE_REF(Label, termsLabel)
    SCENE_REF(RowRepeater, _knownAccounts)
    SCENE_REF(Button, _loginButton)
    SCENE_REF(Button, _forgotPasswordButton)
    SCENE_REF(Button, _facebookButton)
    SCENE_REF(Button, _googlePlayButton)
    SCENE_REF(Button, _appleButton)
    SCENE_REF(Button, _newAccountButton)

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    bool InputsComplete() const;
    void LogIn();
    void StartNewAccount();
    void ShowKnownAccounts();
    template<auto signIn, auto failure> void SubmitTo(Button *button, const char *metric);
};

class UIResetPassword : public AccountView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, account)
    SCENE_REF(Button, actionButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void GoResetAccountPassword();
};

class UINewAccount : public AccountView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, email)
    SCENE_REF(InputField, password)
    SCENE_REF(InputField, passwordRetype)
    SCENE_REF(Label, termsToggleLabel)
    SCENE_REF(Button, _submitButton)

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    QString WhatIsWrong() const; // nothing when all can be sent
    void Submit();
    void AfterSubmit(const Response &response);
};

// An account that was used on this device.
class UIComponentAccountSelector : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _username)
    SCENE_REF(Label, _email)
    SCENE_REF(Label, _details)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Button, _button)

  public:
    void SetAccount(const AccountsFile::UserCredentials &account);
};

class UIAccountOverlay : public Component, public Singleton<UIAccountOverlay> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIAccountSignIn, signIn)
    SCENE_REF(UIResetPassword, forgotPassword)
    SCENE_REF(UINewAccount, secureAccount)
    SCENE_REF(Label, _title)
    SCENE_REF(Button, _backButton)
    SCENE_REF(QQuickItem, _loadingOverlay)

  public:
    enum class View { SignIn, ForgotPassword, SecureAccount };

    static inline const Later<UIAccountOverlay> *inScene = nullptr; // the first one, which stays

    // Players who come by their own wish, out of a city that they can play, may go back to it.
    static void Open(View view, bool isOwnWish = false);
    void OpenView(View view);
    void CloseView();
    void SetBusy(bool isBusy); // a login is under way
    bool IsBusy() const { return _loadingOverlay->isVisible(); }
    void AskForAccount(RequestManager::ResponseCode reason); // for which the servers let nobody in
    void OnGameLoaded();
    // Nothing else makes the connection anew while the player is here. For whoever has something to send.
    Routine<> IConnect();

  protected:
    void componentComplete() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    bool CanGoBack() const { return view_ != first_ || hasCity_; }
    void GoBack();

    View view_ = View::SignIn, first_ = View::SignIn; // the one that it was opened with
    bool hasCity_ = false;
};
