// The battle of two alliances: who fights whom, when, and how it stands.
#pragma once
#include "alliances/AllianceMember.h"
#include "ava/Battlefield.h"
#include "events/GameEvent.h"
#include <array>

struct AvAParticipant {
    std::uint32_t AllianceId = 0;
    QString AllianceName, AllianceAcronym; // the acronym in angle brackets
    std::uint32_t Points = 0, PointsPerMinute = 0;
    std::uint32_t RegisteredMembers = 0, BattlefieldMembers = 0, TeleportsAvailable = 0;

    void Read(Node json);
    void ReadCounts(Node json); // what changes while they fight
};

enum class AvARewardType : std::int32_t { Alliance, User, Participation };

// What only this event has. Its dates, points, prizes and pass are those of its entry in the list of events.
class AvAGameEvent {
  public:
    enum class Stage { Registration, Matchmaking, Preparation, Battle, ClaimBy };

    AvAGameEvent(const GameEvent &event, Node json);
    static GameEvent *Listed(); // that entry; none without a battle

    std::uint32_t RequirementMaxMembers = 0, RequirementMinRank = 0; // of an alliance's fighters

    std::array<DateTime, 5> StageEnds; // by stage
    bool AllianceRegistered = false, AllianceQualified = false, AllianceMatched = false;
    bool UserHasLeftBattlefield = false;
    DateTime BattleStartTime;
    TimeSpan BattleDuration{0};
    std::vector<DateTime> Slots;                           // when battles begin; alliances choose one
    std::optional<GameEventComponent> ParticipationPrizes; // can be claimed once the battle is over
    AvAParticipant UserAlliance, OpponentAlliance;         // the opponent has id 0 until there is one
    std::uint32_t KingdomId = 0;                           // the battlefield's real id
    std::uint8_t ZonePosition = 0;                         // where the alliance begins: 1 at the bottom, 2 at the top
    std::vector<AllianceMember> Rankings;                  // of those who take part
    std::uint32_t AllianceSelectedSlot = 0;                // the time at which the alliance wants to fight
    std::vector<std::uint32_t> UserSelectedSlots;          // those at which the player could
    AvABuildings<AvABuilding> Buildings;
    AvABuildings<AvABuildingRequirement> AvABuildingRequirements;
    AvAMapData MapData;

    Stage CurrentStage() const;
    bool IsInPreview() const; // the battle has just begun: nobody can teleport yet
    struct StartingZone {
        QPointF corner, opposite; // in the world's grid
        bool isOwn;
    };
    std::vector<StartingZone> StartingZones() const;
    bool TileInsideStartingZone(QPoint gridPosition) const; // of the opponents
    bool TileInsideAvAArena(QPoint gridPosition) const;     // the rest of the battlefield burns
    bool IsBuildingMargin(QPoint gridPosition) const;
    void UpdateBattleStartAt(Node date); // the battle's end moves with it; what is no date changes nothing

    DateTime StageEnd(Stage stage) const { return StageEnds[static_cast<std::size_t>(stage)]; }
    bool IsFighter() const;    // the player is among those who take part
    bool AwaitsPlayer() const; // they fight, and the player may come
    bool CanSeeActiveBattleStats(Stage stage) const { return stage >= Stage::Preparation && AllianceMatched; }
    bool CanSeeTimer(Stage stage) const; // the end of that stage concerns the player
    int GetClaimableRewardsCount() const;

  private:
    void ReadStages(const GameEvent &event, Node json);
    void ReadParticipation(const GameEvent &event, Node json);
    void ScheduleNews() const;
};

namespace Game {

extern std::optional<AvAGameEvent> AvAEvent;
// The members that a leader has chosen for the battle, and their power together.
extern std::vector<int> RegisteredUsers;
extern std::int64_t MembersPower;

// How much who gathers at that speed a second has collected meanwhile. The battlefield's wagon gives points instead, by
// the full minute.
double GetGathered(TimeSpan duration, double speed, bool isWagon);

void ResetAvA();

} // namespace Game
