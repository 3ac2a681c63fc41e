// Change events of the account and its linked services. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "state/PlayerSide.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnRefreshPlayerSide, OnRefreshPlayerStamina, OnAccountUpdate, OnUpdateFacebookConnect,
    UpdateSocialLinks;
CHANGE_EVENT Event<PlayerSide> OnSideChosen; // the servers have confirmed it: in a reply, a push or a login
CHANGE_EVENT Event<bool> UpdateUserName;
CHANGE_EVENT Event<const QString &> UpdateUserCountry;
CHANGE_EVENT Event<int> BlockUserEvent, UnblockUserEvent;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> OnGooglePlaySignOut;

} // namespace GameManager

#undef CHANGE_EVENT
