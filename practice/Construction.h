// The buildings of the practice world: what they cost, how long they take to build, and what they yield.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::object StartConstruction(Server &server, Node body);
json::object BuildAtOnce(Server &server, Node body);
// Raises the castle to this level at once. Empty on success, otherwise the reason why not.
std::string_view RaiseCastle(Server &server, int level);
json::object Demolish(Server &server, Node body);
void PushCapacities(Server &server); // how many troops the buildings hold
int CapacityOf(const Server &server, int type);
int LevelOfBuilding(const Server &server, int type); // of the highest one
Node HighestLevel(const Server &server, int type);   // that level's definition; empty without such a building

// Checks the required buildings and pays the required resources. Empty on success, otherwise the reason.
std::string_view PayRequirements(Server &server, Node requirements);

// Starts the job under "upgradeTimer" or "upgrade2Timer" of the player's document, or refreshes its remaining time.
void UpdateConstruction(Server &server, const std::string &job);

} // namespace practice
