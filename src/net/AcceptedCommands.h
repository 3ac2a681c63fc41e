// For code that counts the player's actions.
#pragma once
#include "platform/Event.h"

namespace RequestManager {

// Raised with the route of each request that the servers have carried out.
inline Event<const std::string &> Accepted;

} // namespace RequestManager
