// The sample world: documents from assets/practice in the servers' own shapes. Routes read them and change them.
#pragma once
#include "platform/Json.h"

namespace practice {

std::string ServerTime(std::int64_t secondsFromNow = 0); // "2024-03-05T14:07:09.000Z"

struct World {
    World();

    json::object configuration; // the definitions, by table
    json::object user, player;  // as the login and the initial data hand them out
    json::object map;
    json::object alliance; // the player's, and its members
    json::object chat;     // what was said, by room
    json::object events; // by name: what the server tells of the player's state after the initial data
};

} // namespace practice
