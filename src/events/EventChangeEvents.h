// Events raised when timed events or rankings change. See core/ChangeEvents.h for their use.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class AllianceMember;
enum class RankingsScopeType : std::int32_t;

namespace GameManager {

inline Event<> UpdateEventPoints, UpdateTasksEventTasks, OnClaimedGameEventRewardsAction, OnUnlockEventPassAction;
inline Event<int> OnUnlockEventPass;
inline Event<Node> UpdateLeaderboardsLeaders;
inline Event<const std::vector<AllianceMember> &> UpdateLeaderboardDetails;
inline Event<Node, RankingsScopeType, bool> OnUpdateRankingsLeaders;

// Unused: never raised, or without subscribers.
inline Event<> UpdatedTasksEventPoints, UpdateTasksEvent;

} // namespace GameManager
