#include "events/rankings/UIModalRankings.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Rankings", "Client/Events/UIModalRankings.qml");
static const ScreenAsset listAsset("Modal - Rankings List", "Client/Events/UIModalRankingsList.qml");

void EventDoors::OpenPlayerRankings() { ScreenManager::Instance()->OpenScreen("Modal - Rankings"); }

void UIModalRankings::Awake() {
    _tabs->SetTabs({Texts::RankingsPlayers(), Texts::RankingAlliances()});
    connect(_tabs, &TabsControl::chosen, this, [this](int tab) {
        scope_ = static_cast<RankingsScopeType>(tab);
        SetTabs();
    });
    for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters})
        button->SetButtonAction([this](RankingsFilterType filter) { ShowUsersList(filter); });
    _backButton->SetButtonActions([this] { HideUsersList(); }); // the back key clicks it too
}

void UIModalRankings::OnShow() {
    WhileActive(GameManager::UpdateLeaderboardsLeaders.Subscribe([this](Node leaders) {
        lastLeaders_ = Copy(leaders);
        SetTabs();
    }));
    WhileActive(GameManager::OnUpdateRankingsLeaders.Subscribe(
        [this](Node leaders, RankingsScopeType scope, bool isPlayerProfile) {
            for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters})
                button->Set(leaders, scope, isPlayerProfile);
        }));
    _tabs->SetCurrent(static_cast<int>(scope_));
    _note->SetEmpty(true);
    AskForLeaders();
}

void UIModalRankings::OnClosed() {
    scope_ = RankingsScopeType::Players;
    ShowLeaders();
}

void UIModalRankings::AskForLeaders() {
    _note->Ask(GameManager::GetLeaderboardsLeaders, [](Node) { return true; });
}

void UIModalRankings::SetTabs() {
    _tabs->SetCurrent(static_cast<int>(scope_));
    GameManager::FireOnUpdateRankingsLeaders(lastLeaders_, scope_, false);
}

void UIModalRankings::ShowUsersList(RankingsFilterType filter) {
    _title->setText(Rankings::TitleOf(scope_, filter));
    _leaders->setVisible(false);
    _backButton->setVisible(true);
    _list->Load(scope_, filter);
    _list->setVisible(true);
}

void UIModalRankings::ShowLeaders() {
    _title->setText(Texts::Rankings());
    _leaders->setVisible(true);
    _backButton->setVisible(false);
    _list->setVisible(false);
}

void UIModalRankings::HideUsersList() {
    ShowLeaders();
    AskForLeaders();
}

void UIModalRankingsList::Open(RankingsScopeType scope, RankingsFilterType filter) {
    ScreenManager::Instance()->OpenScreen<UIModalRankingsList>(
        "Modal - Rankings List", [=](UIModalRankingsList &modal) { modal.Set(scope, filter); });
}

void UIModalRankingsList::Set(RankingsScopeType scope, RankingsFilterType filter) {
    _title->setText(Rankings::TitleOf(scope, filter));
    _list->Load(scope, filter);
}

#include "moc_UIModalRankings.cpp"
