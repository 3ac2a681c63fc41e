#include "events/rankings/UIRankingsList.h"
#include "alliances/AllianceCommands.h"
#include "alliances/UIComponentUserDisplay.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

// Whose rows arrive next. Several lists can be open, one behind the other.
static QString latestType;

static UserDisplayData Describe(const AllianceMember &row) {
    UserDisplayData data = UserDisplayData::Player(row, row.Rank);
    if (row.IsAllianceData) data.OnTap = [id = row.AllianceId] { GameManager::OpenAllianceProfile(id); };
    data.IsHighlighted = row.IsHighlighted;
    return data;
}

void UIRankingsList::Load(RankingsScopeType scope, RankingsFilterType filter) {
    scope_ = scope;
    type_ = Rankings::TypeOf(scope, filter);
    Set({});
    _header->Set({});
    ReturnToStart(*_list);
    if (IsActive()) Ask();
}

void UIRankingsList::OnEnable() {
    WhileActive(GameManager::UpdateLeaderboardDetails.Subscribe([this](const std::vector<AllianceMember> &rows) {
        if (type_ == latestType) Set(rows);
    }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this, alliance = Game::m_User->AllianceId]() mutable {
        const int before = std::exchange(alliance, Game::m_User->AllianceId);
        if (alliance != before && !type_.isEmpty()) _note->AskAgainSoon(); // another alliance is the player's own
    }));
    if (!type_.isEmpty()) Ask();
}

void UIRankingsList::Ask() {
    _note->Ask([type = type_] { return GameManager::GetLeaderboard(latestType = type); },
               [this](Node) { return !rows_.empty(); });
}

void UIRankingsList::Set(const std::vector<AllianceMember> &rows) {
    _note->SetEmpty(rows.empty());
    rows_ = rows;
    const auto own = std::ranges::find_if(rows_, &AllianceMember::IsHighlighted);
    _header->Set(own == rows_.end() ? Texts::EventLeaderboardPlayerNotRanked()
                                    : (scope_ == RankingsScopeType::Alliances ? Texts::MyAllianceRankLeaderboard()
                                                                              : Texts::MyRankLeaderboard())
                                          + ": " + Utils::FormatNumber(own->Rank));
    const auto keys = KeysOf(rows_, &AllianceMember::Name); // some are alliances
    _list->Fill<UIComponentUserDisplay>(
        keys, [this](UIComponentUserDisplay &row, int i) { row.Set(Describe(rows_[static_cast<std::size_t>(i)])); });
}

#include "moc_UIRankingsList.cpp"
