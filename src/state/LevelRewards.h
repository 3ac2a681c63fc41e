// What the completion of a level gives, of a building as of a research.
#pragma once
#include "platform/Json.h"

struct LevelRewards {
    std::uint32_t RewardPower = 0;
    OrderedMap<int, int> RewardItems;   // item id and count
    OrderedMap<QString, float> Rewards; // everything else, by name

  protected:
    // The level itself reads the reward of that name.
    void Read(Node rewards, std::string_view ownName);
};
