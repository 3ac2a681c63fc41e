// The device's back key: closes the topmost screen, or offers to leave the game if none is open.
#pragma once
#include "platform/Event.h"

namespace BackKey {

void Press();

// A phone sends the game to the background, a computer ends it.
void LeaveGame();

// Installs a handler that gets the key first, for as long as the subscription lives; it returns whether it has handled
// the key. The latest handler is called first.
[[nodiscard]] Subscription Intercept(std::function<bool()> handler);

} // namespace BackKey
