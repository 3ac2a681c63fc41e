#include "research/PlayerResearch.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "research/ResearchJobs.h"
#include "research/Troop.h"

bool TavernChestState::IsAvailableFree() const {
    return OpenedCount < DailyCount && Utils::GetTimeLeft(AvailableDate) == 0;
}

void TavernState::Read(Node crates) {
    Chests = {};
    for (const json::value &crate : crates.Elements()) UpdateChest(crate);
}

void TavernState::UpdateChest(Node crate) {
    const std::string type = crate["type"] ? ConvertJson::ToUtf8(crate["type"]) : "Secret";
    const int kind = type == "Secret" || type == "1" ? 1 : type == "Mystery" || type == "2" ? 2 : 0;
    if (kind == 0) return;
    TavernChestState &chest = Chests[kind].emplace();
    Fields{crate}("claimed", chest.OpenedCount)("dailyCount", chest.DailyCount);
    if (crate["availableAt"]) chest.AvailableDate = Utils::FromUnixTime(ConvertJson::ToInt64(crate["availableAt"]));
    OnRefresh();
}

namespace Game {

using namespace TroopTypes;

Observable<TroopsData> UserTroops;
static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { UserTroops.SetAndNotify({}); });
PlayerArmy Army;
const std::vector<TroopComparisonData> TroopStrongAgainst = {
    {INFANTRY, {CAVALRY, SIEGE}}, {RANGED, {INFANTRY, SIEGE}}, {CAVALRY, {RANGED, SIEGE}}};
const std::vector<TroopComparisonData> TroopWeakAgainst = {
    {INFANTRY, {RANGED}}, {RANGED, {CAVALRY}}, {CAVALRY, {INFANTRY}}, {SIEGE, {INFANTRY, RANGED, CAVALRY}}};
::TavernState TavernState;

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
