// Who leads an event, as the servers tell: its players, their alliances and kingdoms, and who held a great wonder for
// the longest time. An event tells only those that it ranks.
#pragma once
#include "alliances/AllianceMember.h"
#include "alliances/membership/Alliance.h"
#include "events/GameEvent.h"
#include "net/Response.h"

struct KingdomDataModel {
    int RealKingdomId = 0;
    std::uint32_t Rank = 0;
    std::int64_t Points = 0;

    void Read(Node json) { Fields{json}("id", RealKingdomId)("rank", Rank)("points", Points); }
    QString Name() const;
    bool IsMyKingdom() const;
};

struct EventLeaderboards {
    std::vector<AllianceMember> Users;
    std::vector<Alliance> Alliances, AllianceTimes;
    std::vector<KingdomDataModel> Kingdoms;

    void Read(Node rows) {
        Fields{rows}("users", Users)("alliances", Alliances)("wonder", AllianceTimes)("kingdoms", Kingdoms);
    }
};

namespace Game {
extern EventLeaderboards EventRankings, SuperWonderEventRankings; // as they were last read
}

namespace GameManager {

// Of an event that is not the battlefield's, whose own record has them. Game::EventRankings holds them when the servers
// have answered, but not when others have been asked for since.
Routine<Response> GetUserEventRankings(GameEvent::EventScope eventScope, int eventId);
void GetUserSuperWonderEventRankings(); // without an event, which nobody has to know for it

// What the player and the alliance have won by their places: both are asked for, and what comes is told. Gives a
// refusal if there was one.
Routine<Response> IClaimLeaderboardPrizes(int eventId, std::uint32_t userPlace, std::uint32_t alliancePlace);

} // namespace GameManager
