// Signing in, starting a new account, logging out, deletion: what ends the session with the current account.
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/AccountsFile.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "account/signin/UIAccountOverlay.h"
#include "commanders/Commander.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/NewCityTutorial.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/UIWindow.h"

namespace Texts = ScriptLocalization;

namespace AccountManager {

static void ForgetOnDevice() {
    AccountsFile::UserCredentials account;
    account.id = QString::number(Game::m_User->Id);
    AccountsFile::RemoveAccount(account);
}

static void RememberOnDevice() {
    const QString &email = AccountEmail;
    if (email.isEmpty() || !Game::m_User) return;
    const auto &user = *Game::m_User;
    AccountsFile::RefreshAccount({user.Name, QString::number(user.Id), email, static_cast<std::uint32_t>(user.Avatar),
                                  user.AllianceAcronym, static_cast<std::uint32_t>(user.KingdomId),
                                  FrameLoop::LocalNow() + Game::m_TimeOffset});
}

static const Subscription remembering = AccountLoggedIn.Subscribe(RememberOnDevice);

// Deletes the preferences that belong to the player's account.
static void ClearAccountPreferences() {
    if (Game::m_User)
        for (const Commander &commander : Game::CommandersHandler.commanders)
            Game::CommandersHandler.SetCommanderPresetIndex(commander.CommanderID, 0);
    for (const char *key : {"readMonsterAttackReport", "playerCanCollectRateAppReward",
                            Constants::RESEARCH_NEW_SEEN_ARRAY, Constants::ALLIANCE_RESEARCH_NEW_SEEN_ARRAY,
                            "playerSideSelectionDisplayed", "battleRoyaleTroops", "DeniedGooglePlayLoadGame"})
        Preferences::Plain().Delete(key);
    GameTutorial::ForgetProgress();
    for (const char *key : {"AppleUserIdKey", "WebShopTokenExpiration", "WebShopToken"})
        Preferences::Secret().Delete(key);
    Preferences::Plain().Save();
    Preferences::Secret().Save();
}

static const char lastUserId[] = "lastUserId";

QString LastUserId() { return Preferences::Plain().GetText(lastUserId); }

void OnLogin(const QString &userId) {
    const QString last = LastUserId();
    if (last == userId) return;
    if (!last.isEmpty()) ClearAccountPreferences();
    Preferences::Plain().Set(lastUserId, userId);
}

void SignInAccount(const QString &email, const QString &password) {
    LoginParams login;
    login.SetForEmailSignIn(email, password);
    GameManager::InitGame(login);
}

void StartNewAccount() {
    LoginParams login;
    login.SetForNewAccount();
    GameManager::InitGame(login);
}

Routine<Response> CreateNewAccount(QString email, QString password) {
    const Response response = co_await RequestManager::CreateNewAccount(email, password);
    if (!response.IsOk()) co_return response;
    AccountEmail = email;
    CrashLog::Guarded(RememberOnDevice); // the file isn't essential
    co_return response;
}

// After a logout or deletion: clears the account's preferences, signs out of all services and shows the sign-in.
static void LeaveForSignIn() {
    Game::GameLoaded = false; // makes links and offers wait for the next session
    UIWindow::ShowClean();
    UIWindow::ClearHistory();
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn);
    ClearAccountPreferences();
    if (!GameManager::IsCityViewActive()) GameManager::OpenCityView();
    SignIn::Facebook.SignOut();
    SignIn::Apple.SignOut();
    GameManager::SocialSignOut();
}

Routine<Response> LogOutOfAccount() {
    GameManager::BeforeSessionEnds();
    const Response response = co_await RequestManager::LogOutAccount();
    if (!response.IsOk()) co_return response;
    CrashLog::Guarded(RememberOnDevice); // the player may have a new name or portrait since the login
    LeaveForSignIn();
    co_return response;
}

Routine<Response> DeleteAccount() {
    const Response response = co_await RequestManager::DeleteAccount();
    if (!response.IsOk()) co_return response;
    CrashLog::Guarded(ForgetOnDevice);
    LeaveForSignIn();
    NativeDialog::Show({Texts::DeleteAccountConfirmationNotificationTitle(),
                        Texts::DeleteAccountConfirmationNotificationText(), Texts::Ok()});
    co_return response;
}

} // namespace AccountManager
