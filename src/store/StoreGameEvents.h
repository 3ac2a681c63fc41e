// The events that run in the store: the chain of deals and the gold rush.
#pragma once
#include "events/GameEvent.h"
#include "state/Unclaimed.h"
#include <functional>

class Button;
class Countdown;

namespace StoreGameEvents {

// The player's event: the last one as long as it has a prize that can be claimed, then the one that is running.
GameEvent *Find(EventType type);
// The same, but until claiming ends: a player who has just claimed the last prize is still looking at the event.
GameEvent *FindUntilClaimOver(EventType type);
// The chain's open deal if it is free, or the gold rush's last chest to open, from today or earlier; otherwise null.
const GameEventPrize *FindPrize(const GameEvent &event);
std::vector<Unclaimed> UnclaimedChests();                    // of the gold rush
void ShowTimeLeft(Countdown &label, const GameEvent &event); // until the event ends, then until claiming ends
// Lets the button wait while the prize is claimed, also by another one. Call it whenever the button gets a prize.
void SetOrder(Button *button, const GameEvent &event, const GameEventPrize &prize);
// Claims a prize, then calls `onClaimed` to show it. Failures are reported to the player.
void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> onClaimed = {});

} // namespace StoreGameEvents
