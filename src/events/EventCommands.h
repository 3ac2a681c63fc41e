// What the player does with events: takes what has been won, buys a pass. The events take over what comes of it.
#pragma once
#include "net/Response.h"

namespace GameManager {

// Whose prize it is, in an event that has those of the player ("user") and of the alliance ("alliance"); else empty.
Routine<Response> ClaimEventReward(int eventId, int prizeId, QString kvkType);
Routine<Response> ClaimEventLeaderboard(int eventId, QString kvkType);
Routine<Response> BuyEventSeasonPass(int eventId);

void MarkEventSeen(int eventId);
bool IsEventSeen(int eventId);
void CheckEventSeenStatus(); // forgets the events that are gone

} // namespace GameManager
