#include "research/PlayerTroops.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "core/ChangeEvents.h"
#include "research/ResearchJobs.h"
#include "research/Troop.h"
#include "research/tavern/TavernState.h"

namespace Game {

using namespace TroopTypes;

Observable<TroopsData> UserTroops;
static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { UserTroops.SetAndNotify({}); });
PlayerArmy Army;
const std::vector<TroopComparisonData> TroopStrongAgainst = {
    {INFANTRY, {CAVALRY, SIEGE}}, {RANGED, {INFANTRY, SIEGE}}, {CAVALRY, {RANGED, SIEGE}}};
const std::vector<TroopComparisonData> TroopWeakAgainst = {
    {INFANTRY, {RANGED}}, {RANGED, {CAVALRY}}, {CAVALRY, {INFANTRY}}, {SIEGE, {INFANTRY, RANGED, CAVALRY}}};

void SetKillCounters(Node json) {
    Fields{json}("troopsKilled", Army.m_TotalTroopsKilled)("monstersKilled", Army.m_TotalMonstersKilled);
    GameManager::PostToLeaderboard("TotalTroopsKilled", Army.m_TotalTroopsKilled);
    GameManager::PostToLeaderboard("TotalMonstersKilled", Army.m_TotalMonstersKilled);
}

void ResetResearch() {
    m_Researches = {};
    Army = {};
    Jobs = {};
    TavernState = {};
}

} // namespace Game
