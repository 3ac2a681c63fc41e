// The events by which the city tells of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

class Button;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnCityTilesLoaded;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<Button &> OnSetBuildingEvent;

} // namespace GameManager

#undef CHANGE_EVENT
