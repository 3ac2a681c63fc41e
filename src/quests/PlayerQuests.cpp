#include "quests/PlayerQuests.h"
#include "core/ChangeEvents.h"
#include "quests/QuestEvents.h"
#include "store/StoreEvents.h"

std::ptrdiff_t PlayerQuests::CollectableDailyTasks() const {
    return std::ranges::count_if(dailyTasks, &DailyTask::IsCompleted)
           + std::ranges::count_if(dailyTaskThresholds, &DailyTaskThreshold::CanBeCollected);
}

namespace Game {

PlayerQuests Quests;

void ResetQuests() { Quests = {}; }

} // namespace Game

namespace GameManager {

static std::ptrdiff_t CompletedCityQuests() {
    return std::ranges::count(Game::Quests.cityQuests, CityQuest::Category::Completed, &CityQuest::QuestCategory);
}

void UpdateAllCompletedQuests() {
    const PlayerQuests &all = Game::Quests;
    auto count = CompletedCityQuests();
    for (const auto *quests : {&all.dailyQuests, &all.allianceQuests, &all.vipQuests})
        count += std::ranges::count(*quests, TimeBasedQuest::Status::Completed, &TimeBasedQuest::QuestStatus);
    UpdateCompletedQuests(static_cast<int>(count));
}

void UpdateAllAvailableQuests() {
    const PlayerQuests &all = Game::Quests;
    auto count = CompletedCityQuests() + all.CollectableDailyTasks();
    for (const auto type : {TimeBasedQuestType::Daily, TimeBasedQuestType::Alliance, TimeBasedQuestType::VIP})
        if (CanDoQuests(type)) count += std::ssize(Game::QuestsOf(type).quests);
    UpdateAvailableQuests(static_cast<int>(count));
    UpdateAllCompletedQuests();
}

// Decide which quests count.
static const Subscription vip = UpdateVipData.Subscribe(UpdateAllAvailableQuests),
                          alliance = OnRefreshUser.Subscribe(UpdateAllAvailableQuests);

} // namespace GameManager
