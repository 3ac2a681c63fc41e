#include "map/Monsters.h"

namespace Game {
::Monsters Monsters;
}

void MonsterHandler::Read(Node json) {
    const Fields fields(json);
    if (json["staminaCost"]) {
        fields("staminaCost", StaminaCost)("levels", monstersData);
    } else { // the older format is only the table of levels
        StaminaCost = 2000;
        Fields::ReadInto(json["levels"] ? json["levels"] : json, monstersData);
    }
    for (const auto &[level, monster] : monstersData) MaxMonsterLevel = std::max(MaxMonsterLevel, level);
}

MonsterCacheResource::MonsterType MonsterHandler::GetMonsterType(int level) const {
    using enum MonsterCacheResource::MonsterType;
    const Monster *monster = monstersData.Find(level);
    return monster && monster->type <= Dragon ? monster->type : None;
}

std::vector<int> MonsterHandler::GetRewardsForLevel(int level) const {
    const Monster *monster = monstersData.Find(level);
    return monster ? monster->rewards : std::vector<int>();
}

const TroopsData *MonsterHandler::GetMonsterTroops(int level) const {
    const Monster *monster = monstersData.Find(level);
    return monster ? &monster->troopsData : nullptr;
}
