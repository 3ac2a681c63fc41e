// "Window - Alliance": all that the members of an alliance have in common, and for players without one the way into it.
// It opens with a menu; each entry leads to a panel, which one line makes known beside its class:
//
//     static const AllianceContent content(AllianceWindowType::AllianceGifts,
//     "Client/Alliances/UIModalAllianceGifts.qml");
//
// ui/framework/Panels.h tells the rest. The window has the title and the way back; the panel fills the sheet below
// them. From anywhere in the game:
//
//     UIWindowAlliance::Open(AllianceWindowType::AllianceGifts);
#pragma once
#include "ui/framework/PanelWindow.h"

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

class UIWindowAlliance : public PanelWindow {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Open(AllianceWindowType type);
    void SetWindowContentType(AllianceWindowType type);

  protected:
    void OnEnable() override;
    int Home() const override;
    QString FileOf(int kind) const override;
    QString TitleOf(int kind) const override;
    void Prepare(Component &panel, int kind) override;
};
