// Where each research stands in the alliance's trees, and how it looks there.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "ui/widgets/TreeControl.h"

namespace AllianceResearchTrees {

const std::vector<TreePlace> &Of(AllianceResearch::ResearchType tree);
std::vector<int> Needs(int type); // what its first level asks for

TreeEntry LookOfResearch(int type);
TreeEntry LookOfExpertise(int type);
void SetSeen(int type); // it is not new any more

} // namespace AllianceResearchTrees
