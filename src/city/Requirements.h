// What a construction or a research costs, needs and gives, and the price in gold of finishing anything at once.
#pragma once
#include "state/BuildRequirements.h"
#include "state/ResearchRequirements.h"

struct Requirements {
    ::BuildRequirementsData BuildRequirementsData;
    ::ResearchRequirementsData ResearchRequirementsData;
};

class InstantBuildCosts {
  public:
    std::vector<int> seconds; // the longest that each step covers
    std::vector<int> costs;   // its price

    void Read(Node json);
};

namespace Game {
extern Requirements m_Requirements;
extern InstantBuildCosts m_InstantBuildCosts;
} // namespace Game
