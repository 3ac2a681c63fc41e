#include "commanders/HeroSkillTypes.h"
#include "bonuses/SentBonuses.h"
#include "commanders/Commander.h"
#include "commanders/Hero.h"
#include "platform/Numbers.h"

namespace HeroSkillTypes {

namespace {

constexpr auto Economic = SkillKind::Economic, Military = SkillKind::Military, Trap = SkillKind::Trap;
const HeroSkillDetail skills[] = {
    // the first is skill 1
    {1, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction", "food_production"}, // Food_Production_1
    {1, 2, Military, SentBonuses::TroopAttack, "HeroSkillTroopAttack", "troop_attack"},          // Troop_Attack_1
    {1, 3, Economic, SentBonuses::Construction, "HeroSkillConstruction", "construction_speed"},  // Construction_1
    {1, 4, Economic, SentBonuses::Research, "HeroSkillResearch", "research_speed"},              // Research_1
    {1, 5, Economic, SentBonuses::TroopTraining, "HeroSkillTroopTraining",
     "military_training_speed"},                                                                 // Troop_Training_1
    {1, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction", "wood_production"}, // Wood_Production_1
    {1, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction",
     "cotton_production"},                                                                       // Stone_Production_1
    {1, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction", "iron_production"}, // Iron_Production_1
    {1, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction",
     "greenbacks_production"}, // Silver_Production_1
    {1, 10, Military, SentBonuses::RangedAttack, "HeroSkillRangedAttack", "field_artillery_attack"}, // Ranged_Attack_1
    {1, 11, Military, SentBonuses::SiegeAttack, "HeroSkillSiegeAttack", "siege_attack"},             // Siege_Attack_1
    {1, 12, Military, SentBonuses::CavalryAttack, "HeroSkillCavalryAttack", "cavalry_attack"},       // Cavalry_Attack_1
    {1, 13, Military, SentBonuses::InfantryAttack, "HeroSkillInfantryAttack", "infantry_attack"}, // Infantry_Attack_1
    {1, 14, Military, SentBonuses::Gathering, "HeroSkillGathering", "gathering_speed"},           // Gather_1
    {1, 15, Trap, SentBonuses::TrapBuilding, "HeroSkillTrapBuilding", "troop_defense"},           // Trap_Building_1
    {1, 16, Military, SentBonuses::TroopHealth, "HeroSkillTroopHealth", "troop_health"},          // Troop_Health_1
    {1, 17, Military, SentBonuses::TroopDefense, "HeroSkillTroopDefense", "troop_defense"},       // Troop_Defense_1
    {1, 18, Trap, SentBonuses::TrapAttack, "HeroSkillTrapAttack", "troop_attack"},                // Trap_Attack_1
    {2, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction2", "food_production"}, // Food_Production_2
    {2, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction2", "wood_production"}, // Wood_Production_2
    {2, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction2", "iron_production"}, // Iron_Production_2
    {2, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction2",
     "greenbacks_production"}, // Silver_Production_2
    {2, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction2",
     "cotton_production"},                                                                         // Stone_Production_2
    {2, 3, Economic, SentBonuses::Construction, "HeroSkillConstruction2", "construction_speed"},   // Construction_2
    {2, 4, Economic, SentBonuses::Research, "HeroSkillResearch2", "research_speed"},               // Research_2
    {2, 15, Trap, SentBonuses::TrapBuilding, "HeroSkillTrapBuilding2", "troop_defense"},           // Trap_Building_2
    {2, 18, Trap, SentBonuses::TrapAttack, "HeroSkillTrapAttack2", "troop_attack"},                // Trap_Attack_2
    {2, 14, Military, SentBonuses::Gathering, "HeroSkillGathering2", "gathering_speed"},           // Gather_2
    {2, 13, Military, SentBonuses::InfantryAttack, "HeroSkillInfantryAttack2", "infantry_attack"}, // Infantry_Attack_2
    {2, 12, Military, SentBonuses::CavalryAttack, "HeroSkillCavalryAttack2", "cavalry_attack"},    // Cavalry_Attack_2
    {2, 10, Military, SentBonuses::RangedAttack, "HeroSkillRangedAttack2", "field_artillery_attack"}, // Ranged_Attack_2
    {2, 11, Military, SentBonuses::SiegeAttack, "HeroSkillSiegeAttack2", "siege_attack"},             // Siege_Attack_2
    {2, 5, Economic, SentBonuses::TroopTraining, "HeroSkillTroopTraining2",
     "military_training_speed"},                                                                  // Troop_Training_2
    {2, 17, Military, SentBonuses::TroopDefense, "HeroSkillTroopDefense2", "troop_defense"},      // Troop_Defense_2
    {2, 16, Military, SentBonuses::TroopHealth, "HeroSkillTroopHealth2", "troop_health"},         // Troop_Health_2
    {3, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction3", "iron_production"}, // Iron_Production_3
    {3, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction3", "food_production"}, // Food_Production_3
    {3, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction3", "wood_production"}, // Wood_Production_3
    {3, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction3",
     "cotton_production"}, // Stone_Production_3
    {3, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction3",
     "greenbacks_production"}, // Silver_Production_3
    {1, 19, Military, SentBonuses::InfantryDefense, "HeroSkillInfantryDefense", "infantry_defense"}, // Infantry_Defense
    {1, 20, Military, SentBonuses::CavalryDefense, "HeroSkillCavalryDefense", "cavalry_defense"},    // Cavalry_Defense
    {1, 21, Military, SentBonuses::RangedDefense, "HeroSkillRangedDefense",
     "field_artillery_defense"}, // Ranged_Defense
    {1, 22, Economic, SentBonuses::ResourceProduction, "HeroSkillAllResources",
     "resource_production"}, // Resource_Production
    {1, 23, Military, SentBonuses::TroopLoad, "ResearchTroopLoad", "troop_load",
     "HeroSkillTroopLoadToolTip"},                                                       // Troop_Load
    {2, 2, Military, SentBonuses::TroopAttack, "HeroSkillTroopAttack2", "troop_attack"}, // Troop_Attack_2
    {1, 24, Military, SentBonuses::MarchSpeed, "HeroSkillMarchSpeed", "march_speed"},    // March_Speed
    {1, 25, Military, SentBonuses::MonsterMarchSpeed, "HeroSkillMonsterMarchSpeed",
     "monster_march_speed"}, // Monster_March_Speed
    {1, 26, Economic, SentBonuses::ResourceCapacity, "HeroSkillResourceCapacity",
     "resource_capacity"}, // Resource_Capacity
    {1, 27, Military, SentBonuses::TroopHealthDebuff, "ResearchTroopHealthDebuff", "enemy_health_debuff",
     "HeroSkillTroopHealthDebuffToolTip"}, // Enemy_Health_Debuff
    {1, 28, Military, SentBonuses::TroopDefenseDebuff, "HeroSkillTroopDefenseDebuff",
     "enemy_defense_debuff"}, // Enemy_Defense_Debuff
    {1, 29, Military, SentBonuses::TroopAttackDebuff, "HeroSkillTroopAttackDebuff",
     "enemy_attack_debuff"},                                                                      // Enemy_Attack_Debuff
    {1, 30, Military, SentBonuses::InfantryHealth, "HeroSkillInfantryHealth", "infantry_health"}, // Infantry_Health
    {1, 31, Military, SentBonuses::CavalryHealth, "HeroSkillCavalryHealth", "cavalry_health"},    // Cavalry_Health
    {1, 32, Military, SentBonuses::RangedHealth, "HeroSkillRangedHealth", "field_artillery_health"}, // Ranged_Health
    {1, 33, Military, SentBonuses::RallyTroopAttack, "HeroSkillRallyTroopAttack", "attack_rally_capacity",
     "HeroSkillRallyTroopAttackTooltip"}, // Rally_Troop_Attack
    {1, 34, Military, SentBonuses::RallyMarchSpeedDebuff, "HeroSkillRallyMarchSpeedDebuff", "rally_march_speed_debuff",
     "HeroSkillRallyMarchSpeedDebuffTooltip"}, // Rally_March_Speed_Debuff
};
constexpr int resourceProduction = 44; // the skill that adds to every resource

float Sum(const auto &owner, const auto &counts, bool ofOneResource) {
    float sum = 0;
    for (int id = 1; const HeroSkillDetail &skill : skills) {
        if (counts(skill)) sum += owner.GetSkillValue(id);
        ++id;
    }
    return ofOneResource ? sum + owner.GetSkillValue(resourceProduction) : sum;
}

int GroupValue(const auto &owner, int group) {
    const bool ofOneResource = group == 1 || (group >= 6 && group <= 9);
    return Truncate<int>(Sum(
        owner, [group](const HeroSkillDetail &skill) { return skill.Group == group; }, ofOneResource));
}

float BonusValue(const auto &owner, int type) {
    const bool ofOneResource = (type >= SentBonuses::FoodProduction && type <= SentBonuses::WoodProduction)
                               || type == SentBonuses::SilverProduction;
    return Sum(
        owner, [type](const HeroSkillDetail &skill) { return skill.BonusEquivalent == type; }, ofOneResource);
}

} // namespace

std::span<const HeroSkillDetail> HeroSkillDetails() { return skills; }

int GetBonusValue(int group) { return GroupValue(Game::HeroHandler, group); }
int GetBonusValue(const Commander &commander, int group) { return GroupValue(commander, group); }
float GetBonusEquivalentValue(int bonusType) { return BonusValue(Game::HeroHandler, bonusType); }
float GetBonusEquivalentValue(const Commander &commander, int bonusType) { return BonusValue(commander, bonusType); }
float GetOwnBonusValue(const Commander &commander, int bonusType) {
    return Sum(
        commander, [bonusType](const HeroSkillDetail &skill) { return skill.BonusEquivalent == bonusType; }, false);
}

} // namespace HeroSkillTypes
