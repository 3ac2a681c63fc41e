// What the player does with a wheel of fortune. The event takes over what the servers answer, and a refusal is told.
#pragma once
#include "events/EventRequests.h"

namespace GameManager {

Routine<Response> SpinWheel(int eventId, RequestManager::SpinType type); // its "rewards" are the prizes
Routine<Response> RefreshWheel(int eventId);                             // for other prizes

} // namespace GameManager
