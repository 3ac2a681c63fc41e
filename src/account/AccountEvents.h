// The events by which the account and its connections tell of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"
#include "state/PlayerSide.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnRefreshPlayerSide, OnRefreshPlayerStamina, OnAccountUpdate, OnUpdateFacebookConnect,
    UpdateSocialLinks;
CHANGE_EVENT Event<PlayerSide> OnSideChosen; // the servers know of it: a reply, a push or a login has told
CHANGE_EVENT Event<bool> UpdateUserName;
CHANGE_EVENT Event<const QString &> UpdateUserCountry;
CHANGE_EVENT Event<int> BlockUserEvent, UnblockUserEvent;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> OnGooglePlaySignOut;

} // namespace GameManager

#undef CHANGE_EVENT
