// The town's list of things to do, with the one that the servers recommend.
#pragma once
#include "quests/QuestRewards.h"
#include "quests/chapters/ChapterBook.h"

class Button;

struct CityQuest {
    using Category = ChapterBookTask::TaskType;

    int ID = 0;
    Category QuestCategory = Category::None; // the list that it is in; Completed ones can be collected
    Category Kind = Category::None;          // what it asks for
    QuestRequirements Requirements;
    QuestRewards Rewards;
    bool Skippable = false;

    void Read(Node json);
    QString GetShortDescription() const;
    QString GetLongDescription() const;
};

namespace GameManager {

void SetCityQuests(Node quests);

// Failures are told, and OnUpdateTownMissions follows each change. What is collected leaves the list at once, and comes
// back when the servers refuse.
void CollectCityQuest(int id);
void CollectAllCityQuests();
void DismissCityQuest(int id, Button *button); // one that may be skipped

} // namespace GameManager
