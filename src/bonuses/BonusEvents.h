// Change events of the player's bonuses. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

// The bonuses of the player, the alliance, the hero or a commander may have changed, and with them capacities, loads,
// times and prices.
inline Event<> UpdateBonuses;

} // namespace GameManager
