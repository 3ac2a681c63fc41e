#include "account/signin/UIModalAccount.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/Links.h"
#include "account/PlayerAccount.h"
#include "account/UIModalTextInputConfirmation.h"
#include "account/profile/ProfileContent.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "account/signin/LinkedAccounts.h"
#include "account/signin/UIAccountOverlay.h"
#include "core/ChangeEvents.h"
#include "core/RemoteConfigManager.h"
#include "core/utils/Constants.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/GameService.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/purchase/MobileStore.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::Account, "Client/Account/UIModalAccount.qml");
static const ProfileTabContent leaf(PlayerProfileTab::Account, "Client/Account/UIModalAccount.qml");

static void LogAccount(const char *action) { RequestManager::LogMetric("account", {{"action", action}}); }

// ---- The services

struct UIComponentAccountService::Service {
    SignInService &service;
    const char *icon;
    QString (*invitation)(), (*connected)();
    bool (*isLinked)();
    const char *metric, *screen; // the screen links the service
};

static const UIComponentAccountService::Service services[] = {
    {SignIn::Facebook, "fb_menu_icon", Texts::ConnectToFacebook, Texts::FacebookConnectDescription,
     [] { return static_cast<bool>(AccountManager::IsFbAuthenticated); }, "connectFacebook",
     "Modal - Facebook Connect"},
    {SignIn::GooglePlay, "gp_menu_icon", Texts::ConnectToGooglePlay, Texts::ConnectedToGooglePlay,
     [] { return static_cast<bool>(AccountManager::IsGpAuthenticated); }, "connectGoogle", "Modal - Google Connect"},
    {SignIn::Apple, "apple_menu_icon", Texts::ConnectToApple, Texts::ConnectedToAppleDescription,
     [] { return static_cast<bool>(AccountManager::IsAppleAuthenticated); }, "connectApple", "Modal - Apple Sign In"}};

void UIComponentAccountService::Set(const Service &service) {
    const bool isLinked = service.isLinked(), isFacebook = &service.service == &SignIn::Facebook,
               isGooglePlay = &service.service == &SignIn::GooglePlay;
    const auto &person = service.service.person;
    _icon->setSprite(service.icon);
    _name->setText(!isLinked                                           ? service.invitation()
                   : isGooglePlay && person && !person->name.isEmpty() ? person->name
                                                                       : service.connected());
    const bool isRewarded = isFacebook && !AccountManager::HasLinkedFacebook;
    _reward->setText(isRewarded ? Texts::Rewards() + ": " + Utils::FormatNumber(Constants::FACEBOOK_REWARD_GOLD_VALUE)
                                : QString());
    _notification->ToggleVisibility(!AccountManager::IsLoggedIn(), "!", false);

    _button->setVisible(!isLinked || isFacebook);
    _button->setKind(isLinked ? Button::Plain : Button::Green);
    _button->setText(isLinked ? Texts::FacebookDisconnectButton() : Texts::Connect());
    _button->SetButtonActions([this, isLinked, &service] {
        LogAccount(isLinked ? "disconnectFacebook" : service.metric);
        if (isLinked)
            Ask(this, _button, GameManager::DisconnectFacebookAccount());
        else
            ScreenManager::Instance()->OpenScreen(service.screen);
    });
    const bool hasScreens = isGooglePlay && isLinked && GameManager::isSocialAuthenticated();
    _achievementsButton->setVisible(hasScreens && GameService::AchievementsRequested.HasSubscribers());
    _leaderboardsButton->setVisible(hasScreens && GameService::LeaderboardsRequested.HasSubscribers());
    _achievementsButton->SetButtonActions(GameManager::ShowAchievementsUI);
    _leaderboardsButton->SetButtonActions(GameManager::ShowLeaderboardUI);
}

// ---- The view

void UIModalAccount::Awake() {
    _secureAccountButton->SetButtonActions([] {
        LogAccount("secure");
        UIAccountOverlay::Open(UIAccountOverlay::View::SecureAccount, true);
    });
    _passwordButton->SetButtonActions([] { UIAccountOverlay::Open(UIAccountOverlay::View::ForgotPassword, true); });
    _copyUsernameButton->SetButtonActions([this] {
        StringExtensions::CopyToClipboard(_username->text());
        RequestManager::LogMetric("account", {{"copyUsername", "select"}});
    });
    _logOutButton->SetButtonActions([this] { AccountManager::IsLoggedIn() ? LogOut() : LogIn(); });
    _deleteAccountButton->SetButtonActions([this] { DeleteAccount(); });
}

void UIModalAccount::OnEnable() {
    ReturnToStart(*_scroller);
    if (AccountManager::IsGpAuthenticated && !GameManager::isSocialAuthenticated())
        ::StartRoutine([](QPointer<UIModalAccount> view) -> Routine<> {
            co_await GooglePlayGamesManager::AuthenticateGooglePlay(PlayGamesConnectionType::Normal, false, false);
            if (view && view->IsActive()) view->Set(); // with the person's name, and the service's screens
        }(this));
    KeepFresh([this] { Set(); }, GameManager::OnAccountUpdate, GameManager::OnUpdateFacebookConnect,
              GameManager::OnRefreshUser, Game::FacebookUserName);
}

void UIModalAccount::Set() {
    const QString &email = AccountManager::AccountEmail;
    const bool isSecured = AccountManager::IsLoggedIn();
    _username->setText(Game::m_User->Name);
    const auto linked = std::ranges::find_if(services, [](const auto &service) { return service.isLinked(); });
    _userEmail->setText(!email.isEmpty()               ? email
                        : linked != std::end(services) ? linked->connected()
                                                       : Texts::AccountNotSecuredEmail());
    _userEmail->setTone(isSecured ? Label::SoftInk : Label::Missing);
    _secureAccount->setVisible(email.isEmpty());
    _secureDescription->setVisible(!isSecured);
    _secureAccountButton->setKind(isSecured ? Button::Plain : Button::Gold);
    _secureAccountButton->setText(isSecured ? Texts::SecureAccountByEmail() : Texts::SecureAccountTitle());
    _passwordButton->setVisible(!email.isEmpty());
    _emailNotification->ToggleVisibility(!isSecured, "!", false);
    _webShopTokenGenerator->setVisible(RemoteConfigManager::WebShopEnabled);
    _logOutButton->setText(isSecured ? Texts::Logout() : Texts::SignInOtherAccount());
    _logOutButton->setKind(isSecured ? Button::Plain : Button::Red); // the city may be lost

    std::vector<const UIComponentAccountService::Service *> offered;
    for (const auto &service : services)
        if (service.service.isAvailable || service.isLinked()) offered.push_back(&service);
    // The servers decide which one comes first.
    const bool isFacebookFirst = Game::ConnectivityBehaviour == Game::ConnectivityPriority::Facebook;
    const SignInService &first = isFacebookFirst ? SignIn::Facebook : SignIn::GooglePlay;
    std::ranges::stable_partition(offered, [&first](const auto *entry) { return &entry->service == &first; });
    const auto count = static_cast<int>(offered.size());
    _services->Fill<UIComponentAccountService>(count,
                                               [offered = std::move(offered)](UIComponentAccountService &row, int i) {
                                                   row.Set(*offered[static_cast<std::size_t>(i)]);
                                               });
}

// Doesn't log out of the current account: it isn't secured, so there would be no way back to it.
void UIModalAccount::LogIn() {
    LogAccount("logOutNotSecured");
    const auto leave = [] {
        LogAccount("confirmLogOutNotSecured");
        UIWindow::ShowClean();
        UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    };
    UIWindowGeneralPopup::Confirm(Texts::GameProgress(), Texts::AreYouSureSignInOtherAccount(), leave);
    UINotification::StopShowingNotifications();
}

void UIModalAccount::LogOut() {
    LogAccount("logOutSecured");
    const auto leave = [this] {
        LogAccount("confirmLogOutSecured");
        Ask(this, _logOutButton, GameManager::WithInputBlocked(AccountManager::LogOutOfAccount()));
    };
    UIWindowGeneralPopup::Confirm(Texts::Logout(), Texts::AreYouSureLogOut(), leave);
}

// A paid subscription would renew itself after the account is deleted.
static bool HasPaidSubscription() {
    return std::ranges::any_of(Game::Store.PlayerSubscriptions, [](const auto &entry) {
        const auto pack = std::ranges::find(Game::GameStorePacks, entry.second.PackId, &GameStorePack::InternalId);
        return entry.second.IsAutoRenewableSubscription()
               && Subscriptions::StatusOf(entry.second.AsPack()) == Subscriptions::Status::Running
               && pack != Game::GameStorePacks.end() && MobileStore::GetProductPrice(pack->ExternalId).toDouble() > 0;
    });
}

void UIModalAccount::DeleteAccount() {
    if (HasPaidSubscription()) {
        const auto open = [] {
            Utils::OpenURL(Utils::subscriptionsPage);
            ScreenManager::Instance()->HideAll();
        };
        UIWindowGeneralPopup::Confirm(Texts::DeleteAccountSubscriptionActivePopupTitle(),
                                      Texts::DeleteAccountSubscriptionActivePopupText(), open);
        return;
    }
    const auto askForName = [view = QPointer(this)] {
        ScreenManager::Instance()->OpenScreen<UIModalTextInputConfirmation>(
            "Modal - Input Confirmation", [view](UIModalTextInputConfirmation &popup) {
                const auto erase = [view] {
                    if (!view) return;
                    Ask(view, view->_deleteAccountButton,
                        GameManager::WithInputBlocked(AccountManager::DeleteAccount()));
                };
                popup.Set(erase, Texts::DeleteAccountFinalPopupTitle(), Texts::DeleteAccountFinalPopupText());
            });
    };
    UIWindowGeneralPopupToggle::ShowGeneralToggle(
        askForName, [] {}, Texts::DeleteAccountPopupTitle(), Texts::DeleteAccountPopupText(), {},
        "DeleteAccountPopupCheckBox", true)
        ->okButton->setKind(Button::Red);
}

#include "moc_UIModalAccount.cpp"
