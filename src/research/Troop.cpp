#include "research/Troop.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"

QString TroopTypes::names(int type) {
    switch (type) {
    case INFANTRY:
        return ScriptLocalization::InfantryTroops();
    case RANGED:
        return ScriptLocalization::RangedTroops();
    case CAVALRY:
        return ScriptLocalization::CavalryTroops();
    case SIEGE:
        return ScriptLocalization::SiegeTroops();
    default:
        return {};
    }
}

QString TroopTypes::icons(int type) {
    constexpr const char *sprites[] = {"", "icon_infantry", "icon_ranged", "icon_cavalry", "icon_siege"};
    return sprites[type >= INFANTRY && type <= SIEGE ? type : 0];
}

QString TroopTypes::GetNameFromTierAndType(int tier, int type) {
    constexpr const char *terms[] = {"", "InfantryTroopsTier", "RangedTroopsTier", "CavalryTroopsTier",
                                     "SiegeTroopsTier"};
    return type >= INFANTRY && type <= SIEGE ? Localization::Text(terms[type] + QString::number(tier)) : QString();
}

namespace GameManager {
std::vector<Troop> troops;

const Troop *FindTroop(std::uint32_t tier, std::uint32_t type) {
    const auto troop =
        std::ranges::find_if(troops, [=](const Troop &entry) { return entry.Tier == tier && entry.Type == type; });
    return troop == troops.end() ? nullptr : &*troop;
}
} // namespace GameManager

namespace Game {
int MaxTroopsTierLevel = 0;
JsonPtr m_BattleRoyaleSelectedTroops;
} // namespace Game

void Troop::Read(Node json) {
    const Fields fields(json);
    fields("type", Type)("tier", Tier);
    if (Type < TroopTypes::INFANTRY || Type > TroopTypes::SIEGE) return;
    fields("attack", Attack)("defense", Defense)("health", Health)("speed", Speed)("realSpeed", RealSpeed)(
        "upkeep", Upkeep)("power", Power)("load", Load);
    Fields{json["trainRequirements"]}("resources", ResourcesNeededToTrain)("time", TimeNeededToTrain);
    Fields{json["healRequirements"]}("resources", ResourcesNeededToHeal)("time", TimeNeededToHeal);
    Fields{json["liberateRequirements"]}("liberationPass", LiberateCost);
}
