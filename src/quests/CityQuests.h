// The quests of the city, with the one that the servers recommend.
#pragma once
#include "quests/QuestRewards.h"
#include "quests/chapters/ChapterBook.h"

class Button;

struct CityQuest {
    using Category = ChapterBookTask::TaskType;

    int ID = 0;
    Category QuestCategory = Category::None; // the list that it is in; Completed ones can be collected
    Category Kind = Category::None;          // what it asks for, also once completed
    QuestRequirements Requirements;
    QuestRewards Rewards;
    bool Skippable = false;

    void Read(Node json);
    QString GetShortDescription() const;
    QString GetLongDescription() const;
};

namespace GameManager {

void SetCityQuests(Node quests);

// These notify the player of failures and raise OnUpdateTownMissions at each change. Collected quests leave the list
// immediately, and return if the servers refuse.
void CollectCityQuest(int id);
void CollectAllCityQuests();
void DismissCityQuest(int id, Button *button); // only a skippable one

} // namespace GameManager
