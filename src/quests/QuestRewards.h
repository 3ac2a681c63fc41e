// What quests bring, read once and shown alike wherever a quest is.
#pragma once
#include "platform/Json.h"

struct MissionReward {
    QString Icon, Name;
    std::int64_t Value = 0; // seconds for what speeds things up

    QString Text() const;
};
using RewardLines = std::vector<MissionReward>; // one for each icon

struct QuestRewards {
    int Power = 0, Gold = 0, AlliancePoints = 0;
    int TaskPoints = 0;                 // of daily tasks
    OrderedMap<QString, int> Resources; // "food", "wood" …
    OrderedMap<int, int> Items;

    void Read(Node json);
    // With the experience that the player's bonus adds.
    RewardLines Lines() const;
};

// Together with what other quests bring.
void AddRewards(RewardLines &sum, const RewardLines &more);
template<class Quests> RewardLines SumOfRewards(const Quests &quests) {
    RewardLines sum;
    for (const auto &quest : quests) AddRewards(sum, quest.Rewards.Lines());
    return sum;
}

// A notice of what the player has just got.
void TellRewards(const QString &title, const RewardLines &rewards);
