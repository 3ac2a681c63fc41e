// The device's back key: closes what lies on top, and with nothing open offers to leave the game.
#pragma once
#include "platform/Event.h"

namespace BackKey {

void Press();

// For what must have the key before all others, while the subscription lives: returns whether it has dealt with it.
// The latest is asked first.
[[nodiscard]] Subscription Intercept(std::function<bool()> handler);

} // namespace BackKey
