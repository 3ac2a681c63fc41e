// Leads the player to where a quest is done: to a building or a plot for it, to a window, or to resources and monsters
// on the kingdom map. An arrow points at what to tap next.
#pragma once
#include "quests/chapters/ChapterBook.h"

namespace GameManager {

void GuideQuest(QuestRequirements quest);
void GuideNextBuilding(); // one that a quest asks for, or else any that can be built or upgraded now

} // namespace GameManager
