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
    {1, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction"},                    // Food_Production_1
    {1, 2, Military, SentBonuses::TroopAttack, "HeroSkillTroopAttack"},                          // Troop_Attack_1
    {1, 3, Economic, SentBonuses::Construction, "HeroSkillConstruction"},                        // Construction_1
    {1, 4, Economic, SentBonuses::Research, "HeroSkillResearch"},                                // Research_1
    {1, 5, Economic, SentBonuses::TroopTraining, "HeroSkillTroopTraining"},                      // Troop_Training_1
    {1, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction"},                    // Wood_Production_1
    {1, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction"},                  // Stone_Production_1
    {1, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction"},                    // Iron_Production_1
    {1, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction"},                // Silver_Production_1
    {1, 10, Military, SentBonuses::RangedAttack, "HeroSkillRangedAttack"},                       // Ranged_Attack_1
    {1, 11, Military, SentBonuses::SiegeAttack, "HeroSkillSiegeAttack"},                         // Siege_Attack_1
    {1, 12, Military, SentBonuses::CavalryAttack, "HeroSkillCavalryAttack"},                     // Cavalry_Attack_1
    {1, 13, Military, SentBonuses::InfantryAttack, "HeroSkillInfantryAttack"},                   // Infantry_Attack_1
    {1, 14, Military, SentBonuses::Gathering, "HeroSkillGathering"},                             // Gather_1
    {1, 15, Trap, SentBonuses::TrapBuilding, "HeroSkillTrapBuilding"},                           // Trap_Building_1
    {1, 16, Military, SentBonuses::TroopHealth, "HeroSkillTroopHealth"},                         // Troop_Health_1
    {1, 17, Military, SentBonuses::TroopDefense, "HeroSkillTroopDefense"},                       // Troop_Defense_1
    {1, 18, Trap, SentBonuses::TrapAttack, "HeroSkillTrapAttack"},                               // Trap_Attack_1
    {2, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction2"},                   // Food_Production_2
    {2, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction2"},                   // Wood_Production_2
    {2, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction2"},                   // Iron_Production_2
    {2, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction2"},               // Silver_Production_2
    {2, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction2"},                 // Stone_Production_2
    {2, 3, Economic, SentBonuses::Construction, "HeroSkillConstruction2"},                       // Construction_2
    {2, 4, Economic, SentBonuses::Research, "HeroSkillResearch2"},                               // Research_2
    {2, 15, Trap, SentBonuses::TrapBuilding, "HeroSkillTrapBuilding2"},                          // Trap_Building_2
    {2, 18, Trap, SentBonuses::TrapAttack, "HeroSkillTrapAttack2"},                              // Trap_Attack_2
    {2, 14, Military, SentBonuses::Gathering, "HeroSkillGathering2"},                            // Gather_2
    {2, 13, Military, SentBonuses::InfantryAttack, "HeroSkillInfantryAttack2"},                  // Infantry_Attack_2
    {2, 12, Military, SentBonuses::CavalryAttack, "HeroSkillCavalryAttack2"},                    // Cavalry_Attack_2
    {2, 10, Military, SentBonuses::RangedAttack, "HeroSkillRangedAttack2"},                      // Ranged_Attack_2
    {2, 11, Military, SentBonuses::SiegeAttack, "HeroSkillSiegeAttack2"},                        // Siege_Attack_2
    {2, 5, Economic, SentBonuses::TroopTraining, "HeroSkillTroopTraining2"},                     // Troop_Training_2
    {2, 17, Military, SentBonuses::TroopDefense, "HeroSkillTroopDefense2"},                      // Troop_Defense_2
    {2, 16, Military, SentBonuses::TroopHealth, "HeroSkillTroopHealth2"},                        // Troop_Health_2
    {3, 8, Economic, SentBonuses::IronProduction, "HeroSkillIronProduction3"},                   // Iron_Production_3
    {3, 1, Economic, SentBonuses::FoodProduction, "HeroSkillFoodProduction3"},                   // Food_Production_3
    {3, 6, Economic, SentBonuses::WoodProduction, "HeroSkillWoodProduction3"},                   // Wood_Production_3
    {3, 7, Economic, SentBonuses::StoneProduction, "HeroSkillStoneProduction3"},                 // Stone_Production_3
    {3, 9, Economic, SentBonuses::SilverProduction, "HeroSkillSilverProduction3"},               // Silver_Production_3
    {1, 19, Military, SentBonuses::InfantryDefense, "HeroSkillInfantryDefense"},                 // Infantry_Defense
    {1, 20, Military, SentBonuses::CavalryDefense, "HeroSkillCavalryDefense"},                   // Cavalry_Defense
    {1, 21, Military, SentBonuses::RangedDefense, "HeroSkillRangedDefense"},                     // Ranged_Defense
    {1, 22, Economic, SentBonuses::ResourceProduction, "HeroSkillAllResources"},                 // Resource_Production
    {1, 23, Military, SentBonuses::TroopLoad, "ResearchTroopLoad", "HeroSkillTroopLoadToolTip"}, // Troop_Load
    {2, 2, Military, SentBonuses::TroopAttack, "HeroSkillTroopAttack2"},                         // Troop_Attack_2
    {1, 24, Military, SentBonuses::MarchSpeed, "HeroSkillMarchSpeed"},                           // March_Speed
    {1, 25, Military, SentBonuses::MonsterMarchSpeed, "HeroSkillMonsterMarchSpeed"},             // Monster_March_Speed
    {1, 26, Economic, SentBonuses::ResourceCapacity, "HeroSkillResourceCapacity"},               // Resource_Capacity
    {1, 27, Military, SentBonuses::TroopHealthDebuff, "ResearchTroopHealthDebuff",
     "HeroSkillTroopHealthDebuffToolTip"},                                             // Enemy_Health_Debuff
    {1, 28, Military, SentBonuses::TroopDefenseDebuff, "HeroSkillTroopDefenseDebuff"}, // Enemy_Defense_Debuff
    {1, 29, Military, SentBonuses::TroopAttackDebuff, "HeroSkillTroopAttackDebuff"},   // Enemy_Attack_Debuff
    {1, 30, Military, SentBonuses::InfantryHealth, "HeroSkillInfantryHealth"},         // Infantry_Health
    {1, 31, Military, SentBonuses::CavalryHealth, "HeroSkillCavalryHealth"},           // Cavalry_Health
    {1, 32, Military, SentBonuses::RangedHealth, "HeroSkillRangedHealth"},             // Ranged_Health
    {1, 33, Military, SentBonuses::RallyTroopAttack, "HeroSkillRallyTroopAttack",
     "HeroSkillRallyTroopAttackTooltip"}, // Rally_Troop_Attack
    {1, 34, Military, SentBonuses::RallyMarchSpeedDebuff, "HeroSkillRallyMarchSpeedDebuff",
     "HeroSkillRallyMarchSpeedDebuffTooltip"}, // Rally_March_Speed_Debuff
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
