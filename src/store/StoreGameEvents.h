// The events that run in the store: the chain of deals and the gold rush.
#pragma once
#include "events/GameEvent.h"
#include <functional>

class Button;
class Countdown;

namespace StoreGameEvents {

// The player's event: the last one as long as it has a prize that can be claimed, then the one that is running.
GameEvent *Find(EventType type);
// The same, but until claiming ends: a player who has just claimed the last prize is still looking at the event.
GameEvent *FindUntilClaimOver(EventType type);
// true if the chain's open deal is free, or if the gold rush has a chest to open, from today or earlier.
bool HasPrize(const GameEvent &event);
void ShowTimeLeft(Countdown &label, const GameEvent &event); // until the event ends, then until claiming ends
// Lets the button wait while the prize is claimed, also by another one. Call it whenever the button gets a prize.
void SetOrder(Button *button, const GameEvent &event, const GameEventPrize &prize);
// Claims a prize, then calls `onClaimed` to show it. Failures are reported to the player.
void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> onClaimed = {});

} // namespace StoreGameEvents
