// A panel of "Window - Alliance". One line beside its class registers it:
//
//     static const AllianceContent content(AllianceWindowType::AllianceGifts,
//                                          "Client/Alliances/UIModalAllianceGifts.qml");
//
// See ui/framework/Panels.h. AllianceDoors::OpenAlliance opens a panel from anywhere in the game.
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
    AllianceRecruitment, // the panel for both of the next two
    AllianceApplicants,
    AllianceInvites,
    OtherAlliances,
    HelpRequests,
    AllianceBuildings
};

using AllianceContent = Panel<AllianceWindowType>;

// Implemented by panels that show several types. SetViewType() is called each time before such a panel is shown.
class AllianceViews {
  public:
    virtual ~AllianceViews() = default;
    virtual void SetViewType(AllianceWindowType type) = 0;
};
