// The town's list of things to do, with the one that the servers recommend.
#pragma once
#include "quests/ChapterBook.h"

struct CityQuest {
    using Category = ChapterBookTask::TaskType;

    int ID = 0;
    Category QuestCategory = Category::None; // the list that it is in; Completed ones can be collected
    Category Kind = Category::None;          // what it asks for
    QuestRequirements Requirements;

    void Read(Node json);
    QString GetShortDescription() const;
};

namespace GameManager {

extern std::vector<CityQuest> cityQuests;
extern std::optional<CityQuest> recommendedQuest;

void SetCityQuests(Node quests);

} // namespace GameManager
