// Commands for the wheel of fortune. They update the event from the reply and notify the player of failures.
#pragma once
#include "events/EventRequests.h"

namespace GameManager {

Routine<Response> SpinWheel(int eventId, RequestManager::SpinType type); // the reply's "rewards" are the prizes
Routine<Response> RefreshWheel(int eventId);                             // replaces the prizes

} // namespace GameManager
