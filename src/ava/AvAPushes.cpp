// What the servers tell of the battle of two alliances. All but the alliance's registration concerns a battle that the
// alliance takes part in.
#include "alliances/AllianceState.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "net/PushHandlers.h"
#include "research/PlayerResearch.h"
#include "state/Game.h"
#include "state/User.h"

using namespace GameManager;

namespace {

template<void (*apply)(AvAGameEvent &event, Node data)> void InBattle(Node data) {
    if (Game::AvAEvent) apply(*Game::AvAEvent, data);
}

void OnRefreshRegisteredState(Node data) {
    if (Game::AvAEvent) Fields{data}("allianceRegistered", Game::AvAEvent->AllianceRegistered);
    OnUpdateAvARegistrationStatus();
}

void OnMatchmakingFinished(AvAGameEvent &event, Node data) {
    event.AllianceMatched = static_cast<bool>(data["opponent"]);
    if (event.AllianceMatched) {
        event.OpponentAlliance = {};
        event.OpponentAlliance.Read(data["opponent"]);
        event.UpdateBattleStartAt(data["battleStartAt"]);
        event.AllianceQualified |= static_cast<bool>(data["battleStartAt"]);
        Fields{data}("k", event.KingdomId)("side", event.ZonePosition);
        event.UserAlliance.ReadCounts(data);
        for (const json::value &player : data["playerRankings"].Elements()) event.Rankings.emplace_back().Read(player);
    }
    OnAvAMatchmakingFinished();
}

// Buildings that an alliance has taken give bonuses, which last until the servers send others.
void ReadStats(AvAParticipant &alliance, Node data) {
    Fields{data}("points", alliance.Points)("pointsPerMinute", alliance.PointsPerMinute)("teleportsRemaining",
                                                                                         alliance.TeleportsAvailable);
    for (const auto &[type, value] : data["bonuses"].Members())
        if (const int percent = ConvertJson::ToInt32(value); percent > 0)
            Game::AllianceBonuses[ConvertJson::KeyTo<int>(type)] = percent;
}

void OnUpdateAllianceStats(AvAGameEvent &event, Node data) {
    ReadStats(event.UserAlliance, data);
    if (event.AllianceDetails) Fields{data}("points", event.AllianceDetails->Points);
    OnUpdateAvAAllianceStats();
}

void OnUpdateOpponent(AvAGameEvent &event, Node data) {
    ReadStats(event.OpponentAlliance, data);
    OnUpdateAvAOpponent();
}

void OnUpdatePlayerStats(AvAGameEvent &event, Node data) {
    AllianceMember player;
    player.Read(data);
    if (player.UserId == Game::m_User->Id) {
        if (event.SoloDetails) event.SoloDetails->Points = player.Points;
        OnUpdateAvAPlayerStats();
    }
    for (AllianceMember &known : event.Rankings)
        if (known.UserId == player.UserId) known.Points = player.Points;
}

void OnBattleEnd(AvAGameEvent &event, Node data) {
    Fields{data}("eventPass", event.HasEventPass);
    OnAvABattleEnd();
}

void OnRefreshAvALostTroops(AvAGameEvent &, Node data) {
    if (!data["troops"]) return;
    Fields{data}("troops", Game::UserAvAInjuredTroops);
    UpdateInjuredTroops();
}

void OnBattlefieldMembersUpdated(AvAGameEvent &event, Node data) {
    if (!data["allianceId"]) return;
    const bool isOwn = ConvertJson::ToInt32(data["allianceId"]) == Game::m_User->AllianceId;
    (isOwn ? event.UserAlliance : event.OpponentAlliance).BattlefieldMembers =
        ConvertJson::ToUInt32(data["numberOfPlayersInsideBattlefield"]);
    (isOwn ? OnUpdateAvAAllianceStats : OnUpdateAvAOpponent)();
}

void OnRefreshTimeSlot(AvAGameEvent &event, Node data) {
    event.AllianceSelectedSlot = ConvertJson::ToUInt32(data["slot"]);
    OnUpdateAvATimeSlot(event.AllianceSelectedSlot);
}

const PushHandlers pushes{{"onRefreshRegisteredState", OnRefreshRegisteredState},
                          {"onMatchmakingFinished", InBattle<OnMatchmakingFinished>},
                          {"onUpdateAllianceStats", InBattle<OnUpdateAllianceStats>},
                          {"onUpdateAvAOpponent", InBattle<OnUpdateOpponent>},
                          {"onUpdatePlayerStats", InBattle<OnUpdatePlayerStats>},
                          {"onBattleEnd", InBattle<OnBattleEnd>},
                          {"onRefreshAvALostTroops", InBattle<OnRefreshAvALostTroops>},
                          {"onBattlefieldMembersUpdated", InBattle<OnBattlefieldMembersUpdated>},
                          {"onRefreshTimeSlot", InBattle<OnRefreshTimeSlot>}};

} // namespace
