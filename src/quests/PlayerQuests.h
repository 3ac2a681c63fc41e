// The player's quests that come back every few hours, the daily tasks' points and bonus, and the place in the chapter
// book.
#pragma once
#include "quests/ChapterBook.h"
#include "state/QueueTimer.h"

struct QuestRewards {
    int Power = 0, Gold = 0, AlliancePoints = 0;
    OrderedMap<QString, int> Resources; // "food", "wood" …
    OrderedMap<int, int> Items;

    void Read(Node json);
};

struct TimeBasedQuest {
    enum class Category { None, Basic, Common, Uncommon, Rare, Epic, Legendary };
    enum class Status { None, Available, Started, Completed };

    int Id = 0;
    int TimeNeeded = 0; // seconds once started
    Category QuestRarity = Category::None;
    Status QuestStatus = Status::None;
    QuestRewards Rewards;

    void Read(Node json);
};

// Until the next quests of a kind.
struct QuestRefreshTimer : QueueTimer {
    enum class Kind { Daily, Alliance, Vip };

    QuestRefreshTimer(Node json, Kind kind);
    QString GetStringType() const override;

    const Kind kind;
};

namespace Game {

extern std::shared_ptr<QuestRefreshTimer> m_DailyQuestTimer, m_AllianceQuestTimer, m_VipQuestTimer;
extern std::uint32_t m_dailyTasksPoints;

// The daily bonus for logging in.
extern int m_CurrentDayInARow, m_CurrentDayInARowForDailyReward;
extern bool m_IsDailyBonusAvailable;
extern JsonPtr m_DailyReward; // an array, as sent
extern int m_CurrentRewardIdToBeCollectedForDailyReward;

extern int CurrentChapterBookIndex; // the current chapter's id
extern OrderedMap<std::uint32_t, std::uint64_t> ChapterBookTaskCounters;
void UpdateChapterBookTasks(int chapterId, Node taskStates);
void UpdateChapters(); // which chests have been claimed
void UpdateCurrentChapterAllTasksCounters();
bool IsChapterBookActive(); // until the chest of its last chapter is claimed

void ResetQuests();

} // namespace Game

namespace GameManager {

extern std::vector<TimeBasedQuest> dailyQuests, allianceQuests, vipQuests;

// Counts them anew and tells who shows the numbers.
void UpdateAllCompletedQuests();
void UpdateAllAvailableQuests();

void SetDailyQuestTimer(Node json);
void SetAllianceQuestTimer(Node json);
void SetVipQuestTimer(Node json);

} // namespace GameManager
