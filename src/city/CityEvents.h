// Change events of the city. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class Button;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnCityTilesLoaded;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<Button &> OnSetBuildingEvent;

} // namespace GameManager

#undef CHANGE_EVENT
