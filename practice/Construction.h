// The builders of the sample world: what they build is finished when its time is over.
#pragma once
#include <string>

namespace practice {

class Server;

// For the job under "upgradeTimer" or "upgrade2Timer" of the player's document: starts it, or tells how long it still
// has.
void UpdateConstruction(Server &server, const std::string &job);

} // namespace practice
