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
// For players who return: the events with a prize for the player's place, by id, and the places won in others since.
json::value KnownPlaces();
void TellOfPlaces(Node known);

void MarkEventSeen(int eventId);
bool IsEventSeen(int eventId);
void CheckEventSeenStatus(); // forgets that the player has seen events which no longer exist

} // namespace GameManager
