// How the player's account is secured: linked with other services, or by an e-mail address.
#pragma once
#include "core/ChangeEvents.h"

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

} // namespace AccountManager
