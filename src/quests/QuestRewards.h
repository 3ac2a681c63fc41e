// The rewards of quests, and the form in which all windows show them.
#pragma once
#include "platform/Json.h"

struct MissionReward {
    QString Icon, Name;
    std::int64_t Value = 0; // seconds for speed-ups

    QString Text() const;
};
using RewardLines = std::vector<MissionReward>; // one for each icon

struct QuestRewards {
    int Power = 0, Gold = 0, AlliancePoints = 0;
    int TaskPoints = 0;                 // of daily tasks
    OrderedMap<QString, int> Resources; // "food", "wood" …
    OrderedMap<int, int> Items;

    void Read(Node json);
    // Includes the experience that the player's bonus adds.
    RewardLines Lines() const;
};

// Adds up the rewards of several quests.
void AddRewards(RewardLines &sum, const RewardLines &more);
template<class Quests> RewardLines SumOfRewards(const Quests &quests) {
    RewardLines sum;
    for (const auto &quest : quests) AddRewards(sum, quest.Rewards.Lines());
    return sum;
}

// Shows a notice with the rewards that the player has just received.
void ShowRewardNotice(const QString &title, const RewardLines &rewards);
