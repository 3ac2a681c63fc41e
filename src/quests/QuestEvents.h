// The events by which quests, missions and the chapter book tell of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateDailyTasks, UpdateDailyTaskThresholds, UpdateDailyTaskPoints, UpdateChapterBookData,
    OnUpdateTimeBasedMissions, OnUpdateTownMissions;
CHANGE_EVENT Event<int> UpdateAvailableQuests;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> UpdateDailyQuests, UpdateAllianceQuests, UpdateVipQuests;
CHANGE_EVENT Event<int> UpdateCompletedQuests;

} // namespace GameManager

#undef CHANGE_EVENT
