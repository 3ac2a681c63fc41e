// The service that tells the developers how a game ended that is no more. A phone's build connects it here; a desktop
// has none.
#pragma once
#include "platform/Event.h"

namespace CrashReporting {
inline Event<> Wanted; // once a start, where the developers want to be told
} // namespace CrashReporting
