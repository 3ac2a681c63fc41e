// Pushes about the battle of two alliances. All but the registration state are ignored without a battle event.
#include "alliances/AllianceState.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "ava/Battlefield.h"
#include "ava/UIAvANotification.h"
#include "bonuses/BonusEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "net/PushHandlers.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/theme/Theme.h"

using namespace GameManager;

namespace {

template<void (*apply)(AvAGameEvent &event, Node data)> void InBattle(Node data) {
    if (Game::AvAEvent) apply(*Game::AvAEvent, data);
}

// The last points and the winner come a moment after the battle, when the next one may have begun.
template<void (*apply)(AvAGameEvent &event, Node data)> void InFight(Node data) {
    AvAGameEvent *fought = Game::AvAEvent;
    if (fought && !fought->AllianceMatched)
        for (AvAGameEvent &battle : Game::AvAEvents())
            if (battle.AllianceMatched && battle.CurrentStage() == AvAGameEvent::Stage::ClaimBy) fought = &battle;
    if (fought) apply(*fought, data);
}

// The battle that is being prepared, which may be the next one while another is fought.
AvAGameEvent *FindPrepared() {
    using Stage = AvAGameEvent::Stage;
    if (Game::AvAEvent && Game::AvAEvent->CurrentStage() == Stage::Battle)
        for (AvAGameEvent &battle : Game::AvAEvents())
            if (const GameEvent *event = Game::FindEvent(battle.EventId);
                event && event->State() == GameEvent::EventState::Active && battle.CurrentStage() < Stage::Battle)
                return &battle;
    return Game::AvAEvent;
}

template<void (*apply)(AvAGameEvent &event, Node data)> void InPreparation(Node data) {
    if (AvAGameEvent *battle = FindPrepared()) apply(*battle, data);
}

void OnRefreshRegisteredState(Node data) {
    if (AvAGameEvent *battle = FindPrepared()) Fields{data}("allianceRegistered", battle->AllianceRegistered);
    OnUpdateAvARegistrationStatus();
    UpdateEventPoints();
}

void ShowBattleStart(const AvAGameEvent &event) {
    UIAvANotification::ShowWithTimer(event.Opponents() + "\n" + ScriptLocalization::AvaBattlefieldOpenNotification(),
                                     ToSeconds(event.BattleStartTime - Game::ServerNow()), 5);
}

void OnMatchmakingFinished(AvAGameEvent &event, Node data) {
    event.IsOpponentDecided = true;
    event.AllianceMatched = static_cast<bool>(data["opponent"]);
    if (event.AllianceMatched) {
        event.OpponentAlliance = {};
        event.OpponentAlliance.Read(data["opponent"]);
        if (data["battleStartAt"]) {
            event.UpdateBattleStartAt(data["battleStartAt"]);
            if (&event == Game::AvAEvent) event.ScheduleEndWarning();
            event.AllianceQualified = true;
        }
        Fields{data}("k", event.KingdomId)("side", event.ZonePosition);
        event.NameUserAlliance();
        if (data["battleStartAt"]) ShowBattleStart(event);
        event.UserAlliance.ReadCounts(data);
        if (data["playerRankings"]) event.Rankings.clear(); // the push contains the whole list
        ForEach(data["playerRankings"], [&event](Node player) { event.Rankings.emplace_back().Read(player); });
    }
    OnAvAMatchmakingFinished();
    UpdateEventPoints();
}

void ShowBuildingTaken(Node data) {
    const int type = ConvertJson::ToInt32(data["wonderType"]);
    const QString name = ConvertJson::ToString(data["allianceName"]);
    const QString alliance = WithAcronym(ConvertJson::ToString(data["allianceAcronym"]), name);
    const bool isTownHall = type == static_cast<int>(AvABuildingType::TownHall);
    const QString title = Label::Marked(isTownHall ? ScriptLocalization::AvaTownHallOccupiedNotification()
                                                   : ScriptLocalization::AvaBuildingOccupiedNotification(),
                                        {{"{ALLIANCE}", alliance, "color=" + Theme::gold.name()}});
    const bool isOwn = Game::m_User->IsInAlliance() && name == Game::m_User->AllianceName;
    UIAvANotification::ShowBuildingOccupied(title, isTownHall ? QString() : Game::GetWonderName(type),
                                            BuildingSprite(type, isOwn), isOwn, 3);
    OnAvABuildingTaken();
}

// Captured buildings give bonuses, which last until the servers send others.
void ReadStats(AvAParticipant &alliance, Node data) {
    Fields{data}("points", alliance.Points)("pointsPerMinute", alliance.PointsPerMinute)("teleportsRemaining",
                                                                                         alliance.TeleportsAvailable);
    if (data["wonderType"]) ShowBuildingTaken(data);
    bool isNew = false;
    ForEach(data["bonuses"], [&isNew](std::string_view type, Node value) {
        if (const int percent = ConvertJson::ToInt32(value); percent > 0)
            isNew |=
                std::exchange(Game::OwnAlliance.AllianceBonuses[ConvertJson::KeyTo<int>(type)], percent) != percent;
    });
    if (isNew) UpdateBonuses();
}

// Also unlocks the prizes that these points have reached.
void SetPoints(const AvAGameEvent &battle, std::optional<GameEventComponent> GameEvent::*whose, std::int64_t points) {
    GameEvent *event = Game::FindEvent(battle.EventId);
    if (!event || !(event->*whose)) return;
    (event->*whose)->SetPoints(points);
    UpdateEventPoints();
}

void OnUpdateAllianceStats(AvAGameEvent &event, Node data) {
    ReadStats(event.UserAlliance, data);
    if (data["points"]) {
        if (event.ParticipationPrizes) event.ParticipationPrizes->SetPoints(event.UserAlliance.Points);
        SetPoints(event, &GameEvent::AllianceDetails, event.UserAlliance.Points);
    }
    OnUpdateAvAAllianceStats();
}

void OnUpdateOpponent(AvAGameEvent &event, Node data) {
    ReadStats(event.OpponentAlliance, data);
    OnUpdateAvAOpponent();
}

void OnUpdatePlayerStats(AvAGameEvent &event, Node data) {
    AllianceMember player;
    player.Read(data);
    for (AllianceMember &known : event.Rankings)
        if (known.UserId == player.UserId) known.Points = player.Points;
    OnUpdateAvARankings();
    if (player.UserId != Game::m_User->Id) return;
    SetPoints(event, &GameEvent::SoloDetails, player.Points);
    OnUpdateAvAPlayerStats();
}

void OnBattleEnd(AvAGameEvent &battle, Node data) {
    battle.IsWinnerDecided = true;
    if (GameEvent *event = Game::FindEvent(battle.EventId)) Fields{data}("eventPass", event->HasEventPass);
    const bool hasLost = battle.AllianceMatched && !battle.HasWon();
    UIAvANotification::ShowWithInfo(ScriptLocalization::AvaEndedNotificationTitle(),
                                    hasLost ? ScriptLocalization::AvaLoser() : QString(), 3,
                                    [id = battle.EventId] { ShowBattleOutcome(id); }); // after the last points
    OnAvABattleEnd();
    UpdateEventPoints();
}

void OnContestBuildings(AvAGameEvent &, Node data) {
    QStringList names;
    for (const json::value &type : data.Elements()) names.append(Game::GetWonderName(ConvertJson::ToInt32(type)));
    names.removeDuplicates(); // there are two blockhouses
    UIAvANotification::ShowWithInfo(ScriptLocalization::AvaBuildingsContestedNotification(),
                                    names.join(ScriptLocalization::ListSeparator()), 3);
}

void OnRefreshAvALostTroops(AvAGameEvent &, Node data) {
    if (!data["troops"]) return;
    Fields{data}("troops", Game::Army.UserAvAInjuredTroops);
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
                          {"onMatchmakingFinished", InPreparation<OnMatchmakingFinished>},
                          {"onUpdateAllianceStats", InFight<OnUpdateAllianceStats>},
                          {"onUpdateAvAOpponent", InFight<OnUpdateOpponent>},
                          {"onUpdatePlayerStats", InFight<OnUpdatePlayerStats>},
                          {"onBattleEnd", InFight<OnBattleEnd>},
                          {"onContestBuildings", InBattle<OnContestBuildings>},
                          {"onRefreshAvALostTroops", InBattle<OnRefreshAvALostTroops>},
                          {"onBattlefieldMembersUpdated", InFight<OnBattlefieldMembersUpdated>},
                          {"onRefreshTimeSlot", InPreparation<OnRefreshTimeSlot>}};

} // namespace
