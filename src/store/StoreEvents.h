// The events that run in the store: the chain of deals and the gold rush.
#pragma once
#include "events/GameEvent.h"
#include <functional>

class Button;
class Countdown;

namespace StoreEvents {

// The player's, while it runs, and then for as long as something waits there that can still be claimed.
GameEvent *Find(EventType type);
// Of the chain it is the deal that is open, if it is free; of the gold rush, a chest of the days until today.
bool HasPrize(const GameEvent &event);
void ShowTimeLeft(Countdown &label, const GameEvent &event); // until its end, or then for claiming
// Gives the player a prize, which is then told; so is whatever goes wrong.
void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> tell = {});

} // namespace StoreEvents
