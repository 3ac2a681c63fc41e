// The events by which the battlefield of two alliances tells of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnAvAMatchmakingFinished, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnUpdateAvAOpponent,
    OnUpdateAvARegistrationStatus, OnAvABuildingTaken, OnAvABattleEnd, OnUpdateAvABattlefieldButton;
CHANGE_EVENT Event<std::uint32_t> OnUpdateAvATimeSlot;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<bool> OnUpdateAvAMembers;

} // namespace GameManager

#undef CHANGE_EVENT
