// What a quest or a task asks for, in a line for the player.
#pragma once
#include "quests/ChapterBook.h"

// A building is named by its number or by its name: "6", "farm", "lumberCamp". NONE for anything else.
int QuestBuilding(const QString &what);

QString QuestShortDescription(ChapterBookTask::TaskType kind, const QuestRequirements &requirements);
