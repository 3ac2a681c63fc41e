// Quests that take time: the player starts one of a type, waits, and collects its rewards. The servers replace them
// every few hours.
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
    QString GetTitle() const; // depends on the rarity, like its picture
    QString SpriteName() const;
    bool CanCollect(TimeBasedQuestType type) const; // completed, or VIP makes waiting unnecessary
};

using TimeBasedQuestList = QuestList<TimeBasedQuest, &TimeBasedQuest::Id>;

// Alliance quests are only for members, and VIP quests only for players with active VIP.
bool CanDoQuests(TimeBasedQuestType type);
// Whether the player's VIP level includes this privilege. Doesn't check that VIP is active.
bool VipCompletesQuests(TimeBasedQuestType type);

// The timer of a running quest.
struct QuestTimer : QueueTimer {
    QuestTimer(Node json, TimeBasedQuestType type);
    QString GetStringType() const override;

    const TimeBasedQuestType type;
};

// The state of all quests of one type.
struct QuestsOfType {
    TimeBasedQuestList &quests;
    std::shared_ptr<QuestTimer> &timer;
    DateTime &refreshDate; // when the servers replace them
};

namespace Game {
QuestsOfType QuestsOf(TimeBasedQuestType type);
}

namespace GameManager {

void SetQuestTimer(Node json, TimeBasedQuestType type);

// These report failures to the player and raise OnUpdateTimeBasedMissions at each change. Collected quests leave their
// list at once, and return if the servers refuse.
void StartTimeBasedQuest(int id, TimeBasedQuestType type, Button *button);
void CollectTimeBasedQuest(int id, TimeBasedQuestType type);
void CollectEachTimeBasedQuest(TimeBasedQuestType type); // one after the other; unused
// Needs a certain VIP level; other players are told how to reach it.
void CollectAllTimeBasedQuests(TimeBasedQuestType type);

} // namespace GameManager
