#include "research/Troop.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"

constexpr int lastTier = 5;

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

QString TroopTypes::GetTroopType(int type) {
    constexpr const char *ids[] = {"", "infantry", "ranged", "cavalry", "siege"};
    return ids[type >= INFANTRY && type <= SIEGE ? type : 0];
}

QString TroopTypes::icons(int type) {
    const QString id = GetTroopType(type);
    return id.isEmpty() ? id : "icon_" + id;
}

QString TroopTypes::GetNameFromTierAndType(int tier, int type) {
    constexpr const char *terms[] = {"", "InfantryTroopsTier", "RangedTroopsTier", "CavalryTroopsTier",
                                     "SiegeTroopsTier"};
    if (type < INFANTRY || type > SIEGE) return {};
    const QString name = Localization::Text(terms[type] + QString::number(tier));
    return name.isEmpty() ? names(type) : name; // only newer versions know the tier
}

QString TroopTypes::Sprite(int tier, int type) {
    const bool isKnown = tier >= 1 && tier <= lastTier && type >= INFANTRY && type <= SIEGE;
    return isKnown ? QString("troop_tier_%1_%2").arg(tier).arg(type) : icons(type);
}

int TroopTypes::GetTierFromName(const QString &localizedName) {
    if (localizedName.isEmpty()) return 0;
    for (int tier = 1; tier <= lastTier; ++tier)
        for (const int type : {INFANTRY, RANGED, CAVALRY, SIEGE})
            if (GetNameFromTierAndType(tier, type) == localizedName) return tier;
    return 0;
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

int Troop::GetResearchTypeForTier(std::uint32_t tier, std::uint32_t type) {
    using namespace ResearchTypes;
    constexpr ResearchTypes::Type gates[][TroopTypes::SIEGE] = {
        {Military_Pikemen, Military_Longbowmen, Military_HeavyCavalry, Military_Ballista},
        {Military_ArmoredSwordsmen, Military_Crossbowmen, Military_Templars, Military_Catapult},
        {Military_RoyalGuard, Military_Musketeers, Military_WarElephants, Military_Trebuchet},
        {Military_InfantryTier5, Military_RangedTier5, Military_CavalryTier5, Military_SiegeTier5}};
    const bool isKnown = tier >= 2 && tier <= lastTier && type >= TroopTypes::INFANTRY && type <= TroopTypes::SIEGE;
    return isKnown ? gates[tier - 2][type - 1] : None;
}

static bool IsResearched(std::uint32_t tier, std::uint32_t type) {
    return Game::GetResearchLevel(Troop::GetResearchTypeForTier(tier, type)) > 0;
}

bool Troop::CanTrain() const { return Tier == 1 || IsResearched(Tier, Type); }
bool Troop::CanUpgrade() const { return IsResearched(Tier + 1, Type) && MaxLevelForUpgrade() > Tier; }

std::uint32_t Troop::MaxLevelForUpgrade() const {
    for (std::uint32_t tier = lastTier; tier > Tier; --tier)
        if (IsResearched(tier, Type) && GameManager::FindTroop(tier, Type)) return tier;
    return Tier;
}
