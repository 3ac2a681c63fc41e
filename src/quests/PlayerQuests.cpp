#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"

namespace Game {

PlayerQuests Quests;

void ResetQuests() { Quests = {}; }

} // namespace Game

namespace GameManager {

void UpdateAllCompletedQuests() {
    const PlayerQuests &all = Game::Quests;
    auto count = std::ranges::count(all.cityQuests, CityQuest::Category::Completed, &CityQuest::QuestCategory);
    for (const auto *quests : {&all.dailyQuests, &all.allianceQuests, &all.vipQuests})
        count += std::ranges::count(*quests, TimeBasedQuest::Status::Completed, &TimeBasedQuest::QuestStatus);
    UpdateCompletedQuests(static_cast<int>(count));
}

void UpdateAllAvailableQuests() {
    const PlayerQuests &all = Game::Quests;
    const auto count = std::ranges::count_if(all.dailyTasks, &DailyTask::IsCompleted)
                       + std::ranges::count_if(all.dailyTaskThresholds, &DailyTaskThreshold::CanBeCollected)
                       + std::ssize(all.dailyQuests) + std::ssize(all.allianceQuests) + std::ssize(all.vipQuests);
    UpdateAvailableQuests(static_cast<int>(count));
    UpdateAllCompletedQuests();
}

} // namespace GameManager
