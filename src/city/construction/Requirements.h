// What a construction or a research costs, requires and gives, and the price in gold of finishing any job instantly.
#pragma once
#include "city/construction/BuildRequirements.h"
#include "research/ResearchRequirements.h"

class Requirements {
  public:
    enum RequirementType { None, Construction, Research };

    ::BuildRequirementsData BuildRequirementsData;
    ::ResearchRequirementsData ResearchRequirementsData;

  private:
    template<class Question> auto Ask(RequirementType kind, Question question) const {
        return kind == Construction ? question(BuildRequirementsData) : question(ResearchRequirementsData);
    }

  public:
    // The values that buildings and researches share, by the number of either. For undefined levels, the results are
    // those of the two tables above.
    auto GetResourcesNeeded(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetResourcesNeeded(type, level); });
    }
    auto GetBuildingsNeeded(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetBuildingsNeeded(type, level); });
    }
    auto GetRewardItems(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetRewardItems(type, level); });
    }
    auto GetRewards(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetRewards(type, level); });
    }
    auto GetRewardPower(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetRewardPower(type, level); });
    }
    auto GetTimeNeeded(RequirementType kind, int type, int level) const {
        return Ask(kind, [=](const auto &levels) { return levels.GetTimeNeeded(type, level); });
    }
    const OrderedMap<int, int> *GetItemsNeeded(RequirementType kind, int type, int level) const {
        return kind == Construction ? BuildRequirementsData.GetItems(type, level) : nullptr;
    }
    const OrderedMap<int, int> *GetResourcesRewards(RequirementType kind, int type, int level) const {
        return kind == Construction ? BuildRequirementsData.GetResourcesRewards(type, level) : nullptr;
    }
    std::optional<OrderedMap<QString, int>> GetBonuses(RequirementType kind, int type, int level) const {
        if (kind != Construction) return ResearchRequirementsData.GetBonuses(type, level);
        const auto *bonuses = BuildRequirementsData.GetBonuses(type, level);
        return bonuses ? std::optional(*bonuses) : std::nullopt;
    }
};

class InstantBuildCosts {
  public:
    std::vector<int> seconds; // the longest time that each price step covers
    std::vector<int> costs;   // the price of each step

    void Read(Node json);
    std::optional<int> getGoldNeeded(int realTime) const; // none without a price list
    std::optional<int> ToFinish(int secondsLeft) const;   // the same, but 0 for a finished job
};

namespace Game {
extern Requirements m_Requirements;
extern InstantBuildCosts m_InstantBuildCosts;
} // namespace Game
