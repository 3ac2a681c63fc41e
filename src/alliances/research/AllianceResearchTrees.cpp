#include "alliances/research/AllianceResearchTrees.h"
#include "alliances/AllianceState.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"

using Tree = AllianceResearch::ResearchType;

namespace AllianceResearchTrees {

static TreePlace At(AllianceResearchType type, double column, int row) { return {static_cast<int>(type), column, row}; }

// clang-format off
const std::vector<TreePlace> &Of(Tree tree) {
    using enum AllianceResearchType;
    static const std::vector<TreePlace> none, economy{
        At(AllianceHelp, 1.5, 0),
        At(Construction, 0, 1), At(GreaterAlliance, 1.5, 1), At(Research, 3, 1),
        At(MonsterAttack, 0, 2), At(CommanderXp, 1.5, 2), At(MonsterMarchSpeed, 3, 2),
        At(FoodGathering, 0, 3), At(WoodGathering, 1, 3), At(StoneGathering, 2, 3), At(IronGathering, 3, 3),
        At(TroopLoad, 0, 4), At(SilverGathering, 1.5, 4), At(GatheringMarchSpeed, 3, 4),
        At(MonsterAttack2, 0, 5), At(TroopHealing, 1.5, 5), At(MonsterMarchSpeed2, 3, 5),
        At(FoodGathering2, 0, 6), At(WoodGathering2, 1, 6), At(StoneGathering2, 2, 6), At(IronGathering2, 3, 6),
        At(SilverGathering2, 0.5, 7), At(GreaterAlliance2, 2.5, 7),
    }, military{
        At(InfantryAttack, 0, 0), At(RangedAttack, 1, 0), At(CavalryAttack, 2, 0), At(SiegeAttack, 3, 0),
        At(MonsterMarchSpeed3, 1.5, 1),
        At(InfantryDefense, 0, 2), At(RangedDefense, 1, 2), At(CavalryDefense, 2, 2), At(SiegeDefense, 3, 2),
        At(RallyMarchSpeed, 1.5, 3),
        At(TroopAttackExpertise, 0, 4), At(MonsterMarchSpeedExpertise, 1, 4), At(HospitalCapacityExpertise, 2, 4), At(TroopDefenseExpertise, 3, 4),
        At(InfantryHealth, 0, 5), At(RangedHealth, 1, 5), At(CavalryHealth, 2, 5), At(SiegeHealth, 3, 5),
        At(RallyMarchSpeed2, 1.5, 6),
        At(MoreLordXpExpertise, 0, 7), At(GatheringSpeedExpertise, 1, 7), At(ResourcePointExpertise, 2, 7), At(AllianceShieldExpertise, 3, 7),
        At(InfantryHealthDebuff, 0, 8), At(RangedHealthDebuff, 1, 8), At(CavalryHealthDebuff, 2, 8), At(SiegeHealthDebuff, 3, 8),
        At(AllRallyCapacity, 0.5, 9), At(FasterRallyPreparation, 2.5, 9),
    }, expertise{
        At(TroopAttackExpertise, 0.5, 0), At(TroopDefenseExpertise, 2.5, 0),
        At(MonsterMarchSpeedExpertise, 0.5, 1), At(HospitalCapacityExpertise, 2.5, 1),
        At(MoreLordXpExpertise, 0.5, 2), At(GatheringSpeedExpertise, 2.5, 2),
        At(ResourcePointExpertise, 0.5, 3), At(AllianceShieldExpertise, 2.5, 3),
    };
    switch (tree) {
    case Tree::Economy: return economy;
    case Tree::Military: return military;
    case Tree::Expertise: return expertise;
    default: return none;
    }
}
// clang-format on

std::vector<int> Needs(int type) {
    std::vector<int> needs;
    if (const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type))
        for (const auto &need : research->Config.Levels.front()->PrerequisitesRequirements) needs.push_back(need.first);
    return needs;
}

static bool IsNew(const AllianceResearch &research) {
    return research.GetState() == ResearchState::Active
           && std::ranges::count(PrefsX::GetIntArray(Constants::ALLIANCE_RESEARCH_NEW_SEEN_ARRAY),
                                 static_cast<int>(research.Config.Type))
                  == 0;
}

void SetSeen(int type) {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
    if (!research || !IsNew(*research)) return;
    std::vector<int> seen = PrefsX::GetIntArray(Constants::ALLIANCE_RESEARCH_NEW_SEEN_ARRAY);
    seen.push_back(type);
    PrefsX::SetIntArray(Constants::ALLIANCE_RESEARCH_NEW_SEEN_ARRAY, seen);
}

static TreeEntry MakeEntry(const AllianceResearch &research, bool isExpertise) {
    TreeEntry entry{.title = research.GetResearchTitle(), .icon = research.GetIconName()};
    entry.level = research.Player.CurrentLevel;
    entry.maxLevel = research.Config.MaxLevel;
    entry.isRecommended =
        Game::OwnAlliance.RecommendedResearch == RecommendedAllianceResearch{research.Config.Type, isExpertise};
    if (entry.isRecommended && research.TakesDonations(isExpertise))
        entry.count = Game::OwnAlliance.AllianceResearchDonated.ChanceAmount();
    if (!isExpertise && Game::CanBegin(research)) entry.count = 1;
    entry.isNew = entry.count == 0 && IsNew(research);
    return entry;
}

TreeEntry ResearchEntry(int type) {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
    if (!research) return {};
    TreeEntry entry = MakeEntry(*research, false);
    entry.isLocked = research->GetState() == ResearchState::Locked;
    entry.isInProgress = research->GetState() == ResearchState::InProgress;
    entry.leadsOn = research->AreRequirementsMet();
    return entry;
}

TreeEntry ExpertiseEntry(int type) {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
    if (!research) return {};
    TreeEntry entry = MakeEntry(*research, true);
    entry.isLocked = research->Player.CurrentExpertiseLevel < 1;
    entry.isInProgress = research->IsExpertiseActive();
    entry.isNew = entry.isNew && !entry.isInProgress;
    return entry;
}

} // namespace AllianceResearchTrees
