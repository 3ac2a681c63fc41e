// Change events of quests, missions and the chapter book. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> UpdateDailyTasks, UpdateDailyTaskThresholds, UpdateDailyTaskPoints, UpdateChapterBookData,
    OnUpdateTimeBasedMissions, OnUpdateTownMissions;
inline Event<int> UpdateAvailableQuests;

// Unused: never raised, or without subscribers.
inline Event<> UpdateDailyQuests, UpdateAllianceQuests, UpdateVipQuests;
inline Event<int> UpdateCompletedQuests;

} // namespace GameManager
