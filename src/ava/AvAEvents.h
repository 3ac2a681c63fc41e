// Change events of the battlefield of two alliances. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

// The last one: the player can go to the battlefield or leave it, or a stage of the battle has changed what can be done
// there.
inline Event<> OnAvAMatchmakingFinished, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnUpdateAvAOpponent,
    OnUpdateAvARankings, OnAvABattleEnd, OnUpdateAvABattlefieldButton;
inline Event<std::uint32_t> OnUpdateAvATimeSlot;

// Unused: never raised, or without subscribers.
inline Event<> OnUpdateAvARegistrationStatus, OnAvABuildingTaken;
inline Event<bool> OnUpdateAvAMembers;

} // namespace GameManager
