// Change events of the player's bonuses. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

// The servers have changed the bonuses of the player or the alliance, on which capacities, loads, times and prices
// depend.
inline Event<> UpdateBonuses;

} // namespace GameManager
