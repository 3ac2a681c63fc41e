// The platform's prompt for rating the game without leaving it. A platform back end subscribes.
#pragma once
#include "platform/Event.h"

namespace AppReview {
inline Event<> PrepareRequested; // a prompt is likely to be shown soon
inline Event<> ShowRequested;    // the platform may choose to show nothing
} // namespace AppReview
