// Securing the player's account, by linked services or an e-mail address, and switching to another one.
#pragma once
#include "account/AccountEvents.h"
#include "core/LoginParams.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace AccountManager {

// A value that raises OnAccountUpdate when it changes.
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
extern bool HasLinkedFacebook; // ever; only the first link is rewarded
bool IsLoggedIn();             // linked to any of these, so that the account can be used on another device

// Called at the start of a login: clears the address, and sets the linked services to the one used for signing in, if
// any. The servers send the rest.
void ResetData(const std::optional<LoginParams> &loginParams);
inline Event<> AccountLoggedIn; // raised when the account's game has loaded

// These start a session with another account, or end the current one and show the sign-in.
void SignInAccount(const QString &email, const QString &password);
void StartNewAccount();
Routine<Response> LogOutOfAccount();
Routine<Response> DeleteAccount();

Routine<Response> CreateNewAccount(QString email, QString password); // adds an e-mail address to the player's account
void OnLogin(const QString &userId); // called at a login; if the player has changed, clears the last one's preferences
QString LastUserId();                // from the last login on this device; empty before the first one

} // namespace AccountManager
