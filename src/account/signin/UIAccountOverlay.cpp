#include "account/signin/UIAccountOverlay.h"
#include "account/AccountDoors.h"
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/AttributionManager.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "account/signin/LinkedAccounts.h"
#include "account/signin/UIModalConnect.h"
#include "core/GameManager.h"
#include "core/device/HapticsManager.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/ProtocolClient.h"
#include "platform/Device.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"

using RequestManager::ResponseCode;
namespace Texts = ScriptLocalization;

static void LogSignIn(const char *what, const char *how = "select") {
    RequestManager::LogMetric("signIn", {{what, how}});
}

// ---- What the views share

void AccountView::ShowMessage(const QString &text, Label::Tone tone) {
    _message->setText(text);
    _message->setTone(tone);
}

void AccountView::ShowError(const QString &text) {
    ShowMessage(text, Label::Missing);
    HapticsManager::ErrorHaptics();
}

void AccountView::ShowInfo(const QString &text) {
    ShowMessage(text, Label::Ready);
    HapticsManager::SuccessHaptics();
}

// ---- Sign-in

void UIAccountSignIn::Awake() {
    _loginButton->SetButtonActions([this] { LogIn(); },
                                   [this] {
                                       ShowError(Utils::IsEmailValid(email->text()) ? Texts::FieldsEmpty()
                                                                                    : Texts::EmailAddressNotValid());
                                   });
    _newAccountButton->SetButtonActions([this] { StartNewAccount(); });
    _forgotPasswordButton->SetButtonActions(
        [] { UIAccountOverlay::Instance()->OpenView(UIAccountOverlay::View::ForgotPassword); });
    SubmitTo<GameManager::LogInWithFacebook, Texts::FacebookFailToConnectfulInfo1>(_facebookButton, "facebookButton");
    SubmitTo<GooglePlayGamesManager::LogIn, Texts::GooglePlayFailToConnectfulInfo1>(_googlePlayButton,
                                                                                    "googlePlayButton");
    SubmitTo<GameManager::LogInWithApple, Texts::AppleLinkFailed>(_appleButton, "appleButton");
    for (const auto &[input, metric] : {std::pair(email, "emailInput"), std::pair(password, "passwordInput")}) {
        connect(input, &InputField::textChanged, this, [this] {
            ClearMessage();
            _loginButton->setDimmed(!InputsComplete());
        });
        connect(input, &QQuickItem::activeFocusChanged, this, [name = metric](bool hasFocus) {
            if (hasFocus) LogSignIn(name);
        });
    }
}

void UIAccountSignIn::OnEnable() {
    AccountView::OnEnable();
    termsLabel->setText(UIModalConnect::TermsText());
    _loginButton->setDimmed(!InputsComplete());
    _facebookButton->setVisible(SignIn::Facebook.isAvailable);
    _googlePlayButton->setVisible(SignIn::GooglePlay.isAvailable);
    _appleButton->setVisible(SignIn::Apple.isAvailable);
    ShowKnownAccounts();
}

void UIAccountSignIn::OnDisable() {
    email->setText({});
    password->setText({});
}

bool UIAccountSignIn::InputsComplete() const {
    return Utils::IsEmailValid(email->text()) && !password->text().isEmpty();
}

void UIAccountSignIn::ShowKnownAccounts() {
    std::vector<AccountsFile::UserCredentials> accounts;
    CrashLog::Guarded([&] { accounts = AccountsFile::LoadAccounts(); });
    std::ranges::reverse(accounts); // the most recent first
    const auto count = static_cast<int>(accounts.size());
    _knownAccounts->Fill<UIComponentAccountSelector>(
        count, [this, accounts = std::move(accounts)](UIComponentAccountSelector &row, int i) {
            const AccountsFile::UserCredentials &account = accounts[static_cast<std::size_t>(i)];
            row.SetAccount(account);
            row._button->SetButtonActions([this, address = account.email] {
                email->setText(address);
                password->forceActiveFocus();
            });
        });
}

void UIAccountSignIn::LogIn() {
    LogSignIn("loginButton");
    HapticsManager::SelectionHaptics();
    UIAccountOverlay::Instance()->SetBusy(true);
    AccountManager::SignInAccount(email->text(), password->text());
}

// Signs in by the service. Success starts a login, so the overlay stays busy.
template<auto signIn, auto failure> void UIAccountSignIn::SubmitTo(Button *button, const char *metric) {
    button->SetButtonActions([this, metric] {
        LogSignIn(metric);
        password->setText({}); // so that a failure isn't blamed on the password
        StartRoutine([](UIAccountSignIn &view) -> Routine<> {
            UIAccountOverlay::Instance()->SetBusy(true);
            const SignInService::Outcome outcome = co_await signIn();
            if (outcome != SignInService::Outcome::SignedIn) UIAccountOverlay::Instance()->SetBusy(false);
            if (outcome == SignInService::Outcome::Failed) view.ShowError(failure());
        }(*this));
    });
}

void UIAccountSignIn::StartNewAccount() {
    HapticsManager::LightHaptics();
    const auto start = [] {
        LogSignIn("newAccountButton");
        UIAccountOverlay::Instance()->SetBusy(true);
        AccountManager::StartNewAccount();
    };
    NativeDialog::Show(
        {Texts::StartNewAccount(), Texts::NewGameConfirmation(), Texts::Confirm(), start, Texts::Cancel()});
}

void UIComponentAccountSelector::SetAccount(const AccountsFile::UserCredentials &account) {
    const QString &acronym = account.allianceAcronym;
    _username->setText(WithAcronym(acronym, account.username));
    _email->setText(account.email);
    _details->setText(
        Texts::LastLogin().replace("{DATE}", Utils::FormatTimeDayMonthYearToLocalFromDateTime(account.lastLogin)));
    _avatar->setSprite(User::AvatarSprite(PlayerSide::North, static_cast<int>(account.avatarID)));
}

// ---- A new password

void UIResetPassword::Awake() {
    connect(account, &InputField::textChanged, this, [this] {
        ClearMessage();
        actionButton->setDimmed(!Utils::IsEmailValid(account->text()));
    });
    actionButton->SetButtonActions([this] { GoResetAccountPassword(); },
                                   [this] {
                                       if (Utils::IsEmailValid(account->text()))
                                           ShowInfo(Texts::ForgotPasswordSuccesful()); // it has just been sent there
                                       else
                                           ShowError(Texts::EmailRegistrationError());
                                   });
}

void UIResetPassword::OnEnable() {
    AccountView::OnEnable();
    account->setText({});
    actionButton->setDimmed(true);
}

void UIResetPassword::GoResetAccountPassword() {
    StartRoutine([](UIResetPassword &view) -> Routine<> {
        Response response;
        {
            const Waiting waiting(view.actionButton);
            co_await UIAccountOverlay::Instance()->IConnect();
            response = co_await UIAccountOverlay::Instance()->ISend(
                RequestManager::ForgotAccountPassword(view.account->text()));
        }
        if (response.IsOk()) {
            view.ShowInfo(Texts::ForgotPasswordSuccesful());
            view.actionButton->setDimmed(true); // until the address changes
        } else {
            view.ShowError(response.Code() == 0 ? Texts::PleaseTryAgainLater() : Texts::ForgotPasswordFailed());
        }
    }(*this));
}

// ---- Securing the current account by an e-mail address

void UINewAccount::Awake() {
    for (InputField *input : {email, password, passwordRetype})
        connect(input, &InputField::textChanged, this, [this] { ClearMessage(); });
    _submitButton->SetButtonActions([this] { Submit(); });
}

void UINewAccount::OnEnable() {
    AccountView::OnEnable();
    termsToggleLabel->setText(UIModalConnect::TermsText());
}

void UINewAccount::OnDisable() {
    for (InputField *input : {email, password, passwordRetype}) input->setText({});
}

QString UINewAccount::InputError() const {
    constexpr int shortest = 6;
    if (!Utils::IsEmailValid(email->text())) return Texts::EmailAddressNotValid();
    if (password->text() != passwordRetype->text()) return Texts::PasswordsDontMatch();
    if (password->text().isEmpty()) return Texts::FieldsEmpty();
    if (password->text().size() < shortest) return Texts::PasswordTooShort();
    return {};
}

void UINewAccount::Submit() {
    if (const QString wrong = InputError(); !wrong.isEmpty()) return ShowError(wrong);
    StartRoutine([](UINewAccount &view) -> Routine<> {
        const Waiting waiting(view._submitButton);
        UIAccountOverlay &overlay = *UIAccountOverlay::Instance();
        co_await overlay.IConnect();
        const Response response =
            co_await overlay.ISend(AccountManager::CreateNewAccount(view.email->text(), view.password->text()));
        if (response.Code() == 0) co_await overlay.ILogIn(); // tells whether the account has the address now
        view.AfterSubmit(response);
    }(*this));
}

void UINewAccount::AfterSubmit(const Response &response) {
    if (response.IsOk() || AccountManager::AccountEmail == email->text()) {
        ClearMessage(); // the last attempt may have failed
        const auto continueGame = [] {
            UIWindow::ShowClean();
            UIAccountOverlay::Instance()->CloseView();
        };
        const QString &address = AccountManager::AccountEmail;
        NativeDialog::Show({Texts::ValidateEmailPopUpTitle(),
                            Texts::ValidateEmailPopUpText().replace("{EMAIL_ADDRESS}", address), Texts::Continue(),
                            continueGame});
        return;
    }
    const QString reason = response.Message() ? QString::fromStdString(ToText(*response.Message())) : QString();
    const bool isTaken = reason.contains("ER_DUP_ENTRY") || reason.contains("Duplicate entry");
    ShowError(isTaken ? Texts::EmailAlreadyExists() : Texts::PleaseTryAgainLater());
}

// ---- The overlay

void UIAccountOverlay::componentComplete() {
    Component::componentComplete();
    BecomeInstance(); // needed while still hidden
}

void UIAccountOverlay::Awake() {
    _backButton->SetButtonActions([this] { GoBack(); });
}

void UIAccountOverlay::OnEnable() {
    GameManager::UnBlockUI("Account Overlay");
    Overlay::IsSeen.Set(false);
    WhileActive(BackKey::Intercept([this] {
        if (!CanGoBack())
            BackKey::LeaveGame(); // the game can't go on without an account
        else if (!IsBusy())
            GoBack();
        return true;
    }));
}

void UIAccountOverlay::OnDisable() {
    Overlay::IsSeen.Set(true);
    SetBusy(false);
}

void UIAccountOverlay::Open(View view, bool isOwnWish) {
    UIAccountOverlay &overlay = **inScene;
    overlay.hasCity_ = isOwnWish;
    overlay.first_ = view;
    overlay.SetBusy(false);
    overlay.OpenView(view);
}

void AccountDoors::SecureAccount() { UIAccountOverlay::Open(UIAccountOverlay::View::SecureAccount, true); }

void UIAccountOverlay::OpenView(View view) {
    const struct {
        View view;
        AccountView *component;
        const char *name;
        QString title;
    } views[] = {{View::SignIn, signIn, "SignIn", Texts::ScreenSignInTitle()},
                 {View::ForgotPassword, forgotPassword, "ForgotPassword", Texts::ForgotPassword()},
                 {View::SecureAccount, secureAccount, "SecureAccount", Texts::SecureAccountTitle()}};
    view_ = view;
    for (const auto &known : views) {
        known.component->setVisible(known.view == view);
        if (known.view != view) continue;
        _title->setText(known.title);
        LogSignIn("openView", known.name);
    }
    _backButton->setVisible(CanGoBack());
    AttributionManager::TrackEvent(AttributionEvent::EventName::signIn);
    setVisible(true);
}

void UIAccountOverlay::CloseView() { setVisible(false); }

void UIAccountOverlay::SetBusy(bool isBusy) { _loadingOverlay->setVisible(isBusy); }

Routine<> UIAccountOverlay::IConnect() {
    if (!ProtocolClient::IsResponding()) co_await ILogIn();
}

Routine<Response> UIAccountOverlay::ISend(Routine<Response> command) {
    SetBusy(true);
    const Response response = co_await command;
    SetBusy(false);
    co_return response;
}

Routine<> UIAccountOverlay::ILogIn() {
    SetBusy(true);
    GameManager::InitGame();
    co_await Until([this] { return !IsBusy(); }); // until the login has succeeded or failed
}

void UIAccountOverlay::OnGameLoaded() {
    if (view_ == View::SignIn)
        CloseView();
    else
        SetBusy(false); // lets IConnect go on
}

void UIAccountOverlay::AskForAccount(ResponseCode reason) {
    SetBusy(false);
    if (isVisible() && view_ == View::ForgotPassword) return; // resetting a password needs no login
    if (!isVisible() || view_ != View::SignIn) Open(View::SignIn);
    if (reason != ResponseCode::UserIsSignedOut) {
        if (!signIn->password->text().isEmpty()) return signIn->ShowError(Texts::InvalidLoginCredentials());
        const bool isUnknown = reason == ResponseCode::UserNotFound; // otherwise the service's token has expired
        signIn->ShowError(isUnknown ? Texts::SignInUnknownAccount() : Texts::PleaseTryAgainLater());
        for (SignInService *service : {&SignIn::Facebook, &SignIn::GooglePlay, &SignIn::Apple})
            service->SignOut(); // so that the player can choose another person there
    } else {
        hasCity_ = false;
        _backButton->setVisible(false);
    }
}

void UIAccountOverlay::GoBack() {
    if (view_ != first_) return OpenView(first_);
    CloseView();
    // Log in again if another account was tried or the connection was lost.
    if (!RequestManager::HasSession()) GameManager::InitGame();
}

#include "moc_UIAccountOverlay.cpp"
