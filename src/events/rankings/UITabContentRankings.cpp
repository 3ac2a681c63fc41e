#include "events/rankings/UITabContentRankings.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "events/EventNews.h"
#include "events/rankings/UIModalRankings.h"

using Scope = RankingsScopeType;

static const ProfileTabContent content(PlayerProfileTab::Rankings, "Client/Events/UITabContentRankings.qml");

void UITabContentRankings::Awake() {
    for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters})
        button->SetButtonAction([](RankingsFilterType filter) { UIModalRankingsList::Open(Scope::Players, filter); });
}

void UITabContentRankings::OnEnable() {
    WhileActive(GameManager::UpdateLeaderboardsLeaders.Subscribe(
        [](Node places) { GameManager::FireOnUpdateRankingsLeaders(places, Scope::Players, true); }));
    KeepFresh([this] { Load(); }, UIWindowPlayerProfile::OnShown);
}

void UITabContentRankings::Load() {
    for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters}) button->Clear();
    if (const PlayerProfile *player = UIWindowPlayerProfile::Shown()) GameManager::GetPlayerRankings(player->Id);
}

#include "moc_UITabContentRankings.cpp"
