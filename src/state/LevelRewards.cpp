#include "state/LevelRewards.h"

void LevelRewards::Read(Node rewards, std::string_view ownName) {
    ForEach(rewards, [&](std::string_view name, Node value) {
        if (name == "power") {
            RewardPower = ConvertJson::ToUInt32(value);
        } else if (name == "items") {
            ForEach(value, [this](Node items) {
                for (const auto &[id, count] : items.Members())
                    RewardItems.Add(ConvertJson::KeyTo<int>(id), ConvertJson::ToInt32(count));
            });
        } else if (name != ownName) {
            Rewards.Add(ConvertJson::KeyTo<QString>(name), ConvertJson::ToFloat(value));
        }
    });
}
