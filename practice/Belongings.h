// What the player owns: it changes, and the client is told.
#pragma once
#include <string>

namespace practice {

class Server;

void AddItems(Server &server, const std::string &id, int amount);
void AddGold(Server &server, int amount);

} // namespace practice
