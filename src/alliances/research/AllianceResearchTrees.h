// Position and appearance of each research in the alliance's research trees.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "ui/widgets/TreeControl.h"

namespace AllianceResearchTrees {

const std::vector<TreePlace> &Of(AllianceResearch::ResearchType tree);
std::vector<int> Needs(int type); // researches required by its first level

TreeEntry ResearchEntry(int type);
TreeEntry ExpertiseEntry(int type);
void SetSeen(int type); // removes its mark as new

} // namespace AllianceResearchTrees
