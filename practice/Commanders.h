// The player's commanders in the practice world.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

// Applies a used item to commanders, their equipment and supplies. "found" is what the item contained.
void UseForCommanders(Server &server, Node body, Node found);

Node CommanderOf(const Server &server, int id); // the player's record of a commander; empty if not recruited
void RecruitForLevels(Server &server);          // those who come with a building or a research of some level
void AddExperience(Server &server, int commander, std::int64_t experience); // may raise the level

} // namespace practice
