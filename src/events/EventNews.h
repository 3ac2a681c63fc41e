// Events raised when timed events or rankings change. See core/ChangeEvents.h for their use.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class AllianceMember;
enum class RankingsScopeType : std::int32_t;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateEventPoints, UpdateTasksEventTasks, OnClaimedGameEventRewardsAction, OnUnlockEventPassAction;
CHANGE_EVENT Event<int> OnUnlockEventPass;
CHANGE_EVENT Event<Node> UpdateLeaderboardsLeaders;
CHANGE_EVENT Event<const std::vector<AllianceMember> &> UpdateLeaderboardDetails;
CHANGE_EVENT Event<Node, RankingsScopeType, bool> OnUpdateRankingsLeaders;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> UpdatedTasksEventPoints, UpdateTasksEvent;

} // namespace GameManager

#undef CHANGE_EVENT
