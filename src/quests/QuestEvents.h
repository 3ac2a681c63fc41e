// Change events of quests, missions and the chapter book. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateDailyTasks, UpdateDailyTaskThresholds, UpdateDailyTaskPoints, UpdateChapterBookData,
    OnUpdateTimeBasedMissions, OnUpdateTownMissions;
CHANGE_EVENT Event<int> UpdateAvailableQuests;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> UpdateDailyQuests, UpdateAllianceQuests, UpdateVipQuests;
CHANGE_EVENT Event<int> UpdateCompletedQuests;

} // namespace GameManager

#undef CHANGE_EVENT
