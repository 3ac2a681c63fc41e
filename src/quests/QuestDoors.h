// Opens the windows of quests, for other subsystems.
#pragma once

class Item;

namespace QuestDoors {

void OpenMissions();
void OpenDailyTasks();
void OpenQuestsFor(const Item &item); // the tab whose quests the item replaces
bool AreMissionsOpen();               // even behind another screen

} // namespace QuestDoors
