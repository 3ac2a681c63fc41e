// The game service of the device, with its own sign-in. Whoever connects to it subscribes; a desktop has none.
#pragma once
#include "platform/Event.h"

namespace GameService {
inline Event<bool> SignInRequested; // true asks the player, false only renews what was agreed
}
