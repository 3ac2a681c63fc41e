// The buildings of the sample world: what they cost, how long the builders take, and what a finished one brings.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::object StartConstruction(Server &server, Node body);
json::object BuildAtOnce(Server &server, Node body);
// Brings the castle to this level at once. Empty when it could, else why not.
std::string_view RaiseCastle(Server &server, int level);
json::object Demolish(Server &server, Node body);
void PushCapacities(Server &server); // how many troops the buildings hold
int CapacityOf(const Server &server, int type);
int LevelOfBuilding(const Server &server, int type); // of the largest one
Node HighestLevel(const Server &server, int type);   // the definition; none without such a building

// Why the buildings and resources that something needs keep it from beginning. Empty when it may, and then they are
// paid.
std::string_view Refusal(Server &server, Node needs);

// For the job under "upgradeTimer" or "upgrade2Timer" of the player's document: starts it, or tells how long it still
// has.
void UpdateConstruction(Server &server, const std::string &job);

} // namespace practice
