// The events that run in the store: the chain of deals and the gold rush.
#pragma once
#include "events/GameEvent.h"
#include <functional>

class Button;

namespace StoreEvents {

GameEvent *Find(EventType type); // the player's; none when it does not run
// Gives the player a prize, which is then told; so is whatever goes wrong.
void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> tell = {});

} // namespace StoreEvents
