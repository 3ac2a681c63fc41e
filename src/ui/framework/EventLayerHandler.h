// Decides what is visible and usable behind the current screen: the world (city, map) and the overlay are dimmed and
// disabled, except for the parts that the screen keeps in use.
#pragma once
#include "platform/Observable.h"

namespace EventLayerHandler {

extern Observable<bool> IsEngineUiOpen;      // a screen is open: the world takes no touches
extern Observable<bool> IsGoldButtonInFront; // the open screen keeps the overlay's gold button usable

void OnOpenEngineUi(); // for each screen that becomes the current one
void OnCloseEngineUi();

} // namespace EventLayerHandler
