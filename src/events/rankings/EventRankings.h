// Rankings of an event: players, alliances, kingdoms, and the alliances that held the super wonder for the longest
// time. The servers send only the lists that the event has.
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
extern EventLeaderboards EventRankings, SuperWonderEventRankings; // as last received
}

namespace GameManager {

// Loads the rankings into Game::EventRankings, unless a newer request has been made before the reply. Not for alliance
// battles, whose rankings are in their AvAGameEvent.
Routine<Response> GetUserEventRankings(GameEvent::EventScope eventScope, int eventId);
void GetUserSuperWonderEventRankings(); // needs no event ID

// Claims the ranking rewards of the player and of the alliance, and notifies the player of the items. Returns the
// refusal if there was one.
Routine<Response> IClaimLeaderboardPrizes(int eventId);

} // namespace GameManager
