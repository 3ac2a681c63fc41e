// Events raised when alliance data changes. See core/ChangeEvents.h for their use.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class Alliance;
class AllianceMember;
class AllianceResearch;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateAlliancePoints, UpdateHelpRequestsView, UpdateAllianceApplications, OnUpdateAllianceInvites,
    UpdateAllianceGifts, UpdateAllianceGiftLevel, UpdateAllianceResearchDonations, OnRefreshAllianceResearch;
CHANGE_EVENT Event<int> OnKickAllianceMember;
CHANGE_EVENT Event<const std::vector<AllianceMember> &> UpdateAllianceMembers;
CHANGE_EVENT Event<const Alliance *> UpdateAlliance; // the player's own; null without one
CHANGE_EVENT Event<const std::vector<Alliance> &> UpdateJoinAlliances;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> UpdateAllianceResearchCurrentResearch;
CHANGE_EVENT Event<const QString &> UpdateAllianceCountry;
CHANGE_EVENT Event<Node> UpdateAllianceInvites;
CHANGE_EVENT Event<AllianceResearch &> OnChangeAllianceResearch;

} // namespace GameManager

#undef CHANGE_EVENT
