// The kingdom's standing leaderboards: of its players and of its alliances, each by power, resources gathered, troops
// and monsters killed. The servers keep them; what they answer is told by events of GameManager.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"

enum class RankingsScopeType : std::int32_t { Players, Alliances };
enum class RankingsFilterType : std::int32_t { ByPower, ByResourcesGathered, ByTroopsKilled, ByMonstersKilled };

namespace Rankings {

QString NameOf(RankingsFilterType filter);                          // "ByPower"
QString TypeOf(RankingsScopeType scope, RankingsFilterType filter); // "playersByPower", as the servers call it
QString WordsOf(RankingsFilterType filter);
QString TitleOf(RankingsScopeType scope, RankingsFilterType filter);

// In markup, for a button that leads to the leaderboard.
QString RankingLeader(Node leader); // who leads it, and with how much
QString PlayerRank(Node place);     // somebody's place in it; only the first hundred have one

} // namespace Rankings

namespace GameManager {

Routine<Response> GetLeaderboardsLeaders(); // raises UpdateLeaderboardsLeaders
void FireOnUpdateRankingsLeaders(Node leaders, RankingsScopeType scope, bool isPlayerProfile);

// The one that was asked for last raises UpdateLeaderboardDetails.
Routine<Response> GetLeaderboard(const QString &type);
Routine<Response> GetPlayersByPowerForLeaderboard();
Routine<Response> GetAlliancesByPowerForLeaderboard();

} // namespace GameManager
