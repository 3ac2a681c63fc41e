// The events by which timed events and rankings tell of changes. core/ChangeEvents.h says how to use them.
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

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> UpdatedTasksEventPoints, UpdateTasksEvent;

} // namespace GameManager

#undef CHANGE_EVENT
