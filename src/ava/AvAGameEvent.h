// The battle of two alliances: opponents, times and score.
#pragma once
#include "alliances/AllianceMember.h"
#include "ava/Battlefield.h"
#include "events/GameEvent.h"
#include "research/TroopsData.h"
#include <array>
#include <span>

struct AvAParticipant {
    std::uint32_t AllianceId = 0;
    QString AllianceName, AllianceAcronym; // the acronym in angle brackets
    std::uint32_t Points = 0, PointsPerMinute = 0;
    std::uint32_t RegisteredMembers = 0, BattlefieldMembers = 0, TeleportsAvailable = 0;

    void Read(Node json);
    void ReadCounts(Node json); // the numbers that change during the battle
};

enum class AvARewardType : std::int32_t { Alliance, User, Participation };

// Data that only this event has. Its dates, points, prizes and pass are in its entry in the list of events.
class AvAGameEvent {
  public:
    enum class Stage { Registration, Matchmaking, Preparation, Battle, ClaimBy };

    AvAGameEvent(const GameEvent &event, Node json);
    static GameEvent *ListEntry();                         // that of Game::AvAEvent; null without a battle
    static const AvAGameEvent *Of(const GameEvent &event); // null if the event isn't a battle

    int EventId = 0;
    TroopsData LostTroops; // in the battlefield's hospital when the list of events was read
    // The most fighters, and the worst rank with which an alliance can take part.
    std::uint32_t RequirementMaxMembers = 0, RequirementMinRank = 0;

    std::array<DateTime, 5> StageEnds; // by stage
    bool AllianceRegistered = false, AllianceQualified = false, AllianceMatched = false;
    // The servers have said whether there is an opponent, and who has won. They do so shortly after the stage's end.
    bool IsOpponentDecided = false, IsWinnerDecided = false;
    bool UserHasLeftBattlefield = false;
    DateTime BattleStartTime;
    TimeSpan BattleDuration{0};
    std::vector<DateTime> Slots;                           // possible start times, of which alliances choose one
    std::optional<GameEventComponent> ParticipationPrizes; // can be claimed once the battle is over
    AvAParticipant UserAlliance, OpponentAlliance;         // the opponent has id 0 until there is one
    std::uint32_t KingdomId = 0;                           // real id of the battlefield's kingdom
    std::uint8_t ZonePosition = 0;                         // where the alliance starts: 1 at the bottom, 2 at the top
    std::vector<AllianceMember> Rankings;                  // the players who take part
    std::uint32_t AllianceSelectedSlot = 0;                // index of the slot that the alliance has chosen
    std::vector<std::uint32_t> UserSelectedSlots;          // the slots at which the player is available
    AvABuildings<AvABuilding> Buildings;
    AvABuildings<AvABuildingRequirement> AvABuildingRequirements;
    AvAMapData MapData;

    Stage CurrentStage() const;
    QString Opponents() const; // both alliances' names
    bool IsRegistrationOpen() const;
    bool IsInPreview() const; // first minutes of the battle, when nobody can teleport yet
    struct StartingZone {
        GridPosition corner, opposite;
        bool isOwn;
    };
    std::vector<StartingZone> StartingZones() const;
    bool TileInsideStartingZone(GridPosition position) const; // the opponents' starting zone
    bool TileInsideAvAArena(GridPosition position) const;     // the rest of the kingdom is lava
    bool IsBuildingMargin(GridPosition position) const;
    void UpdateBattleStartAt(Node date); // also moves the battle's end; ignores an invalid date
    void ScheduleEndWarning() const;     // replaces that of any other battle

    DateTime StageEnd(Stage stage) const { return StageEnds[static_cast<std::size_t>(stage)]; }
    bool IsFighter() const;   // the player takes part
    bool CanBeJoined() const; // the battle is running, and the player can still join
    bool IsNear() const;      // it begins within the hour, and the player takes part
    bool HasWon() const;      // the player's alliance; winners get more of each prize
    bool CanSeeActiveBattleStats(Stage stage) const { return stage >= Stage::Preparation && AllianceMatched; }
    bool CanSeeTimer(Stage stage) const; // true if the end of the stage concerns the player
    bool CanClaimParticipation() const;  // only after the battle
    int GetClaimableRewardsCount() const;
    void NameUserAlliance(); // the player may have joined it after the list of events was read
    void LeaveAlliance();    // the player has left it, and takes no part in its battle any more

  private:
    void ReadStages(const GameEvent &event, Node json);
    void ReadParticipation(const GameEvent &event, Node json);
    void ScheduleNews() const;
};

namespace Game {

// The battle that concerns the player now: one that is fought, or runs, or has prizes to claim, or else the next one.
// The others in the list of events matter only in their own details.
extern AvAGameEvent *AvAEvent;
AvAGameEvent *FindAvAEvent(int eventId);      // AvAEvent if that battle is over, or unknown
AvAGameEvent *AvAEventAt(GridPosition place); // fought there; AvAEvent if unknown
std::span<AvAGameEvent> AvAEvents();          // all that are in the list of events
void SetAvAEvents(std::vector<AvAGameEvent> battles);
// The members chosen for the battle, and their total power.
extern std::vector<int> RegisteredUsers;
extern std::int64_t MembersPower;

// Amount gathered in that time at that speed per second. The battlefield's wagon gives points for each full minute
// instead.
double GetGathered(TimeSpan duration, double speed, bool isWagon);

void ResetAvA();

} // namespace Game
