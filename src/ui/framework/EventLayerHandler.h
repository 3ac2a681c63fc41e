// Decides what the player can see and touch behind the current screen: the world (city, map) and the overlay rest
// dimmed, except for what the screen wants to keep in use.
#pragma once
#include "platform/Observable.h"

namespace EventLayerHandler {

extern Observable<bool> IsEngineUiOpen;      // a screen is open: the world takes no touches
extern Observable<bool> IsGoldButtonInFront; // the screen that is open goes with the overlay's gold button

void OnOpenEngineUi(); // for each screen that becomes the current one
void OnCloseEngineUi();

} // namespace EventLayerHandler
