#include "state/LevelRewards.h"

void LevelRewards::Read(Node rewards, std::string_view ownName) {
    for (const auto &[name, value] : rewards.Members()) {
        if (name == "power") {
            RewardPower = ConvertJson::ToUInt32(value);
        } else if (name == "items") {
            for (const json::value &items : Node(value).Elements())
                for (const auto &[id, count] : Node(items).Members())
                    RewardItems.Add(ConvertJson::KeyTo<int>(id), ConvertJson::ToInt32(count));
        } else if (name != ownName) {
            Rewards.Add(ConvertJson::KeyTo<QString>(name), ConvertJson::ToFloat(value));
        }
    }
}
