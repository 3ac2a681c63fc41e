#include "account/UIAccountOverlay.h"
#include "core/GameManager.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/Device.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/OverlayActions.h"

static void LogSignIn(const char *what) { RequestManager::LogMetric("signIn", {{what, "select"}}); }

void UIAccountOverlay::OnEnable() {
    GameManager::UnBlockUI("Account Overlay");
    Overlay::IsSeen.Set(false);
    WhileActive(BackKey::Intercept([] { // the game behind it waits for an account
        Device::MoveToBackground();
        return true;
    }));
}

void UIAccountOverlay::OnDisable() { Overlay::IsSeen.Set(true); }

void UIAccountSignIn::Awake() {
    connect(_loginButton, &Button::clicked, this, &UIAccountSignIn::LogIn);
    connect(_newAccountButton, &Button::clicked, this, &UIAccountSignIn::StartNewAccount);
    for (InputField *input : {email, password})
        connect(input, &InputField::textChanged, this, [this] { _loginButton->setEnabled(InputsComplete()); });
}

void UIAccountSignIn::OnEnable() {
    _errorLabel->setText({});
    EnableLoginButton();
}

void UIAccountSignIn::OnDisable() {
    email->setText({});
    password->setText({});
}

bool UIAccountSignIn::InputsComplete() const {
    return Utils::IsEmailValid(email->text()) && !password->text().isEmpty();
}

void UIAccountSignIn::EnableLoginButton() {
    _loginButton->setLoading(false);
    _loginButton->setEnabled(InputsComplete());
}

void UIAccountSignIn::ShowError(const QString &text, std::function<void()> onError) {
    _loginButton->setLoading(false);
    _errorLabel->setText(text);
    if (onError) onError();
}

void UIAccountSignIn::LogIn() {
    _errorLabel->setText({});
    _loginButton->setLoading(true);
    LogSignIn("loginButton");
    LoginParams login;
    login.SetForEmailSignIn(email->text(), password->text());
    GameManager::InitGame(login);
}

void UIAccountSignIn::StartNewAccount() {
    const auto start = [] {
        LogSignIn("newAccountButton");
        LoginParams login;
        login.SetForNewAccount();
        GameManager::InitGame(login);
    };
    NativeDialog::Show({ScriptLocalization::StartNewAccount(), ScriptLocalization::NewGameConfirmation(),
                        ScriptLocalization::Confirm(), start, ScriptLocalization::Cancel()});
}

#include "moc_UIAccountOverlay.cpp"
