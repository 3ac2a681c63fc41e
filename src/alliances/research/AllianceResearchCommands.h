// What members do for the common research. What comes of it reaches the client by pushes; the routines only wait for
// the reply, for Ask() to tell of it.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace GameManager {

enum class DonationKind { Gold, Resources, AllChances }; // once, once, or as often as there are chances

// To the next level, or to the expertise.
Routine<Response> DonateToAlliance(AllianceResearchType type, bool isExpertise, DonationKind kind);
// How much each donation of a reply was worth: 1 for a plain one.
std::vector<int> CriticalChancesOf(Node reply);

// Those of officers.
Routine<Response> StartResearch(AllianceResearchType type); // its next level
Routine<Response> RecommendAllianceResearch(AllianceResearchType type, bool isExpertise);
Routine<Response> ActivateExpertise(AllianceResearchType type, int resourceId); // 0 where there is none to choose

} // namespace GameManager
