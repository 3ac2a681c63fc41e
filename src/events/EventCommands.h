// What the player does with events: takes what has been won, buys a pass. The events take over what comes of it.
#pragma once
#include "net/Response.h"

class Button;
class GameEvent;

namespace GameManager {

extern Event<int> OnEventPrizeWon; // of that event

// The type tells whose prize it is, in an event that has those of the player ("user") and of the alliance ("alliance");
// else it is empty. The answer is told.
void ClaimEventReward(int eventId, int prizeId, const QString &kvkType, Button *button);
Routine<Response> ClaimEventLeaderboard(int eventId, QString kvkType);
Routine<Response> BuyEventSeasonPass(int eventId);
void UnlockEventPass(GameEvent &event); // has been bought

void MarkEventSeen(int eventId);
bool IsEventSeen(int eventId);
void CheckEventSeenStatus(); // forgets the events that are gone

} // namespace GameManager
