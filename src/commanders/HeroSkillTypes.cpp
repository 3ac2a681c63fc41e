#include "commanders/HeroSkillTypes.h"
#include "commanders/Commander.h"
#include "commanders/Hero.h"
#include "platform/Numbers.h"
#include "state/Bonuses.h"

namespace HeroSkillTypes {

namespace {

struct Skill {
    int group;
    Bonuses::Type bonus;
};
constexpr Skill skills[] = { // the first is skill 1
    {1, Bonuses::FoodProduction}, // Food_Production_1
    {2, Bonuses::TroopAttack}, // Troop_Attack_1
    {3, Bonuses::Construction}, // Construction_1
    {4, Bonuses::Research}, // Research_1
    {5, Bonuses::TroopTraining}, // Troop_Training_1
    {6, Bonuses::WoodProduction}, // Wood_Production_1
    {7, Bonuses::StoneProduction}, // Stone_Production_1
    {8, Bonuses::IronProduction}, // Iron_Production_1
    {9, Bonuses::SilverProduction}, // Silver_Production_1
    {10, Bonuses::RangedAttack}, // Ranged_Attack_1
    {11, Bonuses::SiegeAttack}, // Siege_Attack_1
    {12, Bonuses::CavalryAttack}, // Cavalry_Attack_1
    {13, Bonuses::InfantryAttack}, // Infantry_Attack_1
    {14, Bonuses::Gathering}, // Gather_1
    {15, Bonuses::TrapBuilding}, // Trap_Building_1
    {16, Bonuses::TroopHealth}, // Troop_Health_1
    {17, Bonuses::TroopDefense}, // Troop_Defense_1
    {18, Bonuses::TrapAttack}, // Trap_Attack_1
    {1, Bonuses::FoodProduction}, // Food_Production_2
    {6, Bonuses::WoodProduction}, // Wood_Production_2
    {8, Bonuses::IronProduction}, // Iron_Production_2
    {9, Bonuses::SilverProduction}, // Silver_Production_2
    {7, Bonuses::StoneProduction}, // Stone_Production_2
    {3, Bonuses::Construction}, // Construction_2
    {4, Bonuses::Research}, // Research_2
    {15, Bonuses::TrapBuilding}, // Trap_Building_2
    {18, Bonuses::TrapAttack}, // Trap_Attack_2
    {14, Bonuses::Gathering}, // Gather_2
    {13, Bonuses::InfantryAttack}, // Infantry_Attack_2
    {12, Bonuses::CavalryAttack}, // Cavalry_Attack_2
    {10, Bonuses::RangedAttack}, // Ranged_Attack_2
    {11, Bonuses::SiegeAttack}, // Siege_Attack_2
    {5, Bonuses::TroopTraining}, // Troop_Training_2
    {17, Bonuses::TroopDefense}, // Troop_Defense_2
    {16, Bonuses::TroopHealth}, // Troop_Health_2
    {8, Bonuses::IronProduction}, // Iron_Production_3
    {1, Bonuses::FoodProduction}, // Food_Production_3
    {6, Bonuses::WoodProduction}, // Wood_Production_3
    {7, Bonuses::StoneProduction}, // Stone_Production_3
    {9, Bonuses::SilverProduction}, // Silver_Production_3
    {19, Bonuses::InfantryDefense}, // Infantry_Defense
    {20, Bonuses::CavalryDefense}, // Cavalry_Defense
    {21, Bonuses::RangedDefense}, // Ranged_Defense
    {22, Bonuses::ResourceProduction}, // Resource_Production
    {23, Bonuses::TroopLoad}, // Troop_Load
    {2, Bonuses::TroopAttack}, // Troop_Attack_2
    {24, Bonuses::MarchSpeed}, // March_Speed
    {25, Bonuses::MonsterMarchSpeed}, // Monster_March_Speed
    {26, Bonuses::ResourceCapacity}, // Resource_Capacity
    {27, Bonuses::TroopHealthDebuff}, // Enemy_Health_Debuff
    {28, Bonuses::TroopDefenseDebuff}, // Enemy_Defense_Debuff
    {29, Bonuses::TroopAttackDebuff}, // Enemy_Attack_Debuff
    {30, Bonuses::InfantryHealth}, // Infantry_Health
    {31, Bonuses::CavalryHealth}, // Cavalry_Health
    {32, Bonuses::RangedHealth}, // Ranged_Health
    {33, Bonuses::RallyTroopAttack}, // Rally_Troop_Attack
    {34, Bonuses::RallyMarchSpeedDebuff}, // Rally_March_Speed_Debuff
};
constexpr int resourceProduction = 44; // adds to each resource of its own

float Sum(const auto &owner, const auto &counts, bool ofOneResource) {
    float sum = 0;
    for (int id = 1; const Skill &skill : skills) {
        if (counts(skill)) sum += owner.GetSkillValue(id);
        ++id;
    }
    return ofOneResource ? sum + owner.GetSkillValue(resourceProduction) : sum;
}

int GroupValue(const auto &owner, int group) {
    const bool ofOneResource = group == 1 || (group >= 6 && group <= 9);
    return Truncate<int>(Sum(owner, [group](const Skill &skill) { return skill.group == group; }, ofOneResource));
}

float BonusValue(const auto &owner, int type) {
    const bool ofOneResource =
        (type >= Bonuses::FoodProduction && type <= Bonuses::WoodProduction) || type == Bonuses::SilverProduction;
    return Sum(owner, [type](const Skill &skill) { return skill.bonus == type; }, ofOneResource);
}

} // namespace

int GetBonusValue(int group) { return GroupValue(Game::HeroHandler, group); }
int GetBonusValue(const Commander &commander, int group) { return GroupValue(commander, group); }
float GetBonusEquivalentValue(int bonusType) { return BonusValue(Game::HeroHandler, bonusType); }
float GetBonusEquivalentValue(const Commander &commander, int bonusType) { return BonusValue(commander, bonusType); }
float GetOwnBonusValue(const Commander &commander, int bonusType) {
    return Sum(commander, [bonusType](const Skill &skill) { return skill.bonus == bonusType; }, false);
}

} // namespace HeroSkillTypes
