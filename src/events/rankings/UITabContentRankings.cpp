#include "events/rankings/UITabContentRankings.h"
#include "account/AccountRequests.h"
#include "account/profile/PlayerProfileSection.h"
#include "events/rankings/UIModalRankings.h"

using Scope = RankingsScopeType;

static const ProfileTabContent content(PlayerProfileTab::Rankings, "Client/Events/UITabContentRankings.qml");

void UITabContentRankings::Awake() {
    for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters})
        button->SetButtonAction([](RankingsFilterType filter) { UIModalRankingsList::Open(Scope::Players, filter); });
}

void UITabContentRankings::OnEnable() {
    _note->SetEmpty(true);
    _note->Ask(
        [id = PlayerProfileSection::Containing(*this).Shown().Id] { return RequestManager::GetPlayerRankings(id); },
        [this](Node places) {
            for (UIRankingsTypeButton *button : {_power, _resources, _troops, _monsters})
                button->Set(places, Scope::Players, true);
            return true;
        });
}

#include "moc_UITabContentRankings.cpp"
