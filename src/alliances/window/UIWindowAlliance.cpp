#include "alliances/window/UIWindowAlliance.h"
#include "alliances/AllianceDoors.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Alliance", "Client/Alliances/UIWindowAlliance.qml");

namespace Texts = ScriptLocalization;
using enum AllianceWindowType;

// Some panels show several types.
static AllianceWindowType PanelOf(AllianceWindowType type) {
    switch (type) {
    case Reinforce:
    case MembersStats:
        return Members;
    case AllianceApplicants:
    case AllianceInvites:
        return AllianceRecruitment;
    default:
        return type;
    }
}

QString UIWindowAlliance::TitleOf(int kind) const {
    switch (static_cast<AllianceWindowType>(kind)) {
    case Warehouse:
        return Texts::AllianceWarehouseTooltipTitle();
    case Reinforce:
        return Texts::ReinforceWindowTitle();
    case Members:
        return Texts::Members();
    case MembersStats:
        return Texts::MembersStats();
    case AllianceGifts:
        return Texts::Gifts();
    case ManageAlliance:
        return Texts::ManageAlliance();
    case AllianceApplicants:
        return Texts::AllianceViewApplicantsTitle();
    case AllianceInvites:
        return Texts::AllianceViewInvitesTitle();
    case OtherAlliances:
        return Texts::OtherAlliances();
    case HelpRequests:
        return Texts::HelpAllTitleWindow();
    case AllianceBuildings:
        return Texts::AllianceBuildingsMenuTitle();
    default:
        return Texts::Alliance();
    }
}

void AllianceDoors::OpenAlliance() { ScreenManager::Instance()->OpenScreen("Window - Alliance"); }

void AllianceDoors::OpenAlliance(AllianceWindowType type) {
    ScreenManager::Instance()->OpenScreen<UIWindowAlliance>(
        "Window - Alliance", [type](UIWindowAlliance &window) { window.SetWindowContentType(type); });
}

void UIWindowAlliance::SetWindowContentType(AllianceWindowType type) {
    GoTo(Game::m_User->IsInAlliance() ? static_cast<int>(type) : Home());
}

void UIWindowAlliance::OnEnable() {
    // The player may have been accepted into an alliance, or have left it.
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] { KeepHome(); }));
}

int UIWindowAlliance::Home() const { return static_cast<int>(Game::m_User->IsInAlliance() ? Menu : ChooseAlliance); }

QString UIWindowAlliance::FileOf(int kind) const {
    return AllianceContent::FileOf(PanelOf(static_cast<AllianceWindowType>(kind)));
}

void UIWindowAlliance::Prepare(Component &panel, int kind) {
    if (auto *views = dynamic_cast<AllianceViews *>(&panel)) views->SetViewType(static_cast<AllianceWindowType>(kind));
}

#include "moc_UIWindowAlliance.cpp"
