#include "account/signin/GooglePlayGamesManager.h"
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/PlayerAccount.h"
#include "account/signin/LinkedAccounts.h"
#include "core/GameManager.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/GameService.h"
#include "platform/Preferences.h"
#include "quests/Achievements.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include <QRegularExpression>
#include <set>

namespace Texts = ScriptLocalization;
using Outcome = SignInService::Outcome;
using RequestManager::LogMetric;

namespace {

constexpr char savedId[] = "googleProgressSaved"; // id of the person last linked or signed in on this device
constexpr char denied[] = "DeniedGooglePlayLoadGame";

void Save(const char *key, const QString &value) {
    Preferences::Plain().Set(key, value);
    Preferences::Plain().Save();
}

// Restarts the game with the person's account.
void ResetGame(const SignInService::Person &person, bool forceRefreshToken) {
    Save(savedId, person.userId);
    Save(Constants::ONBOARDING_COMPLETED, "1");
    LoginParams login;
    if (forceRefreshToken) login.SetGoogleInfo(person.userId, person.token);
    GameManager::InitGame(forceRefreshToken ? std::optional(login) : std::nullopt);
}

void ShowLinkFailure() {
    NativeDialog::Show({Texts::FailedConnectedGooglePlay(), Texts::GooglePlayFailToConnectfulInfo1(), Texts::Ok()});
}

Routine<bool> AskWhichCity(QString otherName) {
    LogMetric("loadingScreen", {{"showExistingGoogleAccountPopup", "true"}});
    static const QRegularExpression kingdom(R"(\p{Po}\s*\{FRONT_NUMBER\})"); // unknown; removed with its comma
    QString text = Texts::ConnectToGoogleOtherAccountDescription().remove(kingdom).replace("{PLAYER_NAME}", otherName);
    if (!AccountManager::IsLoggedIn()) text += "\n\n" + Texts::SelectAccountFacebookInfo2();
    Completion<bool> answer;
    NativeDialog::Show({Texts::ConnectToGooglePlay(), text, otherName, [answer]() mutable { answer.Complete(true); },
                        Game::m_User->Name, [answer]() mutable { answer.Complete(false); }});
    const bool isOther = co_await answer;
    LogMetric("loadingScreen", {{"GoogleAccountPopup", isOther ? "yes" : "no"}});
    co_return isOther;
}

// Links the player's account to the person signed in to the service, unless another account is linked to them.
Routine<bool> ILink(bool forceRefreshToken, bool isWanted) {
    const SignInService::Person person = *SignIn::GooglePlay.person;
    const Preferences &preferences = Preferences::Plain();
    if (preferences.GetText(savedId) == person.userId || (!isWanted && preferences.Has(denied))) co_return false;
    const Response response = co_await RequestManager::LinkGooglePlayAccount(person.userId, person.token);
    if (!response.IsOk()) {
        if (isWanted) ShowFailure(response, ShowLinkFailure);
        co_return false;
    }
    const Node other = response.Message()["googlePlay"];
    if (!other.IsObject()) {
        Save(savedId, person.userId);
        Game::Account.m_GPUserId = person.userId;
        AccountManager::IsGpAuthenticated = true;
        GameManager::CheckCompletedAchievments();
        co_return true;
    }
    const int playerId = Game::m_User->Id;
    if (!co_await AskWhichCity(ConvertJson::ToString(other["name"]))) {
        Save(denied, "true");
        co_return false;
    }
    if (!co_await GameManager::ReturnToSession(SignIn::GooglePlay, playerId)) co_return false;
    const Response choice = co_await RequestManager::SwitchGooglePlayAccount();
    if (!choice.IsOk()) {
        ShowFailure(choice, ShowLinkFailure);
        co_return false;
    }
    ResetGame(person, forceRefreshToken);
    co_return true;
}

// Whether to ask the player now because the servers want it: once after each start, until the player refuses.
bool IsSignInForced() {
    // The last one is set when the player has chosen the own city instead of the one linked to the service.
    static constexpr const char *refusals[] = {"declinedGooglePlayConnect", "signOutGooglePlayConnect", denied};
    return Game::ForceGooglePlaySignIn && !GameManager::googleConnectCheckedThisSession
           && std::ranges::none_of(refusals, [](const char *key) { return Preferences::Plain().Has(key); });
}

void SendStatistics() {
    GameService::StatisticsRequested([id = SignIn::GooglePlay.person->userId](json::object statistics) {
        statistics["googlePlayId"] = id.toStdString();
        LogMetric("logGooglePlayServices", std::move(statistics));
    });
}

} // namespace

namespace GooglePlayGamesManager {

void ActivateGooglePlayPlatform() {
    StartRoutine([]() -> Routine<> {
        static bool isActive = false;
        const bool isFirstTime = !std::exchange(isActive, true);
        if (IsSignInForced()) {
            GameManager::googleConnectCheckedThisSession = true;
            co_await AuthenticateGooglePlay(PlayGamesConnectionType::ForceConnect, true, true);
        } else if (isFirstTime) {
            co_await AuthenticateGooglePlay(PlayGamesConnectionType::Normal, false, false);
        }
        if (GameManager::isSocialAuthenticated()) SendStatistics();
    }());
}

Routine<bool> AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken,
                                     bool manuallyAuthenticate) {
    if (connectionType == PlayGamesConnectionType::Login) co_return co_await LogIn() == Outcome::SignedIn;
    const int playerId = Game::m_User->Id;
    if (manuallyAuthenticate) {
        Preferences::Plain().Delete(savedId);
        Preferences::Plain().Save();
    }
    Outcome outcome = co_await SignIn::GooglePlay.SignIn({manuallyAuthenticate, forceRefreshToken});
    if (outcome == Outcome::Failed && !manuallyAuthenticate) {
        forceRefreshToken = true; // the player's consent has expired: ask again
        outcome = co_await SignIn::GooglePlay.SignIn({true, true});
    }
    const bool isWished = manuallyAuthenticate && connectionType != PlayGamesConnectionType::ForceConnect;
    if (outcome == Outcome::Failed && isWished) ShowLinkFailure();
    if (outcome != Outcome::SignedIn) co_return false;
    if (!co_await GameManager::ReturnToSession(SignIn::GooglePlay, playerId)) co_return false;
    co_return co_await ILink(forceRefreshToken, manuallyAuthenticate);
}

Routine<Outcome> LogIn() {
    const Outcome outcome = co_await SignIn::GooglePlay.SignIn({true, true});
    if (outcome != Outcome::SignedIn) co_return outcome;
    ResetGame(*SignIn::GooglePlay.person, true);
    co_return outcome;
}

} // namespace GooglePlayGamesManager

namespace GameManager {

void SocialAuthenticate(PlayGamesConnectionType connectionType, bool forceToken, bool manuallyAuthenticate) {
    StartRoutine(GooglePlayGamesManager::AuthenticateGooglePlay(connectionType, forceToken, manuallyAuthenticate));
}

void SocialSignOut() {
    if (!isSocialAuthenticated()) return;
    Save("signOutGooglePlayConnect", "1"); // no more forced sign-ins
    SignIn::GooglePlay.SignOut();
}

Routine<Response> ChooseGooglePlayLinkAccount(QString account) {
    const Response response = co_await RequestManager::ChooseGooglePlayLinkAccount(account);
    if (response.IsOk()) AccountManager::IsGpAuthenticated = true;
    co_return response;
}

void InviteToGooglePlay(int questId) {
    static FrameLoop::Pending invitation;
    if (!SignIn::GooglePlay.isAvailable || questId == 0 || questId != Game::GooglePlaySignInQuestId) return;
    invitation = FrameLoop::After(5, [] {
        if (!isSocialAuthenticated()) ScreenManager::Instance()->OpenScreen("Modal - Google Connect");
    });
}

void UnlockAchievement(const char *name) {
    static std::set<std::pair<QString, std::string>> unlocked; // by the person's id
    if (isSocialAuthenticated() && unlocked.emplace(SignIn::GooglePlay.person->userId, name).second)
        GameService::AchievementUnlocked(name);
}

void PostToLeaderboard(const char *name, std::int64_t score) {
    if (isSocialAuthenticated()) GameService::ScoreReached(name, score);
}

void ShowAchievementsUI() { GameService::AchievementsRequested(); }
void ShowLeaderboardUI() { GameService::LeaderboardsRequested(); }

} // namespace GameManager
