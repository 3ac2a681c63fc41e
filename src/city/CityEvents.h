// Change events of the city. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class Button;

namespace GameManager {

inline Event<> OnCityTilesLoaded;
inline Event<> OnTileHighlighted; // the city moves to a tile, to show it to the player
inline Event<> CityFallen;        // enemies have won a battle for it

// Unused: never raised, or without subscribers.
inline Event<Button &> OnSetBuildingEvent;

} // namespace GameManager
