#include "research/Troop.h"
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

namespace GameManager {
std::vector<Troop> troops;
}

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
