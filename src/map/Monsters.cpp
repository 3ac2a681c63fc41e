#include "map/Monsters.h"

namespace Game {
::Monsters Monsters;
}

void MonsterHandler::Read(Node json) {
    const Fields fields(json);
    if (json["staminaCost"]) {
        fields("staminaCost", StaminaCost)("levels", monstersData);
    } else { // the older form is the table of levels itself
        StaminaCost = 2000;
        Fields::ReadInto(json["levels"] ? json["levels"] : json, monstersData);
    }
    for (const auto &[level, monster] : monstersData) MaxMonsterLevel = std::max(MaxMonsterLevel, level);
}
