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

// What a session knows of the player's quests. The next one begins with a new record.
struct PlayerQuests {
    std::vector<TimeBasedQuest> dailyQuests, allianceQuests, vipQuests;
    std::shared_ptr<QuestRefreshTimer> m_DailyQuestTimer, m_AllianceQuestTimer, m_VipQuestTimer;
    std::uint32_t m_dailyTasksPoints = 0;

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

void UpdateChapterBookTasks(int chapterId, Node taskStates);
void UpdateChapters(); // which chests have been claimed
void UpdateCurrentChapterAllTasksCounters();
bool IsChapterBookActive(); // until the chest of its last chapter is claimed

void ResetQuests();

} // namespace Game

namespace GameManager {

// Counts them anew and tells who shows the numbers.
void UpdateAllCompletedQuests();
void UpdateAllAvailableQuests();

void SetDailyQuestTimer(Node json);
void SetAllianceQuestTimer(Node json);
void SetVipQuestTimer(Node json);

} // namespace GameManager
