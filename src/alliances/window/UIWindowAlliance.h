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
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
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

class UIWindowAlliance : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowName)
    SCENE_REF(QQuickItem, _windowHolder)
    SCENE_REF(Button, _backButton)

  public:
    static void Open(AllianceWindowType type);

    // Of an open window at once, of one that opens from its beginning.
    void SetWindowContentType(AllianceWindowType type);

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnShow() override;
    void OnAnimationOutEnd() override;

  private:
    void InstantiateOrEnable();
    void GoBack();

    Panels _panels;
    std::vector<AllianceWindowType> _windowTypes; // the way to the one in sight, which is the last
};
