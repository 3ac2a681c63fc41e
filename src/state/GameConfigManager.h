// The game's definitions from the cloud storage, where the gate names a file there instead of sending them.
#pragma once
#include "platform/Json.h"
#include "platform/Routine.h"

namespace GameConfigManager {

// The document of that name: the cached copy while its entity tag is the same, or else a fresh one. Throws when there is
// none to be had.
Routine<JsonPtr> CheckGameConfigVersion(QString fileName);

} // namespace GameConfigManager
