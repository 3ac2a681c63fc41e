// Events raised when alliance data changes. See core/ChangeEvents.h for their use.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class Alliance;
class AllianceMember;
class AllianceResearch;

namespace GameManager {

inline Event<> UpdateAlliancePoints, UpdateHelpRequestsView, UpdateAllianceApplications, OnUpdateAllianceInvites,
    OnDeclineInvitation, UpdateAllianceGifts, UpdateAllianceGiftLevel, UpdateAllianceResearchDonations,
    OnRefreshAllianceResearch;
inline Event<int> OnKickAllianceMember;
inline Event<const std::vector<AllianceMember> &> UpdateAllianceMembers;
inline Event<const Alliance *> UpdateAlliance; // the player's own; null without one
inline Event<const std::vector<Alliance> &> UpdateJoinAlliances;

// Unused: never raised, or without subscribers.
inline Event<> UpdateAllianceResearchCurrentResearch;
inline Event<const QString &> UpdateAllianceCountry;
inline Event<Node> UpdateAllianceInvites;
inline Event<AllianceResearch &> OnChangeAllianceResearch;

} // namespace GameManager
