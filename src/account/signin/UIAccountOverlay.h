// Covers the game while the player signs in, resets a password, or secures the current account with an e-mail address.
// Also works before the game has loaded.
#pragma once
#include "account/AccountsFile.h"
#include "core/Singleton.h"
#include "net/RequestManager.h"
#include "net/Response.h"
#include "platform/Lazy.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// Base of the views, with a line for results and errors.
class AccountView : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Label, _message)

  public:
    void ShowError(const QString &text);
    void ShowInfo(const QString &text);

  protected:
    void OnEnable() override { ClearMessage(); }
    void ClearMessage() { ShowMessage({}, Label::Ink); } // also when the player changes what it is about

  private:
    void ShowMessage(const QString &text, Label::Tone tone);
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
    QString InputError() const; // error message; empty if the input is valid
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

    static inline const Lazy<UIAccountOverlay> *inScene = nullptr; // set once, by StartSceneManager

    // isOwnWish: the player opened it from a running game, and may go back there.
    static void Open(View view, bool isOwnWish = false);
    void OpenView(View view);
    void CloseView();
    void SetBusy(bool isBusy); // shows that a login or a command is running; the player can't leave meanwhile
    bool IsBusy() const { return _loadingOverlay->isVisible(); }
    void AskForAccount(RequestManager::ResponseCode reason); // after the servers have refused a login
    void OnGameLoaded();
    // Restores the connection before a request, because nothing else does so while the overlay is open.
    Routine<> IConnect();
    Routine<> ILogIn();                                 // again, with the same account
    Routine<Response> ISend(Routine<Response> command); // is busy until the reply, which a view would miss if closed

  protected:
    void componentComplete() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    bool CanGoBack() const { return view_ != first_ || hasCity_; }
    void GoBack();

    View view_ = View::SignIn, first_ = View::SignIn; // first_ is the one that the overlay was opened with
    bool hasCity_ = false;
};
