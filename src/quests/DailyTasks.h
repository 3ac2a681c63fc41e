// The daily tasks. Each completed task gives points, and the day's points open chests.
#pragma once
#include "quests/QuestRewards.h"
#include "quests/chapters/ChapterBook.h"

struct DailyTask {
    int Id = 0, Progress = 0;
    bool IsCompleted = false; // can be collected
    QuestRequirements Requirements;
    QuestRewards Rewards;

    void Read(Node json);
    QString GetTitle() const;
    QString GetSpriteName() const;
};

struct DailyTaskThreshold {
    static constexpr std::array DailyTasksThresholdValues{20, 40, 60, 80, 100};

    int Key = 0; // the points that open it
    bool IsCollected = false;
    std::vector<ItemModel> Rewards;

    void Read(Node json);
    bool CanBeCollected() const;
};

namespace GameManager {

// These take effect here at once, and are taken back if the servers refuse, which the player is told. The points arrive
// as a push.
void CollectDailyTask(int id);
void CollectThresholdChest(int threshold);
void CollectAllDailyTasks(); // and all chests for which there are enough points then

void SetChestCollected(int threshold, bool isCollected); // in the state of the game, not on the servers

// The bonus for logging in; higher after watching a video ad or liking the game's page.
void CollectDailyBonus(std::function<void(bool isCollected)> answer, bool videoAd, bool facebookLike, bool autoClose);

} // namespace GameManager
