// Leads the player to where a quest is done: to a building or a place for one, to a window, or to what there is to
// gather and fight on the kingdom map. An arrow points at what is to be tapped next.
#pragma once
#include "quests/chapters/ChapterBook.h"

namespace GameManager {

void GuideQuest(QuestRequirements quest);
void GuideNextBuilding(); // that a quest asks for, or else whatever a builder could do now

} // namespace GameManager
