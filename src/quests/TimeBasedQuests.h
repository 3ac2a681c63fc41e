// Quests that take time: the player starts one of a kind, waits, and collects what it brings. Every few hours the
// servers replace them.
#pragma once
#include "quests/QuestList.h"
#include "quests/QuestRewards.h"
#include "state/QueueTimer.h"

class Button;

enum class TimeBasedQuestType : std::int32_t { Daily, Alliance, VIP };

struct TimeBasedQuest {
    enum class Category { None, Basic, Common, Uncommon, Rare, Epic, Legendary };
    enum class Status { None, Available, Started, Completed };

    int Id = 0;
    int TimeNeeded = 0; // seconds once started
    Category QuestRarity = Category::None;
    Status QuestStatus = Status::None;
    QuestRewards Rewards;

    void Read(Node json);
    QString GetTitle() const; // by its rarity, as is its picture
    QString SpriteName() const;
    bool CanCollect(TimeBasedQuestType type) const; // done, or the player's VIP spares the waiting
};

using TimeBasedQuestList = QuestList<TimeBasedQuest, &TimeBasedQuest::Id>;

bool VipCompletesQuests(TimeBasedQuestType type); // from the player's VIP level on, while VIP is active

// The one that runs.
struct QuestTimer : QueueTimer {
    QuestTimer(Node json, TimeBasedQuestType type);
    QString GetStringType() const override;

    const TimeBasedQuestType type;
};

// What is known of one kind.
struct QuestsOfType {
    TimeBasedQuestList &quests;
    std::shared_ptr<QuestTimer> &timer;
    DateTime &refreshDate; // when others take their place
};

namespace Game {
QuestsOfType QuestsOf(TimeBasedQuestType type);
}

namespace GameManager {

void SetQuestTimer(Node json, TimeBasedQuestType type);

// Failures are told, and OnUpdateTimeBasedMissions follows each change. What is collected leaves its list at once, and
// comes back when the servers refuse.
void StartTimeBasedQuest(int id, TimeBasedQuestType type, Button *button);
void CollectTimeBasedQuest(int id, TimeBasedQuestType type);
void CollectEachTimeBasedQuest(TimeBasedQuestType type); // one after the other; not in use
// For players whose VIP level allows it; others are told how to get there.
void CollectAllTimeBasedQuests(TimeBasedQuestType type);

} // namespace GameManager
