// A rally: one player prepares an attack for some minutes, allies send troops to join, and the army marches as one.
#pragma once
#include "marches/Army.h"
#include "state/Kingdoms.h"
#include "state/PlayerSide.h"

enum class ReportTargetType : std::int32_t { Gathering, Wonder, Player, Fort };

// The leading player of one side.
struct RallySideLeader {
    std::uint64_t ID = 0;
    QString Name, AllianceName, AllianceAcronym;
    std::uint32_t AllianceId = 0, AllianceRank = 0, AvatarId = 0;
    GridPosition Coordinates;
    ::PlayerSide PlayerSide = ::PlayerSide::None;

    void Read(Node json);
};

struct RallyDefender : Army {
    std::uint32_t Id = 0, AvatarId = 0;
    QString Name;
    ::PlayerSide PlayerSide = ::PlayerSide::None;

    void Read(Node json);
};

struct RallyTarget : RallySideLeader {
    ReportTargetType Type = ReportTargetType::Gathering;
    int TargetSpecificType = 1; // of the wonder or the fort
    int TargetLevel = 0;        // of the fort
    DisplayPosition DisplayCoordinates;
    std::uint32_t KingdomId = 0, RealKingdomId = 0;
    std::optional<RallyDefender> Defender;

    void Read(Node json); // throws std::invalid_argument for a kind of target that the client does not know
    void UpdateDefender(Node json);
    bool IsPlayer() const; // the player's city or gathering army
};

class RallyMember : public Army {
  public:
    std::uint32_t ID = 0;
    QString Name;
    GridPosition Coordinates;
    std::optional<MarchingArmy> March; // while the member's troops are on their way to the rally

    void Read(Node json);
};

class Rally : public Army { // the army of its leader
  public:
    Rally() = default;
    explicit Rally(Node json) { Read(json); }

    static constexpr int preparations[] = {5, 15, 30, 60, 480}; // minutes, of which its leader chooses one

    std::uint64_t ID = 0; // the leader's player id
    bool HasHero = false;
    std::uint32_t TroopsRallied = 0, TroopCapacity = 0;
    DateTime StartTime; // the end of the preparation
    std::uint32_t Minutes = 0;
    std::uint32_t WaitingForMembersValue = 0; // 0 while it prepares, 255 once it marches
    RallySideLeader Owner;
    RallyTarget Target;
    bool IsOffensive = false;   // started by the player's alliance
    bool CountsAsMarch = false; // takes up one of the player's march slots
    int RecommendedTroops = 0;  // the type that its leader asks for; 0 for any
    DateTime RallyMarchEndTime;
    OrderedMap<std::uint32_t, RallyMember> Members; // in a defensive rally: the defenders

    void Read(Node json);
    // Applies an update of a known rally. Returns whether the list of members was replaced.
    bool Update(Node json, bool keepsMembers);
    DateTime InitTime() const { return StartTime - std::chrono::minutes(Minutes); } // start of the preparation
    bool IsMarching() const { return WaitingForMembersValue == 255; }
    bool WaitingForMembers() const { return WaitingForMembersValue != 0 && !IsMarching(); }
    bool IsPreparing() const;              // allies can still join
    std::int64_t GetTroopsRallied() const; // for defenders, the sum of their troops
    std::uint32_t GetFreeRoom() const;     // for more troops
    bool IsOwn() const;                    // the player leads it
    bool HasPlayer() const;                // the player leads or has joined it
    bool CanBeJoined() const;              // by the player

    void EndJourneys() const; // of the members who were still on their way to it

    bool IsWonderRally() const; // against the kingdom's main wonder
    bool IsMiniWonderRally() const;
    bool IsAvAWonder() const { return IsBattlefieldKingdom(static_cast<int>(Target.RealKingdomId)); }
    bool IsInReach() const; // only armies in the same kingdom can join
};

namespace Game {

const Rally *GetRally(std::uint64_t id);       // null if it is over
const Rally *GetRallyToJoin(std::uint64_t id); // also null if it has left
QString GetRallyTargetName(const RallyTarget &target);

// Whether a rally is being prepared against the player's city, or threatens a wonder that the player reinforces.
bool DefensiveRalliesOnUser();
std::vector<Rally> RalliesPreparedAgainstUser(); // against either; only those that haven't left yet

} // namespace Game
