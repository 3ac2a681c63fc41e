#include "ava/AvAGameEvent.h"
#include "ava/AvADoors.h"
#include "ava/AvAEvents.h"
#include "ava/UIAvANotification.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "events/EventChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

void AvAParticipant::Read(Node json) {
    Fields{json}("allianceId", AllianceId)("name", AllianceName)("alliancePoints", Points)("pointsPerMinute",
                                                                                           PointsPerMinute);
    if (json["acronym"]) AllianceAcronym = "<" + ConvertJson::ToString(json["acronym"]) + ">";
    ReadCounts(json);
}

void AvAParticipant::ReadCounts(Node json) {
    Fields{json}("numberOfRegisteredMembers", RegisteredMembers)(
        "numberOfPlayersInsideBattlefield", BattlefieldMembers)("teleportsRemaining", TeleportsAvailable);
}

static std::vector<AvAGameEvent> battles;
static Event<> battleDates; // at which another battle may become Game::AvAEvent
static Event<> battleBegins;

GameEvent *AvAGameEvent::ListEntry() { return Game::AvAEvent ? Game::FindEvent(Game::AvAEvent->EventId) : nullptr; }

const AvAGameEvent *AvAGameEvent::Of(const GameEvent &event) {
    const auto battle = std::ranges::find(battles, event.Id, &AvAGameEvent::EventId);
    return event.GameEventScope == GameEvent::EventScope::AvA && battle != battles.end() ? &*battle : nullptr;
}

AvAGameEvent::AvAGameEvent(const GameEvent &event, Node json) : EventId(event.Id) {
    ReadStages(event, json["stages"]);
    NameUserAlliance();
    UserAlliance.ReadCounts(json);
    if (event.AllianceDetails) UserAlliance.Points = static_cast<std::uint32_t>(event.AllianceDetails->Points);
    Fields{json["alliance"]}("pointsPerMinute", UserAlliance.PointsPerMinute);
    Fields{json}("alliancePoints", UserAlliance.Points)("opponent", OpponentAlliance)("allianceRegistered",
                                                                                      AllianceRegistered)(
        "allianceQualified", AllianceQualified)("hasLeftBattlefield", UserHasLeftBattlefield)("side", ZonePosition)(
        "playerRankings", Rankings)("allianceChosenSlot", AllianceSelectedSlot)("availabilities", UserSelectedSlots)(
        "maxMembers", RequirementMaxMembers)("allianceMinRank", RequirementMinRank);
    AllianceMatched = static_cast<bool>(json["opponent"]);
    Fields{json}("buildings", Buildings)("mapData", MapData);
    Fields{json["howToEarnPoints"]}("buildings", AvABuildingRequirements);
    Fields{json["battlefieldData"]}("kingdomId", KingdomId);
    UpdateBattleStartAt(json["battlefieldData"]["startAt"]);
    ScheduleNews(); // even if the servers sent no start time
    IsOpponentDecided = AllianceMatched || StageEnd(Stage::Matchmaking) < Game::ServerNow();
    IsWinnerDecided = StageEnd(Stage::Battle) < Game::ServerNow();
    ReadParticipation(event, json["allianceParticipation"]);

    Fields{json}("lostTroops", LostTroops);
    if (!ConvertJson::HasChildNodes(json["battlefieldHealTimer"])) return;
    GameManager::SetAvAHealTroopsTimer(std::make_shared<HealTroopsTimer>(json["battlefieldHealTimer"]));
}

void AvAGameEvent::ReadStages(const GameEvent &event, Node json) {
    constexpr std::pair<const char *, const char *> keys[] = {{"registrationStage", "duration"},
                                                              {"matchmakingStage", "duration"},
                                                              {"preparationStage", "duration"},
                                                              {"battleStage", "battleDuration"}};
    DateTime end = event.StartDate;
    for (std::size_t stage = 0; const auto &[name, duration] : keys) {
        end += std::chrono::seconds(ConvertJson::ToInt32(json[name][duration]));
        StageEnds[stage++] = end;
    }
    StageEnds[static_cast<std::size_t>(Stage::ClaimBy)] = event.ClaimByDate;
    BattleStartTime = StageEnds[static_cast<std::size_t>(Stage::Preparation)];
    BattleDuration = StageEnds[static_cast<std::size_t>(Stage::Battle)] - BattleStartTime;
    for (const json::value &slot : json["battleStage"]["dateSlots"].Elements())
        if (const auto start = Utils::GetDateValue(Node(slot)["startAt"])) Slots.push_back(*start);
}

// Without points of its own, participation counts the alliance's.
void AvAGameEvent::ReadParticipation(const GameEvent &event, Node json) {
    if (!json) return;
    json::object progress = json->as_object();
    if (const Node claimed = json["claimableParticipationPrizes"]) progress["claimablePrizes"] = *claimed;
    const json::value read = std::move(progress);
    ParticipationPrizes.emplace().Read(read, {});
    if (ParticipationPrizes->Points == 0 && event.AllianceDetails)
        ParticipationPrizes->SetPoints(event.AllianceDetails->Points); // unlocks the prizes that they have reached
}

constexpr std::chrono::minutes previewLength(3);
constexpr std::chrono::hours nearness(1); // in which armies that are out can still come home

AvAGameEvent::Stage AvAGameEvent::CurrentStage() const {
    const DateTime now = Game::ServerNow();
    for (std::size_t stage = StageEnds.size() - 1; stage > 0; --stage)
        if (StageEnds[stage - 1] < now && now <= StageEnds[stage]) return static_cast<Stage>(stage);
    return Stage::Registration;
}

bool AvAGameEvent::IsRegistrationOpen() const {
    const GameEvent *event = Game::FindEvent(EventId);
    return event && event->State() == GameEvent::EventState::Active && CurrentStage() == Stage::Registration;
}

bool AvAGameEvent::IsInPreview() const {
    const TimeSpan begun = Game::ServerNow() - BattleStartTime;
    return begun > TimeSpan(0) && begun < previewLength;
}

bool AvAGameEvent::TileInsideStartingZone(GridPosition position) const {
    const QRect &zone = ZonePosition == 1 ? MapData.TopZone : MapData.BottomZone;
    const auto [x, y] = Game::m_Kingdoms.GetKingdomDisplayGridPosition(position);
    return Game::m_Kingdoms.GetRealKingdomId(position) == static_cast<int>(KingdomId) && zone.contains(x, y);
}

std::vector<AvAGameEvent::StartingZone> AvAGameEvent::StartingZones() const {
    std::vector<StartingZone> zones;
    const auto inWorld = [this](QPoint corner) {
        return Game::m_Kingdoms.GetGridPositionFromRealKingdom({corner.x(), corner.y()}, static_cast<int>(KingdomId));
    };
    for (const auto &[zone, position] : {std::pair(MapData.BottomZone, 1), std::pair(MapData.TopZone, 2)})
        if (KingdomId && !zone.isEmpty())
            zones.push_back({inWorld(zone.topLeft()), inWorld(zone.bottomRight()), ZonePosition == position});
    return zones;
}

bool AvAGameEvent::TileInsideAvAArena(GridPosition position) const {
    return MapData.IsInArena(Game::m_Kingdoms.GetKingdomDisplayGridPosition(position));
}

bool AvAGameEvent::IsBuildingMargin(GridPosition position) const {
    const DisplayPosition place = Game::m_Kingdoms.GetKingdomDisplayGridPosition(position);
    return std::ranges::any_of(Buildings, [place](const auto &entry) { return entry.second.IsMargin(place); });
}

bool AvAGameEvent::IsFighter() const {
    return std::ranges::count(Rankings, Game::m_User->Id, &AllianceMember::UserId) > 0;
}

bool AvAGameEvent::CanBeJoined() const {
    return CurrentStage() == Stage::Battle && IsFighter() && !UserHasLeftBattlefield
           && !Game::m_User->IsInAvABattlefield();
}

bool AvAGameEvent::IsNear() const {
    return CurrentStage() == Stage::Preparation && IsFighter() && BattleStartTime - Game::ServerNow() < nearness;
}

QString AvAGameEvent::Opponents() const {
    return Utils::Isolated(UserAlliance.AllianceName) + " – " + Utils::Isolated(OpponentAlliance.AllianceName);
}

bool AvAGameEvent::HasWon() const {
    const GameEvent *event = Game::FindEvent(EventId);
    return event && event->HasEventPass;
}

bool AvAGameEvent::CanSeeTimer(Stage stage) const {
    switch (stage) {
    case Stage::Registration:
        return true;
    case Stage::Matchmaking:
        return AllianceRegistered;
    case Stage::ClaimBy:
        return AllianceRegistered && AllianceMatched && Game::ServerNow() <= StageEnd(stage);
    default:
        return AllianceMatched;
    }
}

bool AvAGameEvent::CanClaimParticipation() const {
    return ParticipationPrizes && ParticipationPrizes->Points != 0 && CurrentStage() == Stage::ClaimBy
           && Game::m_User->IsInAlliance();
}

int AvAGameEvent::GetClaimableRewardsCount() const {
    const GameEvent *event = Game::FindEvent(EventId);
    const int count = event ? event->GetClaimableRewardsCount() : 0;
    return CanClaimParticipation() ? count + ParticipationPrizes->GetClaimableRewardsCount(HasWon()) : count;
}

void AvAGameEvent::NameUserAlliance() {
    const User &player = *Game::m_User;
    UserAlliance.AllianceId = static_cast<std::uint32_t>(player.AllianceId);
    UserAlliance.AllianceName = player.AllianceName;
    UserAlliance.AllianceAcronym = "<" + player.AllianceAcronym + ">";
}

void AvAGameEvent::LeaveAlliance() {
    AllianceRegistered = AllianceQualified = AllianceMatched = false;
    UserAlliance = OpponentAlliance = {};
    Rankings.clear();
}

void AvAGameEvent::ScheduleEndWarning() const {
    const double seconds = ToSeconds(StageEnd(Stage::Battle) - Game::ServerNow()) - MapData.BattlefieldEndNotification;
    UIAvANotification::ScheduleNotification(MapData.Width > 0 ? seconds : 0);
}

void AvAGameEvent::ScheduleNews() const {
    constexpr std::chrono::milliseconds late(100); // the end itself still belongs to the stage
    for (const DateTime end : StageEnds) Game::ScheduleEvent(end + late, GameManager::UpdateEventPoints);
    for (const DateTime change :
         {BattleStartTime - nearness, BattleStartTime, BattleStartTime + previewLength, StageEnd(Stage::Battle)})
        Game::ScheduleEvent(change + late, battleDates);
    Game::ScheduleEvent(BattleStartTime + late, battleBegins);
}

void AvAGameEvent::UpdateBattleStartAt(Node date) {
    const auto start = Utils::GetDateValue(date);
    if (!start) return;
    BattleStartTime = StageEnds[static_cast<std::size_t>(Stage::Preparation)] = *start;
    StageEnds[static_cast<std::size_t>(Stage::Battle)] = *start + BattleDuration;
    ScheduleNews();
}

namespace Game {

AvAGameEvent *AvAEvent;
std::vector<int> RegisteredUsers;
std::int64_t MembersPower = 0;

double GetGathered(TimeSpan duration, double speed, bool isWagon) {
    const double seconds = std::max(0., ToSeconds(duration));
    if (!isWagon || !AvAEvent) return seconds * speed;
    const auto *wagon = AvAEvent->AvABuildingRequirements.Find(AvABuildingType::BlacksmithWagon);
    return wagon ? std::floor(seconds / 60) * wagon->PointPerMinute : 0;
}

static int UrgencyOf(const AvAGameEvent &battle) {
    const GameEvent *event = FindEvent(battle.EventId);
    if (!event || event->IsClaimOver()) return 0;
    if (battle.AllianceMatched && battle.CurrentStage() == AvAGameEvent::Stage::Battle) return 4;
    const GameEvent::EventState state = event->State();
    return state == GameEvent::EventState::Active ? 3 : state == GameEvent::EventState::Finished ? 2 : 1;
}

static void ChooseBattle() {
    AvAEvent = nullptr;
    for (AvAGameEvent &battle : battles)
        if (!AvAEvent || UrgencyOf(battle) >= UrgencyOf(*AvAEvent)) AvAEvent = &battle;
    if (AvAEvent) AvAEvent->ScheduleEndWarning();
}

// The chat, where alliances gather, and all windows hide the button that leads to the battle.
static const Subscription call = battleBegins.Subscribe([] {
    const auto battle = std::ranges::find_if(battles, &AvAGameEvent::CanBeJoined);
    if (battle != battles.end())
        UINotification::Show({.title = ScriptLocalization::AvaEventTitle(),
                              .description = ScriptLocalization::AvaEventGoToBattlefield(),
                              .iconName = "avaEvent",
                              .open = [id = battle->EventId] { AvADoors::OpenEvent(id); }});
});

static const Subscription changes = battleDates.Subscribe([] {
    ChooseBattle();
    GameManager::OnUpdateAvABattlefieldButton();
    GameManager::UpdateEventPoints();
});

AvAGameEvent *FindAvAEvent(int eventId) {
    const auto battle = std::ranges::find(battles, eventId, &AvAGameEvent::EventId);
    return battle != battles.end() && UrgencyOf(*battle) > 0 ? &*battle : AvAEvent;
}

// Players can still be on a battlefield when the next battle has already become AvAEvent.
AvAGameEvent *AvAEventAt(GridPosition place) {
    const auto kingdom = static_cast<std::uint32_t>(m_Kingdoms.GetRealKingdomId(place));
    if (!AvAEvent || AvAEvent->KingdomId == kingdom) return AvAEvent;
    const auto battle = std::ranges::find(battles, kingdom, &AvAGameEvent::KingdomId);
    return battle != battles.end() ? &*battle : AvAEvent;
}

std::span<AvAGameEvent> AvAEvents() { return battles; }

void SetAvAEvents(std::vector<AvAGameEvent> next) {
    battles = std::move(next);
    ChooseBattle();
    TroopsData wounded;
    for (const AvAGameEvent &battle : battles) {
        if (!battle.LostTroops.troops.empty()) wounded = battle.LostTroops;
        if (const GameEvent *event = FindEvent(battle.EventId))
            for (const DateTime change : {event->StartDate, event->FinishDate, event->ClaimByDate})
                ScheduleEvent(change, battleDates);
    }
    if (wounded != std::exchange(Army.UserAvAInjuredTroops, wounded))
        GameManager::ScheduleTask([] { GameManager::UpdateInjuredTroops(); });
}

void ResetAvA() {
    battles.clear();
    AvAEvent = nullptr;
    RegisteredUsers.clear();
    MembersPower = 0;
}

} // namespace Game
