// What commanders do in the sample world.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

// What an item that has just been used does for commanders, their gear and their supplies. "found" was in it.
void UseForCommanders(Server &server, Node body, Node found);

Node CommanderOf(const Server &server, int id); // as the player's record has them; none who isn't recruited
void AddExperience(Server &server, int commander, std::int64_t experience); // which may raise the level

} // namespace practice
