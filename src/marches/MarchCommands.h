// What the player can do about marches and reinforcements.
#pragma once
#include "platform/Routine.h"

namespace GameManager {

// Those that allies have stationed in a wonder, or in the player's own city: wonder 0.
Routine<> ISendReinforcementsHome(int wonderId);

} // namespace GameManager
