// Change events of the city. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class Button;

namespace GameManager {

inline Event<> OnCityTilesLoaded;

// Unused: never raised, or without subscribers.
inline Event<Button &> OnSetBuildingEvent;

} // namespace GameManager
