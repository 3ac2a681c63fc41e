// The university's four trees: where each research stands in its own, and whether the player can begin it.
#pragma once
#include "research/ResearchTypes.h"
#include "ui/widgets/TreeControl.h"

namespace ResearchTrees {

const std::vector<TreePlace> &Of(ResearchTypes::Category category);
std::vector<int> Needs(int research); // what its first level asks for

bool AreResearchTreeRequirementsMet(int research); // of its first level: those researches
bool ResearchAvailable(int research);              // its next level could begin right now

} // namespace ResearchTrees
