// What the members of an alliance have in common: a panel of "Window - Alliance", which one line makes known beside its
// class:
//
//     static const AllianceContent content(AllianceWindowType::AllianceGifts,
//                                          "Client/Alliances/UIModalAllianceGifts.qml");
//
// ui/framework/Panels.h tells the rest. AllianceDoors::OpenAlliance leads there from anywhere in the game.
#pragma once
#include "ui/framework/Panels.h"

enum class AllianceWindowType {
    Menu,
    Warehouse,
    ChooseAlliance,
    Reinforce,
    Members,
    MembersStats,
    AllianceGifts,
    ManageAlliance,
    AllianceRecruitment, // the panel of the next two
    AllianceApplicants,
    AllianceInvites,
    OtherAlliances,
    HelpRequests,
    AllianceBuildings
};

using AllianceContent = Panel<AllianceWindowType>;

// A panel that shows several of them is told which, each time before it is seen.
class AllianceViews {
  public:
    virtual ~AllianceViews() = default;
    virtual void SetViewType(AllianceWindowType type) = 0;
};
