// How the player's account is secured: linked with other services, or by an e-mail address.
#pragma once
#include "account/AccountEvents.h"
#include "core/LoginParams.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace AccountManager {

// Tells OnAccountUpdate when it changes.
template<class T> class Value {
  public:
    Value &operator=(const T &next) {
        if (std::exchange(value_, next) != next) GameManager::OnAccountUpdate();
        return *this;
    }
    operator const T &() const { return value_; }

  private:
    T value_{};
};

extern Value<bool> IsFbAuthenticated, IsGpAuthenticated, IsAppleAuthenticated;
extern Value<QString> AccountEmail;
extern bool HasLinkedFacebook; // ever, which earns no reward again
bool IsLoggedIn();             // in any of these ways, so that the player can come back on another device

// At the beginning of a login: what the coming session is signed in with, as far as the login's own kind tells.
void ResetData(const std::optional<LoginParams> &loginParams);
extern Event<> AccountLoggedIn; // its game has loaded

// Each of these begins a new session with another account, or ends this one at the sign-in.
void SignInAccount(const QString &email, const QString &password);
void StartNewAccount();
Routine<Response> LogOutOfAccount();
Routine<Response> DeleteAccount();

Routine<Response> CreateNewAccount(QString email, QString password); // secures the player's account by an address
void EnterAs(const QString &userId); // for a login: another player than the last one finds nothing of theirs here

} // namespace AccountManager
