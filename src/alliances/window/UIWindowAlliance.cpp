#include "alliances/window/UIWindowAlliance.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Window - Alliance", "Client/Alliances/UIWindowAlliance.qml");

namespace Texts = ScriptLocalization;
using enum AllianceWindowType;

// Some panels show several of them.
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

static QString TitleOf(AllianceWindowType type) {
    switch (type) {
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
        return Texts::RankingAlliances();
    case HelpRequests:
        return Texts::HelpAllTitleWindow();
    case AllianceBuildings:
        return Texts::AllianceBuildingsMenuTitle();
    default:
        return Texts::Alliance();
    }
}

void UIWindowAlliance::Open(AllianceWindowType type) {
    ScreenManager::Instance()->OpenScreen<UIWindowAlliance>(
        "Window - Alliance", [type](UIWindowAlliance &window) { window.SetWindowContentType(type); }, false);
}

void UIWindowAlliance::Awake() {
    connect(_backButton, &Button::clicked, this, &UIWindowAlliance::GoBack); // the back key clicks it too
}

void UIWindowAlliance::OnEnable() {
    // Somebody has let the player in, or the player was the last to leave.
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] {
        if (!_windowTypes.empty() && Game::m_User->IsInAlliance() == (_windowTypes.front() == ChooseAlliance)) {
            _windowTypes.clear();
            InstantiateOrEnable();
        }
    }));
}

void UIWindowAlliance::OnShow() {
    _panels.Hide(); // one that is still seen begins anew
    InstantiateOrEnable();
}

void UIWindowAlliance::OnAnimationOutEnd() {
    SimpleTweenScreen::OnAnimationOutEnd();
    _panels.Hide();
    // Behind another screen it waits, to come back where the player was.
    if (!std::ranges::count(screenManager->Breadcrumbs(), this)) _windowTypes.clear();
}

void UIWindowAlliance::SetWindowContentType(AllianceWindowType type) {
    if (AllianceContent::FileOf(PanelOf(type)).isEmpty()) return GameManager::ShowComingSoonNotification();
    if (_windowTypes.empty()) _windowTypes.push_back(Menu);
    std::erase(_windowTypes, type); // no step on the way back twice
    _windowTypes.push_back(type);
    if (!IsShown() || !isVisible()) return;
    _panels.Hide(); // whoever asks for the one in sight wants it as it is by now
    InstantiateOrEnable();
}

void UIWindowAlliance::InstantiateOrEnable() {
    if (!Game::m_User->IsInAlliance())
        _windowTypes = {ChooseAlliance};
    else if (_windowTypes.empty())
        _windowTypes = {Menu};
    const AllianceWindowType type = _windowTypes.back();
    _windowName->setText(TitleOf(type));
    _backButton->setVisible(_windowTypes.size() > 1);
    Component *panel = _panels.Get(*_windowHolder, AllianceContent::FileOf(PanelOf(type)));
    if (auto *views = dynamic_cast<AllianceViews *>(panel)) views->SetViewType(type);
    _panels.Show(*_windowHolder, AllianceContent::FileOf(PanelOf(type)));
}

void UIWindowAlliance::GoBack() {
    _windowTypes.pop_back();
    InstantiateOrEnable();
}

#include "moc_UIWindowAlliance.cpp"
