// The kingdom's permanent leaderboards of players and of alliances, each by power, resources gathered, troops killed
// and monsters killed. Events of GameManager deliver the servers' replies.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"

enum class RankingsScopeType : std::int32_t { Players, Alliances };
enum class RankingsFilterType : std::int32_t { ByPower, ByResourcesGathered, ByTroopsKilled, ByMonstersKilled };

namespace Rankings {

QString NameOf(RankingsFilterType filter);                          // "ByPower"
QString TypeOf(RankingsScopeType scope, RankingsFilterType filter); // "playersByPower", as the servers call it
QString LabelOf(RankingsFilterType filter);
QString TitleOf(RankingsScopeType scope, RankingsFilterType filter);

// Markup for a button that opens the leaderboard.
QString RankingLeader(Node leader); // name and value of the leader
QString PlayerRank(Node place);     // a player's place; only the first hundred have one

} // namespace Rankings

namespace GameManager {

Routine<Response> GetLeaderboardsLeaders(); // raises UpdateLeaderboardsLeaders
void FireOnUpdateRankingsLeaders(Node leaders, RankingsScopeType scope, bool isPlayerProfile);

// Raise UpdateLeaderboardDetails, but only for the rows that were asked for last.
Routine<Response> GetLeaderboard(const QString &type);
Routine<Response> GetPlayersByPowerForLeaderboard();
Routine<Response> GetAlliancesByPowerForLeaderboard();

} // namespace GameManager
