// The university's four trees: the place of each research, and whether the player can begin it.
#pragma once
#include "research/ResearchTypes.h"
#include "ui/widgets/TreeControl.h"

namespace ResearchTrees {

const std::vector<TreePlace> &Of(ResearchTypes::Category category);
std::vector<int> Needs(int research); // the researches that its first level needs

bool AreResearchTreeRequirementsMet(int research); // whether the player has those researches
bool ResearchAvailable(int research);              // its next level could begin right now

} // namespace ResearchTrees
