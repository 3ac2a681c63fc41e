// Commands for events: claim prizes, buy a pass. They update the event with the result.
#pragma once
#include "net/Response.h"

class Button;
class GameEvent;

namespace GameManager {

inline Event<int> OnEventPrizeWon; // the event's ID

// kvkType is "user" or "alliance" in events with prizes for both, else empty. ClaimEventReward notifies the player of
// the result.
void ClaimEventReward(int eventId, int prizeId, const QString &kvkType, Button *button);
Routine<Response> SendClaim(int eventId, int prizeId, QString kvkType); // only claims the prize
Routine<Response> ClaimEventLeaderboard(int eventId, QString kvkType);
Routine<Response> BuyEventSeasonPass(int eventId);
void UnlockEventPass(GameEvent &event); // after the purchase
// For players who return: the ids of events without a prize for the player's place, and the place won in one of them.
json::value OpenRankings();
void TellOfPlace(Node id);

void MarkEventSeen(int eventId);
bool IsEventSeen(int eventId);
void CheckEventSeenStatus(); // forgets that the player has seen events which no longer exist

} // namespace GameManager
