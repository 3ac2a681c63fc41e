// The platform's own way to ask the player for a rating, without leaving the game. Whoever connects to it subscribes.
#pragma once
#include "platform/Event.h"

namespace AppReview {
inline Event<> PrepareRequested; // one is likely to be shown soon
inline Event<> ShowRequested;    // the platform may choose to show nothing
} // namespace AppReview
