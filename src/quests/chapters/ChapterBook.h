// The chapter book leads a new player through the game: each chapter has tasks with rewards, and a chest at the end.
#pragma once
#include "items/ItemModel.h"
#include "quests/QuestRequirements.h"

struct ChapterBookTask {
    using TaskType = QuestCategory;

    int ID = 0; // its place in the chapter, counted from 1
    QuestRequirements ChapterBookTaskRequirements;
    std::uint32_t TaskCounterId = 0; // the player's counter that measures progress
    std::uint64_t TaskCounterValue = 0;
    TaskType ChapterBookTaskType = TaskType::None;
    std::vector<ItemModel> ChapterBookTaskRewardItems;
    OrderedMap<QString, int> ChapterBookTaskRewardResources; // "food", "wood" …
    bool TaskIsCompleted = false, TaskIsClaimed = false;     // never both

    void Read(Node json);
    QString GetShortDescription() const;
};

ChapterBookTask::TaskType ReadQuestCategory(Node name); // of a task or a quest

struct ChapterBookReward {
    std::uint32_t Gold = 0;
    std::vector<ItemModel> ChapterBookRewardItems; // the gold first

    void Read(Node json);
};

struct ChapterBook {
    int ID = 0;
    QString Name;
    ChapterBookReward ChapterBookRewards;
    std::vector<ChapterBookTask> ChapterBookTasks;
    bool IsChapterCompletedAndClaimed = false; // including its chest

    bool IsChapterCompleted() const { return std::ranges::all_of(ChapterBookTasks, &ChapterBookTask::TaskIsClaimed); }
    bool HasCollectableTasks() const; // or a collectable chest
    QString GetChapterBookNumber() const;
    QString GetChapterBookTitle() const;
    void Read(Node json) {
        Fields{json}("id", ID)("name", Name)("rewards", ChapterBookRewards)("tasks", ChapterBookTasks);
    }
};

class Button;

namespace Game {

extern OrderedMap<int, ChapterBook> ChapterBookDefinitions;

ChapterBook *CurrentChapter(); // null if there is none
bool IsChapterBookActive();    // until the chest of its last chapter is claimed

void UpdateChapterBookTasks(int chapterId, Node taskStates);
void UpdateChapters(); // finds out which chests have been claimed
void UpdateCurrentChapterAllTasksCounters();

} // namespace Game

namespace GameManager {

// These notify the player of failures and raise UpdateChapterBookData at each change. The next chapter begins once the
// player has seen the contents of the chest.
void ChapterBookClaimTask(int chapterId, int taskId, Button *button);
void ChapterBookClaimChestReward(int chapterId, Button *button);

} // namespace GameManager
