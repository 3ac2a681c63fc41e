// Opens the windows of quests, for other subsystems.
#pragma once
#include "state/Unclaimed.h"

class Item;
enum class TimeBasedQuestType : std::int32_t;

namespace QuestDoors {

void OpenMissions();
void OpenDailyTasks();
void OpenQuests(TimeBasedQuestType type);
void OpenQuestsFor(const Item &item); // the tab whose quests the item replaces
bool AreMissionsOpen();               // even behind another screen

std::vector<Unclaimed> UnclaimedTasks(); // and chests, of the day

} // namespace QuestDoors
