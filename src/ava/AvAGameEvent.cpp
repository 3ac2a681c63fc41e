#include "ava/AvAGameEvent.h"
#include "core/GameManager.h"
#include "research/PlayerResearch.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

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

GameEvent *AvAGameEvent::Listed() {
    return Game::FindEvent([](const GameEvent &event) { return event.GameEventScope == GameEvent::EventScope::AvA; });
}

AvAGameEvent::AvAGameEvent(const GameEvent &event, Node json) {
    ReadStages(event, json["stages"]);
    const User &player = *Game::m_User;
    UserAlliance.AllianceId = static_cast<std::uint32_t>(player.AllianceId);
    UserAlliance.AllianceName = player.AllianceName;
    UserAlliance.AllianceAcronym = "<" + player.AllianceAcronym + ">";
    UserAlliance.ReadCounts(json);
    Fields{json}("alliancePoints", UserAlliance.Points)("opponent", OpponentAlliance)("allianceRegistered",
                                                                                      AllianceRegistered)(
        "allianceQualified", AllianceQualified)("hasLeftBattlefield", UserHasLeftBattlefield)("side", ZonePosition)(
        "playerRankings", Rankings)("allianceChosenSlot", AllianceSelectedSlot)("availabilities", UserSelectedSlots);
    AllianceMatched = static_cast<bool>(json["opponent"]);
    Fields{json}("buildings", Buildings)("mapData", MapData);
    Fields{json["howToEarnPoints"]}("buildings", AvABuildingRequirements);
    Fields{json["battlefieldData"]}("kingdomId", KingdomId);
    UpdateBattleStartAt(json["battlefieldData"]["startAt"]);

    Game::Army.UserAvAInjuredTroops.Reset();
    Fields{json}("lostTroops", Game::Army.UserAvAInjuredTroops);
    if (!ConvertJson::HasChildNodes(json["battlefieldHealTimer"])) return;
    GameManager::SetAvAHealTroopsTimer(std::make_shared<HealTroopsTimer>(json["battlefieldHealTimer"]));
    GameManager::isAvAHealingTroopsInProgress = Game::Jobs.AvAHealTimer->TimeLeft() > 0;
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
    battleDuration_ = StageEnds[static_cast<std::size_t>(Stage::Battle)] - BattleStartTime;
}

AvAGameEvent::Stage AvAGameEvent::CurrentStage() const {
    const DateTime now = Game::ServerNow();
    for (std::size_t stage = StageEnds.size() - 1; stage > 0; --stage)
        if (StageEnds[stage - 1] < now && now <= StageEnds[stage]) return static_cast<Stage>(stage);
    return Stage::Registration;
}

bool AvAGameEvent::IsInPreview() const {
    const TimeSpan begun = Game::ServerNow() - BattleStartTime;
    return begun > TimeSpan(0) && begun < std::chrono::minutes(3);
}

bool AvAGameEvent::TileInsideStartingZone(QPoint gridPosition) const {
    const QRect &zone = ZonePosition == 1 ? MapData.TopZone : MapData.BottomZone;
    return Game::m_Kingdoms.GetRealKingdomId(gridPosition) == static_cast<int>(KingdomId)
           && zone.contains(Game::m_Kingdoms.GetKingdomDisplayGridPosition(gridPosition).toPoint());
}

void AvAGameEvent::UpdateBattleStartAt(Node date) {
    const auto start = Utils::GetDateValue(date);
    if (!start) return;
    BattleStartTime = StageEnds[static_cast<std::size_t>(Stage::Preparation)] = *start;
    StageEnds[static_cast<std::size_t>(Stage::Battle)] = *start + battleDuration_;
}

namespace Game {

std::optional<AvAGameEvent> AvAEvent;

double GetGathered(TimeSpan duration, double speed, bool isWagon) {
    const double seconds = std::max(0., ToSeconds(duration));
    if (!isWagon || !AvAEvent) return seconds * speed;
    const auto *wagon = AvAEvent->AvABuildingRequirements.Find(AvABuildingType::BlacksmithWagon);
    return wagon ? std::floor(seconds / 60) * wagon->PointPerMinute : 0;
}

void ResetAvA() { AvAEvent.reset(); }

} // namespace Game
