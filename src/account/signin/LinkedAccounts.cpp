#include "account/signin/LinkedAccounts.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/PlayerAccount.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

using Outcome = SignInService::Outcome;
namespace Texts = ScriptLocalization;

namespace GameManager {

static Routine<Outcome> SignInTo(SignInService &service) {
    if (service.person) co_return Outcome::SignedIn;
    co_return co_await service.SignIn({});
}

Routine<Outcome> CallFBLogin() {
    const Outcome outcome = co_await SignInTo(SignIn::Facebook);
    if (outcome == Outcome::SignedIn) Game::FacebookUserName.Set(SignIn::Facebook.person->name);
    co_return outcome;
}

Routine<Outcome> LogInWithFacebook() {
    const Outcome outcome = co_await CallFBLogin();
    if (outcome != Outcome::SignedIn) co_return outcome;
    LoginParams login;
    login.SetForFacebookLogIn();
    InitGame(login);
    co_return outcome;
}

Routine<Outcome> LogInWithApple() {
    const Outcome outcome = co_await SignInTo(SignIn::Apple);
    if (outcome != Outcome::SignedIn) co_return outcome;
    const SignInService::Person &person = *SignIn::Apple.person;
    LoginParams login;
    login.SetForAppleLogIn(person.userId, person.token, person.email);
    InitGame(login);
    co_return outcome;
}

Routine<bool> ReturnToSession(const SignInService &service, int playerId) {
    co_await Until(RequestManager::HasSession);
    co_return service.person.has_value() && Game::m_User->Id == playerId;
}

static void SetFacebookLinked() {
    AccountManager::HasLinkedFacebook = true;
    AccountManager::IsFbAuthenticated = true;
    OnUpdateFacebookConnect();
}

Routine<Response> FacebookLinkAccount() {
    const SignInService::Person person = *SignIn::Facebook.person;
    const Response response = co_await RequestManager::LinkFacebookAccount(person.userId, person.token, false);
    if (!response.IsOk()) co_return response;
    if (!response.Message()["facebook"].IsObject()) SetFacebookLinked();
    co_return response;
}

Routine<Response> ChooseFacebookLinkAccount(bool isOnDevice) {
    const Response response = co_await RequestManager::ChooseFacebookLinkAccount(isOnDevice ? "mobile" : "facebook");
    if (!response.IsOk()) co_return response;
    SetFacebookLinked();
    InitGame();
    co_return response;
}

Routine<Response> DisconnectFacebookAccount() {
    const Response response = co_await RequestManager::DisconnectFacebookAccount();
    if (!response.IsOk()) co_return response;
    AccountManager::IsFbAuthenticated = false;
    OnUpdateFacebookConnect();
    SignIn::Facebook.SignOut();
    UINotification::Show(Texts::FacebookDisconnectedTitle(), Texts::FacebookDisconnectedText(), "fb_icon_round");
    co_return response;
}

void SaveReferrer(json::object invitation) { StartRoutine(RequestManager::SetFBReferrer(std::move(invitation))); }

Routine<Response> AppleIDLinkAccount() {
    const SignInService::Person person = *SignIn::Apple.person;
    const Response response = co_await RequestManager::LinkAppleID(person.userId, person.token);
    const Node other = response.Message()["appleSignIn"]; // may also be the player's own account
    const bool isOthers = other.IsObject() && ConvertJson::ToInt32(other["id"]) != Game::m_User->Id;
    if (response.IsOk() && !isOthers) AccountManager::IsAppleAuthenticated = true;
    co_return response;
}

} // namespace GameManager
