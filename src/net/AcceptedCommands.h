// Tells who counts what the player does.
#pragma once
#include "platform/Event.h"

namespace RequestManager {

// The route of each command that the servers have carried out.
inline Event<const std::string &> Accepted;

} // namespace RequestManager
