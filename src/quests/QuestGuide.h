// Leads the player to where a quest can be done.
#pragma once
#include "quests/ChapterBook.h"

namespace GameManager {

void GuideQuest(QuestRequirements quest);
void GuideNextBuilding(); // that a quest asks for, or else whatever a builder could do now

} // namespace GameManager
