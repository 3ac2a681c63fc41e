#include "commanders/HeroSkillTypes.h"
#include "bonuses/Bonuses.h"
#include "commanders/Commander.h"
#include "commanders/Hero.h"
#include "platform/Numbers.h"

namespace HeroSkillTypes {

namespace {

constexpr auto Economic = SkillKind::Economic, Military = SkillKind::Military, Trap = SkillKind::Trap;
const HeroSkillDetail skills[] = { // the first is skill 1
    {1, 1, Economic, Bonuses::FoodProduction, "HeroSkillFoodProduction"}, // Food_Production_1
    {1, 2, Military, Bonuses::TroopAttack, "HeroSkillTroopAttack"}, // Troop_Attack_1
    {1, 3, Economic, Bonuses::Construction, "HeroSkillConstruction"}, // Construction_1
    {1, 4, Economic, Bonuses::Research, "HeroSkillResearch"}, // Research_1
    {1, 5, Economic, Bonuses::TroopTraining, "HeroSkillTroopTraining"}, // Troop_Training_1
    {1, 6, Economic, Bonuses::WoodProduction, "HeroSkillWoodProduction"}, // Wood_Production_1
    {1, 7, Economic, Bonuses::StoneProduction, "HeroSkillStoneProduction"}, // Stone_Production_1
    {1, 8, Economic, Bonuses::IronProduction, "HeroSkillIronProduction"}, // Iron_Production_1
    {1, 9, Economic, Bonuses::SilverProduction, "HeroSkillSilverProduction"}, // Silver_Production_1
    {1, 10, Military, Bonuses::RangedAttack, "HeroSkillRangedAttack"}, // Ranged_Attack_1
    {1, 11, Military, Bonuses::SiegeAttack, "HeroSkillSiegeAttack"}, // Siege_Attack_1
    {1, 12, Military, Bonuses::CavalryAttack, "HeroSkillCavalryAttack"}, // Cavalry_Attack_1
    {1, 13, Military, Bonuses::InfantryAttack, "HeroSkillInfantryAttack"}, // Infantry_Attack_1
    {1, 14, Military, Bonuses::Gathering, "HeroSkillGathering"}, // Gather_1
    {1, 15, Trap, Bonuses::TrapBuilding, "HeroSkillTrapBuilding"}, // Trap_Building_1
    {1, 16, Military, Bonuses::TroopHealth, "HeroSkillTroopHealth"}, // Troop_Health_1
    {1, 17, Military, Bonuses::TroopDefense, "HeroSkillTroopDefense"}, // Troop_Defense_1
    {1, 18, Trap, Bonuses::TrapAttack, "HeroSkillTrapAttack"}, // Trap_Attack_1
    {2, 1, Economic, Bonuses::FoodProduction, "HeroSkillFoodProduction2"}, // Food_Production_2
    {2, 6, Economic, Bonuses::WoodProduction, "HeroSkillWoodProduction2"}, // Wood_Production_2
    {2, 8, Economic, Bonuses::IronProduction, "HeroSkillIronProduction2"}, // Iron_Production_2
    {2, 9, Economic, Bonuses::SilverProduction, "HeroSkillSilverProduction2"}, // Silver_Production_2
    {2, 7, Economic, Bonuses::StoneProduction, "HeroSkillStoneProduction2"}, // Stone_Production_2
    {2, 3, Economic, Bonuses::Construction, "HeroSkillConstruction2"}, // Construction_2
    {2, 4, Economic, Bonuses::Research, "HeroSkillResearch2"}, // Research_2
    {2, 15, Trap, Bonuses::TrapBuilding, "HeroSkillTrapBuilding2"}, // Trap_Building_2
    {2, 18, Trap, Bonuses::TrapAttack, "HeroSkillTrapAttack2"}, // Trap_Attack_2
    {2, 14, Military, Bonuses::Gathering, "HeroSkillGathering2"}, // Gather_2
    {2, 13, Military, Bonuses::InfantryAttack, "HeroSkillInfantryAttack2"}, // Infantry_Attack_2
    {2, 12, Military, Bonuses::CavalryAttack, "HeroSkillCavalryAttack2"}, // Cavalry_Attack_2
    {2, 10, Military, Bonuses::RangedAttack, "HeroSkillRangedAttack2"}, // Ranged_Attack_2
    {2, 11, Military, Bonuses::SiegeAttack, "HeroSkillSiegeAttack2"}, // Siege_Attack_2
    {2, 5, Economic, Bonuses::TroopTraining, "HeroSkillTroopTraining2"}, // Troop_Training_2
    {2, 17, Military, Bonuses::TroopDefense, "HeroSkillTroopDefense2"}, // Troop_Defense_2
    {2, 16, Military, Bonuses::TroopHealth, "HeroSkillTroopHealth2"}, // Troop_Health_2
    {3, 8, Economic, Bonuses::IronProduction, "HeroSkillIronProduction3"}, // Iron_Production_3
    {3, 1, Economic, Bonuses::FoodProduction, "HeroSkillFoodProduction3"}, // Food_Production_3
    {3, 6, Economic, Bonuses::WoodProduction, "HeroSkillWoodProduction3"}, // Wood_Production_3
    {3, 7, Economic, Bonuses::StoneProduction, "HeroSkillStoneProduction3"}, // Stone_Production_3
    {3, 9, Economic, Bonuses::SilverProduction, "HeroSkillSilverProduction3"}, // Silver_Production_3
    {1, 19, Military, Bonuses::InfantryDefense, "HeroSkillInfantryDefense"}, // Infantry_Defense
    {1, 20, Military, Bonuses::CavalryDefense, "HeroSkillCavalryDefense"}, // Cavalry_Defense
    {1, 21, Military, Bonuses::RangedDefense, "HeroSkillRangedDefense"}, // Ranged_Defense
    {1, 22, Economic, Bonuses::ResourceProduction, "HeroSkillAllResources"}, // Resource_Production
    {1, 23, Military, Bonuses::TroopLoad, "ResearchTroopLoad"}, // Troop_Load
    {2, 2, Military, Bonuses::TroopAttack, "HeroSkillTroopAttack2"}, // Troop_Attack_2
    {1, 24, Military, Bonuses::MarchSpeed, "HeroSkillMarchSpeed"}, // March_Speed
    {1, 25, Military, Bonuses::MonsterMarchSpeed, "HeroSkillMonsterMarchSpeed"}, // Monster_March_Speed
    {1, 26, Economic, Bonuses::ResourceCapacity, "HeroSkillResourceCapacity"}, // Resource_Capacity
    {1, 27, Military, Bonuses::TroopHealthDebuff, "ResearchTroopHealthDebuff"}, // Enemy_Health_Debuff
    {1, 28, Military, Bonuses::TroopDefenseDebuff, "HeroSkillTroopDefenseDebuff"}, // Enemy_Defense_Debuff
    {1, 29, Military, Bonuses::TroopAttackDebuff, "HeroSkillTroopAttackDebuff"}, // Enemy_Attack_Debuff
    {1, 30, Military, Bonuses::InfantryHealth, "HeroSkillInfantryHealth"}, // Infantry_Health
    {1, 31, Military, Bonuses::CavalryHealth, "HeroSkillCavalryHealth"}, // Cavalry_Health
    {1, 32, Military, Bonuses::RangedHealth, "HeroSkillRangedHealth"}, // Ranged_Health
    {1, 33, Military, Bonuses::RallyTroopAttack, "HeroSkillRallyTroopAttack"}, // Rally_Troop_Attack
    {1, 34, Military, Bonuses::RallyMarchSpeedDebuff, "HeroSkillRallyMarchSpeedDebuff"}, // Rally_March_Speed_Debuff
};
constexpr int resourceProduction = 44; // adds to each resource of its own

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
    return Truncate<int>(Sum(owner, [group](const HeroSkillDetail &skill) { return skill.Group == group; }, ofOneResource));
}

float BonusValue(const auto &owner, int type) {
    const bool ofOneResource =
        (type >= Bonuses::FoodProduction && type <= Bonuses::WoodProduction) || type == Bonuses::SilverProduction;
    return Sum(owner, [type](const HeroSkillDetail &skill) { return skill.BonusEquivalent == type; }, ofOneResource);
}

} // namespace

std::span<const HeroSkillDetail> HeroSkillDetails() { return skills; }

int GetBonusValue(int group) { return GroupValue(Game::HeroHandler, group); }
int GetBonusValue(const Commander &commander, int group) { return GroupValue(commander, group); }
float GetBonusEquivalentValue(int bonusType) { return BonusValue(Game::HeroHandler, bonusType); }
float GetBonusEquivalentValue(const Commander &commander, int bonusType) { return BonusValue(commander, bonusType); }
float GetOwnBonusValue(const Commander &commander, int bonusType) {
    return Sum(commander, [bonusType](const HeroSkillDetail &skill) { return skill.BonusEquivalent == bonusType; }, false);
}

} // namespace HeroSkillTypes
