// The state of the player's quests, daily tasks and daily bonus, and the progress in the chapter book.
#pragma once
#include "quests/CityQuests.h"
#include "quests/DailyTasks.h"
#include "quests/TimeBasedQuests.h"
#include <set>

// Changes raise OnUpdateTownMissions for city quests, OnUpdateTimeBasedMissions, UpdateDailyTasks (or, for their points
// and chests, UpdateDailyTaskPoints and UpdateDailyTaskThresholds), UpdateChapterBookData, or UpdateStorePacks for the
// daily bonus. Each session starts with a new record.
struct PlayerQuests {
    QuestList<CityQuest, &CityQuest::ID> cityQuests;
    std::optional<CityQuest> recommendedQuest;
    std::set<int> CollectingQuestsInProgress; // city quests, including collected ones

    TimeBasedQuestList dailyQuests, allianceQuests, vipQuests;
    std::shared_ptr<QuestTimer> m_DailyQuestTimer, m_AllianceQuestTimer, m_VipQuestTimer;
    DateTime dateForDailyQuestsRefresh, dateForAllianceQuestsRefresh, dateForVipQuestsRefresh;

    QuestList<DailyTask, &DailyTask::Id> dailyTasks; // collectable ones first
    std::vector<DailyTaskThreshold> dailyTaskThresholds;
    std::uint32_t m_dailyTasksPoints = 0;
    std::ptrdiff_t CollectableDailyTasks() const; // and chests

    // The daily bonus for logging in.
    int m_CurrentDayInARow = 0, m_CurrentDayInARowForDailyReward = 0;
    bool m_IsDailyBonusAvailable = false;
    JsonPtr m_DailyReward; // an array, as sent
    int m_CurrentRewardIdToBeCollectedForDailyReward = 0;

    int CurrentChapterBookIndex = 1; // the current chapter's id
    OrderedMap<std::uint32_t, std::uint64_t> ChapterBookTaskCounters;
};

namespace Game {

extern PlayerQuests Quests;

void ResetQuests();

} // namespace Game

namespace GameManager {

inline bool isDailyQuestInProgress() { return IsRunning(Game::Quests.m_DailyQuestTimer); }
inline bool isAllianceQuestInProgress() { return IsRunning(Game::Quests.m_AllianceQuestTimer); }
inline bool isVipQuestInProgress() { return IsRunning(Game::Quests.m_VipQuestTimer); }

// Raise the events with the number of completed quests, and with that of collectable daily tasks and chests and of the
// time-based quests that the player can do. The second function also calls the first.
void UpdateAllCompletedQuests();
void UpdateAllAvailableQuests();

} // namespace GameManager
