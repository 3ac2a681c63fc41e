// Members' commands for the alliance's research. Its new state arrives by pushes; the routines return the reply so that
// Ask() can report failures.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace GameManager {

enum class DonationKind { Gold, Resources, AllChances }; // AllChances donates resources once for each chance

// Donates to the next level or to the expertise.
Routine<Response> DonateToAlliance(AllianceResearchType type, bool isExpertise, DonationKind kind);
// The points multiplier of each donation in a reply; 1 for a plain one.
std::vector<int> DonationMultipliers(Node reply);

// For officers only.
Routine<Response> StartResearch(AllianceResearchType type); // the next level
Routine<Response> RecommendAllianceResearch(AllianceResearchType type, bool isExpertise);
Routine<Response> ActivateExpertise(AllianceResearchType type, int resourceId); // 0 if there is none to choose

} // namespace GameManager
