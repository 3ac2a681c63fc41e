// Change events of the battlefield of two alliances. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> OnAvAMatchmakingFinished, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnUpdateAvAOpponent,
    OnUpdateAvARankings, OnUpdateAvARegistrationStatus, OnAvABuildingTaken, OnAvABattleEnd,
    OnUpdateAvABattlefieldButton;
inline Event<std::uint32_t> OnUpdateAvATimeSlot;

// Unused: never raised, or without subscribers.
inline Event<bool> OnUpdateAvAMembers;

} // namespace GameManager
