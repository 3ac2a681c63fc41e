#include "map/Monsters.h"
#include "core/GameManager.h"
#include "events/EventTheme.h"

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

QString Monsters::FigureOf(const MonsterCacheResource &monster) {
    return FigureOf(monster.Level, monster.MonsterKingdomType, GameManager::EventTheme);
}

QString Monsters::FigureOf(int level, KingdomsHandler::MonsterKingdomType kingdom, EventTheme theme) {
    using Type = MonsterCacheResource::MonsterType;
    constexpr EventTheme feasts[] = {EventTheme::Halloween, EventTheme::Christmas, EventTheme::Chinese,
                                     EventTheme::easter};
    const QString season = std::ranges::count(feasts, theme) ? TermOf(theme).toLower() + '_' : QString();
    const Type type = Of(kingdom).GetMonsterType(level);
    if (type == Type::Dragon) return season + "dragon_monster";
    if (kingdom == KingdomsHandler::MonsterKingdomType::Super)
        return type == Type::Ogre ? "parrot_monster" : "heavy_coast_monster";
    return season + (type == Type::Ogre ? "ogre_monster" : "wraith_monster"); // unknown ones look as on the map
}
