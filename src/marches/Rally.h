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
    QPointF Coordinates; // in the world's grid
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
    QPointF DisplayCoordinates; // inside its kingdom
    std::uint32_t KingdomId = 0, RealKingdomId = 0;
    std::optional<RallyDefender> Defender;

    void Read(Node json); // throws std::invalid_argument for a kind of target that the client does not know
    void UpdateDefender(Node json);
};

class RallyMember : public Army {
  public:
    std::uint32_t ID = 0;
    QString Name;
    QPointF Coordinates;
    std::optional<MarchingArmy> March; // while the member's troops are on their way to the rally

    void Read(Node json);
};

class Rally : public Army { // of its leader
  public:
    Rally() = default;
    explicit Rally(Node json) { Read(json); }

    std::uint64_t ID = 0; // its leader's
    bool HasHero = false;
    std::uint32_t TroopsRallied = 0, TroopCapacity = 0;
    DateTime StartTime; // the end of the preparation
    std::uint32_t Minutes = 0;
    std::uint32_t WaitingForMembersValue = 0; // 0 while it prepares, 255 once it marches
    RallySideLeader Owner;
    RallyTarget Target;
    bool IsOffensive = false;   // of the player's alliance
    bool CountsAsMarch = false; // takes one of the player's marches
    int RecommendedTroops = 0;  // the type that its leader asks for; 0 for any
    DateTime RallyMarchEndTime;
    OrderedMap<std::uint32_t, RallyMember> Members; // of a defensive rally: those who defend

    void Read(Node json);
    // What the servers tell again of a known rally. Returns whether the list of members is a new one.
    bool Update(Node json, bool keepsMembers);
    DateTime InitTime() const { return StartTime - std::chrono::minutes(Minutes); } // of the preparation
    bool IsMarching() const { return WaitingForMembersValue == 255; }
    bool WaitingForMembers() const { return WaitingForMembersValue != 0 && !IsMarching(); }
    bool IsPreparing() const;                     // allies can still join
    std::int64_t GetTroopsRallied() const;        // those who defend bring no count of their own
    bool HasMember(std::uint64_t playerId) const; // its leader too

    bool IsWonderRally() const; // on the kingdom's main wonder
    bool IsMiniWonderRally() const;
    bool IsAvAWonder() const { return IsBattlefieldKingdom(static_cast<int>(Target.RealKingdomId)); }
};

namespace Game {

const Rally *GetRally(std::uint64_t id);       // none when it is over
const Rally *GetRallyToJoin(std::uint64_t id); // none either when it has left
QString GetRallyTargetName(const RallyTarget &target);

bool DefensiveRalliesOnUser(); // one is prepared against the player, or where the player's reinforcements stand
std::vector<Rally> RalliesPreparedAgainstUser(); // or against such a place, still to set out

} // namespace Game
