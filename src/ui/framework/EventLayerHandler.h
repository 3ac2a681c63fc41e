// Decides which layer a touch belongs to: the world (city, map) or the interface in front of it.
#pragma once
#include "platform/Observable.h"

namespace EventLayerHandler {

extern Observable<bool> IsEngineUiOpen; // a screen is open: the world takes no touches

inline void OnOpenEngineUi() { IsEngineUiOpen.Set(true); }
inline void OnCloseEngineUi() { IsEngineUiOpen.Set(false); }

} // namespace EventLayerHandler
