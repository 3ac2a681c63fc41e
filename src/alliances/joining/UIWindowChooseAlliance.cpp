#include "alliances/joining/UIWindowChooseAlliance.h"
#include "alliances/window/AllianceContent.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::ChooseAlliance, "Client/Alliances/UIWindowChooseAlliance.qml");

constexpr int castleOfFounders = 5;

void UIWindowChooseAlliance::Awake() {
    _toggleGroup->SetTabs({Texts::JoinAlliance(), Texts::CreateAlliance()});
    connect(_toggleGroup, &TabsControl::chosen, this, [this](int tab) {
        const bool isAllowed =
            tab == Join || Game::City.m_BuildingsMaxLevel.Get(BuildingsTypes::CASTLE) >= castleOfFounders;
        if (!isAllowed)
            UIWindowGeneralPopup::ShowGeneral({}, {}, Texts::Warning(), Texts::CastleMustBeLevel5ToCreateAlliance());
        Show(isAllowed ? tab : Join);
    });
}

void UIWindowChooseAlliance::OnEnable() {
    Show(Join);
    KeepFresh([this] { _gift->setVisible(Game::m_User->NeverBeenInAlliance); }, GameManager::OnRefreshUser);
}

void UIWindowChooseAlliance::Show(int tab) {
    _toggleGroup->SetCurrent(tab);
    _alliancesList->setVisible(tab == Join);
    _createAlliance->setVisible(tab == Create);
}

#include "moc_UIWindowChooseAlliance.cpp"
