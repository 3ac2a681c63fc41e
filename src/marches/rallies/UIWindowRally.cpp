#include "marches/rallies/UIWindowRally.h"
#include "alliances/AllianceCommands.h"
#include "city/buildings/BuildingContent.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/rallies/UIRallyListItem.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

static const BuildingContent content(BuildingContentType::RallyPoint, "Client/Marches/UIWindowRally.qml");

void UIWindowRally::Awake() {
    _toggleGroup->SetTabs({Texts::CommanderSpecAttack(), Texts::CommanderSpecDefense()});
    connect(_toggleGroup, &TabsControl::chosen, this, [this] {
        LoadView();
        ReturnToStart(*_scroller);
    });
    _joinButton->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
}

void UIWindowRally::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { LoadView(); }, UpdateRally, OnUpdateRallyWindow, OnUpdateDefensiveTroopsCount, OnNewRallyMember,
              OnRemoveRallyMember, OnRefreshUser);
}

void UIWindowRally::ShowTab(Tab tab) {
    _toggleGroup->SetCurrent(tab);
    LoadView();
}

void UIWindowRally::LoadView() {
    const bool isOffensive = _toggleGroup->Current() == Offensive, isInAlliance = Game::m_User->IsInAlliance();
    const auto count = [isInAlliance](const auto &rallies) { return isInAlliance ? std::ssize(rallies) : 0; };
    _toggleGroup->SetBadge(Offensive, count(Game::Marches.OffensiveRallies));
    _toggleGroup->SetBadge(Defensive, count(Game::Marches.DefensiveRallies));

    data_.clear();
    for (const auto &[id, rally] : isOffensive ? Game::Marches.OffensiveRallies : Game::Marches.DefensiveRallies)
        data_.push_back(id);
    _scroller->Fill<UIRallyListItem>(KeysOf(data_, std::identity()), [this](UIRallyListItem &row, int i) {
        if (const Rally *rally = Game::GetRally(data_[static_cast<std::size_t>(i)])) row.SetData(*rally, false);
    });
    _emptyScreen->setVisible(data_.empty());
    _joinButton->setVisible(!isInAlliance);
    _emptySubTitle->setVisible(isInAlliance);
    _emptyTitle->setText(!isInAlliance ? Texts::RallyPointJoinAlliance()
                         : isOffensive ? Texts::NoWarRalliesActive()
                                       : Texts::NoDefenseRalliesActive());
    _emptySubTitle->setText(isOffensive ? Texts::NoWarRalliesActiveToolTip() : Texts::NoDefenseRalliesActiveToolTip());
}

#include "moc_UIWindowRally.cpp"
