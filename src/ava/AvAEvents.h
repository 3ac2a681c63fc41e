// Change events of the battlefield of two alliances. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnAvAMatchmakingFinished, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnUpdateAvAOpponent,
    OnUpdateAvARegistrationStatus, OnAvABuildingTaken, OnAvABattleEnd, OnUpdateAvABattlefieldButton;
CHANGE_EVENT Event<std::uint32_t> OnUpdateAvATimeSlot;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<bool> OnUpdateAvAMembers;

} // namespace GameManager

#undef CHANGE_EVENT
