#include "bonuses/SentBonuses.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "platform/Numbers.h"
#include <cmath>

namespace {

namespace Text = ScriptLocalization;

enum Role { Nobody = 0, Mayor = 1, Defender = 2, GlobalBuff = 4 }; // who adds to the bonus

struct Entry {
    SentBonuses::Type type;
    QString (*name)();
    const char *icon; // nullptr: no icon; "": an icon that shows nothing
    int roles = Nobody;
};
constexpr Entry catalogue[] = {
    {SentBonuses::None, nullptr, ""},
    {SentBonuses::TroopTraining, Text::ResearchTrainingSpeed, "trainingSpeedBooster", Mayor},
    {SentBonuses::Research, Text::ResearchSpeedBonus, "researchSpeedBooster", Mayor},
    {SentBonuses::Construction, Text::ResearchConstruction, "constructionSpeedBooster", Mayor},
    {SentBonuses::FoodProduction, Text::FoodProduction, "foodProductionBooster", Mayor},
    {SentBonuses::StoneProduction, Text::StoneProduction, "stoneProductionBooster", Mayor},
    {SentBonuses::IronProduction, Text::IronProduction, "ironProductionBooster", Mayor},
    {SentBonuses::WoodProduction, Text::WoodProduction, "woodProductionBooster", Mayor},
    {SentBonuses::TroopLoad, Text::ResearchTroopLoad, "troopLoad"},
    {SentBonuses::MarchSpeed, Text::ResearchMarchSpeed, "marchSpeedBooster", GlobalBuff},
    {SentBonuses::Gathering, Text::ResearchGathering, "gatheringSpeedBooster"},
    {SentBonuses::GoldGatheringSpeed, Text::ResearchGoldGathering, "goldSpeed"},
    {SentBonuses::SilverProduction, Text::SilverProduction, "silverProductionBooster", Mayor},
    {SentBonuses::TroopAttack, Text::HeroSkillTroopAttack, "troopAttackBooster", Defender},
    {SentBonuses::TroopHealth, Text::HeroSkillTroopHealth, "troopHealthBooster", Defender},
    {SentBonuses::TroopDefense, Text::HeroSkillTroopDefense, "troopDefenseBooster_special", Defender},
    {SentBonuses::RangedAttack, Text::HeroSkillRangedAttack, "rangedAttack", Defender},
    {SentBonuses::SiegeAttack, Text::HeroSkillSiegeAttack, "siegeAttack", Defender},
    {SentBonuses::CavalryAttack, Text::HeroSkillCavalryAttack, "cavalryAttack", Defender},
    {SentBonuses::InfantryAttack, Text::HeroSkillInfantryAttack, "infantryAttack", Defender},
    {SentBonuses::TrapBuilding, Text::HeroSkillTrapBuilding, "trapBuilding"},
    {SentBonuses::TrapAttack, Text::HeroSkillTrapAttack, "trapAttack"},
    {SentBonuses::RangedDefense, Text::HeroSkillRangedDefense, "rangedDefense", Defender},
    {SentBonuses::SiegeDefense, Text::ResearchSiegeDefense, "siegeDefense", Defender},
    {SentBonuses::CavalryDefense, Text::HeroSkillCavalryDefense, "cavalryDefense", Defender},
    {SentBonuses::InfantryDefense, Text::HeroSkillInfantryDefense, "infantryDefense", Defender},
    {SentBonuses::UpkeepReduction, Text::HeroSkillUpkeepReduction, "upkeepReductionBooster", Mayor},
    {SentBonuses::MarchSize, Text::HeroSkillMarchSize, "marchSizeBooster"},
    {SentBonuses::TradeMarchSpeed, Text::HeroSkillTradeMarchSpeed, "", Mayor},
    {SentBonuses::Antiscout, Text::antiscoutBoosterTitle, "antiscoutBooster"},
    {SentBonuses::GatheringMarchSpeed, Text::ResearchGatheringMarchSpeed, "gatheringMarchSpeed"},
    {SentBonuses::MonsterMarchSpeed, Text::ResearchMonsterMarchSpeed, "monsterMarchSpeed"},
    {SentBonuses::TroopDefenseDebuff, Text::ResearchTroopDefenseDebuff, "troopDefenseDebuff", Defender},
    {SentBonuses::TroopHealthDebuff, Text::ResearchTroopHealthDebuff, "troopHealthDebuff", Defender},
    {SentBonuses::TroopAttackDebuff, Text::ResearchTroopAttackDebuff, "troopAttackDebuff", Defender},
    {SentBonuses::ResourceProduction, Text::HeroSkillAllResources, "resourceProduction", Mayor},
    {SentBonuses::ResourceCapacity, Text::HeroSkillResourceCapacity, "resourceCapacity", Mayor},
    {SentBonuses::InfantryHealth, Text::HeroSkillInfantryHealth, "infantryHealth", Defender},
    {SentBonuses::CavalryHealth, Text::HeroSkillCavalryHealth, "cavalryHealth", Defender},
    {SentBonuses::RangedHealth, Text::HeroSkillRangedHealth, "rangedHealth", Defender},
    {SentBonuses::RallyTroopAttack, Text::HeroSkillRallyTroopAttack, "rallyTroopAttack"},
    {SentBonuses::RallyMarchSpeedDebuff, Text::HeroSkillRallyMarchSpeedDebuff, "rallyMarchSpeedDebuff", Defender},
    {SentBonuses::CommanderXp, Text::LordXpBonus, "lordXpBooster"},
    {SentBonuses::SuppliesActiveTime, Text::ResearchSuppliesActiveTime, "suppliesActiveTime"},
    {SentBonuses::CavalryHealthDebuff, Text::ResearchCavalryHealthDebuff, nullptr, Defender},
    {SentBonuses::InfantryHealthDebuff, Text::ResearchInfantryHealthDebuff, nullptr, Defender},
    {SentBonuses::RangedHealthDebuff, Text::ResearchRangedHealthDebuff, nullptr, Defender},
    {SentBonuses::AllianceHelp, Text::ResearchAllianceHelp, nullptr},
    {SentBonuses::GreaterAlliance, Text::ResearchGreaterAlliance, nullptr},
    {SentBonuses::MonsterAttack, Text::ResearchMonsterAttack, nullptr},
    {SentBonuses::FoodGathering, Text::ResearchFoodGathering, nullptr},
    {SentBonuses::WoodGathering, Text::ResearchWoodGathering, nullptr},
    {SentBonuses::StoneGathering, Text::ResearchStoneGathering, nullptr},
    {SentBonuses::IronGathering, Text::ResearchIronGathering, nullptr},
    {SentBonuses::SilverGathering, Text::ResearchSilverGathering, nullptr},
    {SentBonuses::TroopHealing, Text::ResearchTroopHealing, nullptr, Mayor},
    {SentBonuses::ScoutMarchSpeed, Text::FeatureUnavailable, nullptr},
    {SentBonuses::RallyMarchSpeed, Text::AllianceResearchRallyMarchSpeedTitle, nullptr},
    {SentBonuses::SiegeHealth, Text::AllianceResearchSiegeHealthTitle, nullptr, Defender},
    {SentBonuses::SiegeHealthDebuff, Text::AllianceResearchSiegeHealthDebuffTitle, nullptr, Defender},
    {SentBonuses::FasterRallyPreparation, Text::AllianceResearchFasterRallyPreparationTitle, nullptr},
    {SentBonuses::AttackRallyCapacity, Text::ResearchAttackRallyCapacity, nullptr},
    {SentBonuses::HospitalCapacity, Text::hospitalCapacity, nullptr, Mayor | GlobalBuff},
    {SentBonuses::StaminaRecoverySpeed, Text::staminaRecoverySpeedBoosterTitle, nullptr},
    {SentBonuses::TrainCapacity, Text::trainingCapacityBoosterTitle, nullptr, Mayor},
    {SentBonuses::AllianceDonateBonus, Text::allianceDonationsCapacityTitle, nullptr},
    {SentBonuses::StaminaCostReductionSuper, Text::StaminaCostReductionSuperTitle, nullptr},
    {SentBonuses::VaultCapacity, Text::SwBuffsVaultCapacityBuffTitle, nullptr},
    {SentBonuses::PrisonCapacity, Text::SwBuffsPrisonCapacityBuffTitle, nullptr, Mayor | GlobalBuff},
    {SentBonuses::MonsterDefense, Text::MonsterDefense, nullptr},
    {SentBonuses::NotUsed3, nullptr, nullptr},
    {SentBonuses::MonumentTroopAttack, Text::HeroSkillTroopAttack, "troopAttackBooster"},
    {SentBonuses::MonumentTroopHealth, Text::HeroSkillTroopHealth, "troopHealthBooster"},
    {SentBonuses::MonumentTroopDefense, Text::HeroSkillTroopDefense, "troopDefenseBooster_special"},
    {SentBonuses::MonumentInfantryHealth, Text::HeroSkillInfantryHealth, "infantryHealth"},
    {SentBonuses::MonumentCavalryHealth, Text::HeroSkillCavalryHealth, "cavalryHealth"},
    {SentBonuses::MonumentRangedHealth, Text::HeroSkillRangedHealth, "rangedHealth"},
    {SentBonuses::MonumentMarchSize, Text::HeroSkillMarchSize, "marchSizeBooster"},
    {SentBonuses::MonumentSuppliesActiveTime, Text::ResearchSuppliesActiveTime, "suppliesActiveTime"},
    {SentBonuses::MonumentCavalryHealthDebuff, Text::ResearchCavalryHealthDebuff, "research_cavalry_health_debuff"},
    {SentBonuses::MonumentInfantryHealthDebuff, Text::ResearchInfantryHealthDebuff, "research_infantry_health_debuff"},
    {SentBonuses::MonumentRangedHealthDebuff, Text::ResearchRangedHealthDebuff, "rangedHealthDebuff"},
    {SentBonuses::MonumentTroopLoad, Text::ResearchTroopLoad, "troopLoad"},
    {SentBonuses::MonumentGatheringSpeed, Text::ResearchGathering, "gatheringSpeedBooster"},
    {SentBonuses::MonumentMonsterMarchSpeed, Text::ResearchMonsterMarchSpeed, "monsterMarchSpeed"},
    {SentBonuses::MonumentRallyMarchSpeed, Text::AllianceResearchRallyMarchSpeedTitle, "rallyMarchSpeed"},
    {SentBonuses::MonumentResourceProduction, Text::HeroSkillAllResources, "resourceProduction"},
    {SentBonuses::ReducedOccupationTimer, nullptr, nullptr},
    {SentBonuses::WonderMarchSpeed, Text::BonusWonderMarchSpeed, "wonderMarchSpeed"},
    {SentBonuses::ReturningMarchSpeed, Text::BonusReturnMarchSpeed, "returnMarchSpeed"},
};

const Entry *Find(int id) {
    for (const Entry &entry : catalogue)
        if (entry.type == id) return &entry;
    return nullptr;
}

bool HasRole(int id, Role role) {
    const Entry *entry = Find(id);
    return entry && (entry->roles & role);
}

} // namespace

SentBonuses::SentBonuses(Node json) {
    ForEach(json, [this](std::string_view key, Node value) {
        if (const std::int64_t type = ConvertJson::KeyToNumber(key); type >= 0 && type < count)
            percent_[type] = ConvertJson::ToDouble(value);
    });
}

const std::vector<SentBonuses::Type> &SentBonuses::Categories(CategoryTypes category) {
    static const std::vector<Type> categories[] = {
        {Construction, Research, TroopTraining, TrainCapacity, TroopHealing, HospitalCapacity, VaultCapacity,
         PrisonCapacity},
        {UpkeepReduction, FoodProduction, SilverProduction, IronProduction, StoneProduction, WoodProduction,
         ResourceProduction, ResourceCapacity},
        {MarchSize,          MarchSpeed,
         TroopAttack,        TroopHealth,
         TroopDefense,       TroopAttackDebuff,
         TroopDefenseDebuff, TroopHealthDebuff,
         InfantryAttack,     InfantryDefense,
         InfantryHealth,     InfantryHealthDebuff,
         RangedAttack,       RangedDefense,
         RangedHealth,       RangedHealthDebuff,
         CavalryAttack,      CavalryDefense,
         CavalryHealth,      CavalryHealthDebuff,
         SiegeAttack,        SiegeDefense,
         SiegeHealth,        SiegeHealthDebuff,
         RallyMarchSpeed,    RallyMarchSpeedDebuff,
         RallyTroopAttack,   FasterRallyPreparation,
         WonderMarchSpeed,   ReturningMarchSpeed},
        {TroopLoad, Gathering, GoldGatheringSpeed, GatheringMarchSpeed, MonsterMarchSpeed, TradeMarchSpeed,
         FoodGathering, WoodGathering, StoneGathering, IronGathering, SilverGathering, StaminaRecoverySpeed},
        {CommanderXp, SuppliesActiveTime},
    };
    return categories[static_cast<int>(category)];
}

bool SentBonuses::IsKnown(int id) {
    const Entry *entry = Find(id);
    return entry && entry->name;
}

QString SentBonuses::GetBonusLocalizedName(int id) { return IsKnown(id) ? Find(id)->name() : QString(); }

QString SentBonuses::GetBonusValueText(int id, float value) {
    const double number = value;
    return (value < 0 ? "" : "+") + Utils::FormatWithDecimals(number) + GetBonusUnit(id, number);
}

QString SentBonuses::GetBonusUnit(int id, double value) {
    if (id != FasterRallyPreparation) return "%";
    return Utils::WithUnit(QString(),
                           Utils::PluralFor(static_cast<std::int64_t>(value), Text::Second(), Text::Seconds()));
}

std::optional<QString> SentBonuses::GetBonusImageDetails(int id) {
    const Entry *entry = Find(id);
    return entry && entry->icon ? std::optional<QString>(entry->icon) : std::nullopt;
}

std::optional<QString> SentBonuses::GetBonusFlatImageDetails(int id) {
    switch (id) {
    case InfantryHealth:
        return "misc-talents-infantry-health";
    case CavalryHealth:
        return "misc-talents-cavalry-health";
    case RangedHealth:
        return "misc-talents-ranged-health";
    default:
        return {};
    }
}

bool SentBonuses::isMayorBonus(int id) { return HasRole(id, Mayor); }
bool SentBonuses::isDefenderBonus(int id) { return HasRole(id, Defender); }
bool SentBonuses::isGlobalBuff(int id) { return HasRole(id, GlobalBuff); }

int SentBonuses::Sent(Type type) const { return Truncate<int>(std::nearbyint(percent_[type])); }
