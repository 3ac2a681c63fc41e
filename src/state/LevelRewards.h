// The rewards for completing a level of a building or of a research.
#pragma once
#include "platform/Json.h"

struct LevelRewards {
    std::uint32_t RewardPower = 0;
    OrderedMap<int, int> RewardItems;   // item id and count
    OrderedMap<QString, float> Rewards; // everything else, by name

  protected:
    // Skips the reward called ownName, which the derived class reads itself.
    void Read(Node rewards, std::string_view ownName);
};
