// The sample world: documents from assets/practice in the servers' own shapes. Routes read them and change them.
#pragma once
#include "platform/Json.h"

namespace practice {

struct World {
    World();

    json::object configuration; // the definitions, by table
    json::object user, player;  // as the login and the initial data hand them out
    json::object map;
    json::object alliance; // the player's, and its members
    json::object events; // by name: what the server tells of the player's state after the initial data
};

} // namespace practice
