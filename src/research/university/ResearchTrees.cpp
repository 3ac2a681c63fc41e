#include "research/university/ResearchTrees.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "research/Research.h"
#include "research/ResearchJobs.h"
#include "state/Resource.h"

using namespace ResearchTypes;

// clang-format off
const std::vector<TreePlace> &ResearchTrees::Of(Category category) {
    static const std::vector<TreePlace> none, economy{
        {Economy_Construction, 1.5, 0},
        {Economy_FoodProduction, 0.5, 1}, {Economy_WoodProduction, 2.5, 1},
        {Economy_StoneProduction, 0, 2}, {Economy_Gathering, 1.5, 2}, {Economy_IronProduction, 3, 2},
        {Economy_TroopLoad, 0.5, 3}, {Economy_MarchSpeed, 2.5, 3},
        {Economy_GoldGathering, 1.5, 4},
    }, military{
        {Military_Scout, 1.5, 0},
        {Military_TrainingSpeed, 1.5, 1},
        {Military_InfantryAttack, 0, 2}, {Military_RangedAttack, 1, 2}, {Military_CavalryAttack, 2, 2}, {Military_SiegeAttack, 3, 2},
        {Military_Pikemen, 0, 3}, {Military_Longbowmen, 1, 3}, {Military_HeavyCavalry, 2, 3}, {Military_Ballista, 3, 3},
        {Military_InfantryDefense, 0, 4}, {Military_RangedDefense, 1, 4}, {Military_CavalryDefense, 2, 4}, {Military_SiegeDefense, 3, 4},
        {Military_ArmoredSwordsmen, 0, 5}, {Military_Crossbowmen, 1, 5}, {Military_Templars, 2, 5}, {Military_Catapult, 3, 5},
        {Military_TroopHealth, 0.5, 6}, {Military_TroopDefense, 2.5, 6},
        {Military_RoyalGuard, 0, 7}, {Military_Musketeers, 1, 7}, {Military_WarElephants, 2, 7}, {Military_Trebuchet, 3, 7},
        {Military_InfantryHealth, 0, 8}, {Military_RangedHealth, 1, 8}, {Military_CavalryHealth, 2, 8},
        {Military_InfantryHealthDebuff, 0, 9}, {Military_RangedHealthDebuff, 1, 9}, {Military_CavalryHealthDebuff, 2, 9},
        {Military_InfantryTier5, 0, 10}, {Military_RangedTier5, 1, 10}, {Military_CavalryTier5, 2, 10}, {Military_SiegeTier5, 3, 10},
    }, combat{
        {Combat_AdvancedVault, 1.5, 0},
        {Combat_GatheringMarchSpeed, 0.5, 1}, {Combat_MonsterMarchSpeed, 2.5, 1},
        {Combat_MarchPreset, 0, 2}, {Combat_MarchSlot, 1.5, 2}, {Combat_EquipmentSkillPreset, 3, 2},
        {Combat_TroopAttack, 1.5, 3},
        {Combat_TroopAttackDebuff, 0, 4}, {Combat_TroopHealthDebuff, 1.5, 4}, {Combat_TroopDefenseDebuff, 3, 4},
        {Combat_EquipmentSlot, 1.5, 5},
        {Combat_AttackRallyCapacity, 0.5, 6}, {Combat_WonderRallyCapacity, 2.5, 6},
    }, supply{
        {Supply_UnlockSupplySlot, 1.5, 0},
        {Supply_SuppliesActiveTime, 1.5, 1},
        {Supply_TroopAttack2, 0, 2}, {Supply_TroopDefense2, 1.5, 2}, {Supply_TroopHealth2, 3, 2},
        {Supply_GatheringMarchSpeed2, 0.5, 3}, {Supply_MonsterMarchSpeed2, 2.5, 3},
        {Supply_EquipmentSlot2, 1.5, 4},
        {Supply_TroopAttackDebuff2, 0, 5}, {Supply_TroopDefenseDebuff2, 1, 5}, {Supply_TroopHealthDebuff2, 2, 5}, {Supply_RallyMarchSpeedDebuff2, 3, 5},
        {Supply_UnlockSupplySlot2, 1.5, 6},
        {Supply_SuppliesActiveTime2, 1.5, 7},
    };
    switch (category) {
    case Category::Economy: return economy;
    case Category::Military: return military;
    case Category::Combat: return combat;
    case Category::Supply: return supply;
    default: return none;
    }
}
// clang-format on

static bool AreMet(const OrderedMap<int, int> *needs, const std::function<std::int64_t(int)> &has) {
    return !needs || std::ranges::all_of(*needs, [&](const auto &need) { return has(need.first) >= need.second; });
}

std::vector<int> ResearchTrees::Needs(int research) {
    std::vector<int> needs;
    if (const auto *levels = Game::m_Requirements.ResearchRequirementsData.GetResearchesNeeded(research, 1))
        for (const auto &need : *levels) needs.push_back(need.first);
    return needs;
}

bool ResearchTrees::AreResearchTreeRequirementsMet(int research) {
    return AreMet(Game::m_Requirements.ResearchRequirementsData.GetResearchesNeeded(research, 1),
                  Game::GetResearchLevel);
}

bool ResearchTrees::ResearchAvailable(int research) {
    const int next = Game::GetResearchLevel(research) + 1;
    if (GameManager::isResearchInProgress() || research <= None || research >= count
        || next > Game::m_Researches[static_cast<std::size_t>(research)].MaxLevel)
        return false;
    const ResearchRequirementsData &levels = Game::m_Requirements.ResearchRequirementsData;
    return AreMet(levels.GetResearchesNeeded(research, next), Game::GetResearchLevel)
           && AreMet(levels.GetBuildingsNeeded(research, next),
                     [](int building) { return Game::City.m_BuildingsMaxLevel.Get(building); })
           && AreMet(levels.GetResourcesNeeded(research, next),
                     [](int resource) { return static_cast<std::int64_t>(Game::ResourceAmount(resource)); });
}
