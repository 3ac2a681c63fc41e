// The windows of quests that other subsystems lead to.
#pragma once

class Item;

namespace QuestDoors {

void OpenMissions();
void OpenDailyTasks();
void OpenQuestsFor(const Item &item); // that brings new quests: where it is used
bool AreMissionsOpen();               // perhaps behind another screen

} // namespace QuestDoors
