// Change events of the account and its linked services. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "state/PlayerSide.h"

namespace GameManager {

inline Event<> OnRefreshPlayerSide, OnRefreshPlayerStamina, OnAccountUpdate, OnUpdateFacebookConnect, UpdateSocialLinks;
inline Event<PlayerSide> OnSideChosen; // the servers have confirmed it: in a reply, a push or a login
inline Event<bool> UpdateUserName;
inline Event<const QString &> UpdateUserCountry;
inline Event<int> BlockUserEvent, UnblockUserEvent;

// Unused: never raised, or without subscribers.
inline Event<> OnGooglePlaySignOut;

} // namespace GameManager
