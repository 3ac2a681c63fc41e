#include "events/rankings/Rankings.h"
#include "alliances/AllianceMember.h"
#include "events/EventChangeEvents.h"
#include "events/EventRequests.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

namespace Rankings {

static const struct {
    const char *name;
    QString (*words)();
} filters[] = {{"ByPower", Texts::RankingsPower},
               {"ByResourcesGathered", Texts::RankingsResourceGather},
               {"ByTroopsKilled", Texts::RankingsTroopsKilled},
               {"ByMonstersKilled", Texts::RankingsMonstersKilled}};

QString NameOf(RankingsFilterType filter) { return filters[static_cast<std::size_t>(filter)].name; }
QString LabelOf(RankingsFilterType filter) { return filters[static_cast<std::size_t>(filter)].words(); }

QString TypeOf(RankingsScopeType scope, RankingsFilterType filter) {
    return (scope == RankingsScopeType::Alliances ? "alliances" : "players") + NameOf(filter);
}

QString TitleOf(RankingsScopeType scope, RankingsFilterType filter) {
    return (scope == RankingsScopeType::Alliances ? Texts::Alliance() : Texts::RankingsPlayers()) + ": "
           + LabelOf(filter);
}

QString RankingLeader(Node leader) {
    const QString name =
        WithAcronym(ConvertJson::ToString(leader["allianceAcronym"]), ConvertJson::ToString(leader["name"]));
    const std::int64_t value = ConvertJson::ToInt64(leader["value"]);
    if (value < 1) return name.toHtmlEscaped();
    return name.toHtmlEscaped() + "&nbsp;&nbsp; <b>" + Utils::FormatNumber(value) + "</b>";
}

QString PlayerRank(Node place) {
    const std::uint32_t rank = ConvertJson::ToUInt32(place["rank"]);
    return rank < 1 || rank > 100 ? Texts::EventLeaderboardPlayerNotRanked()
                                  : "<b>#" + Utils::FormatNumber(rank) + "</b>";
}

} // namespace Rankings

namespace {

using Rows = std::vector<AllianceMember>;

Routine<Response> IRequestRows(QString type, Routine<Response> command, void (*finish)(Rows &)) {
    static QString latest;
    latest = type;
    const Response response = co_await command;
    if (type != latest || !response.IsOk()) co_return response;
    Rows rows;
    Fields{response.Message()}("rows", rows);
    finish(rows);
    GameManager::UpdateLeaderboardDetails(rows);
    co_return response;
}

void FinishPlayers(Rows &rows) {
    for (AllianceMember &row : rows) row.IsHighlighted = row.UserId == Game::m_User->Id;
}

void FinishAlliances(Rows &rows) {
    for (AllianceMember &row : rows) {
        row.IsAllianceData = true;
        row.IsHighlighted = Game::m_User->IsInAlliance() && row.AllianceId == Game::m_User->AllianceId;
    }
}

void FinishAlliancesByPower(Rows &rows) {
    FinishAlliances(rows);
    std::ranges::stable_sort(rows, std::greater(), &AllianceMember::Value);
}

} // namespace

namespace GameManager {

Routine<Response> GetLeaderboardsLeaders() {
    const Response response = co_await RequestManager::RequestLeaderboardsLeaders();
    if (response.IsOk()) UpdateLeaderboardsLeaders(response.Message());
    co_return response;
}

void FireOnUpdateRankingsLeaders(Node leaders, RankingsScopeType scope, bool isPlayerProfile) {
    OnUpdateRankingsLeaders(leaders, scope, isPlayerProfile);
}

Routine<Response> GetLeaderboard(const QString &type) {
    return IRequestRows(type, RequestManager::RequestLeaderboard(type),
                        type.contains("alliances") ? FinishAlliances : FinishPlayers);
}
Routine<Response> GetPlayersByPowerForLeaderboard() {
    return IRequestRows("players", RequestManager::RequestPlayersByPower(), FinishPlayers);
}
Routine<Response> GetAlliancesByPowerForLeaderboard() {
    return IRequestRows("alliances", RequestManager::RequestAlliancesByPower(), FinishAlliancesByPower);
}

} // namespace GameManager
