// The service that reports crashes to the developers. A phone build connects it here; a desktop has none.
#pragma once
#include "platform/Event.h"

namespace CrashReporting {
inline Event<> EnableRequested; // raised once per start if the developers have enabled crash reports
} // namespace CrashReporting
