// The shared research of the player's alliance, and the resource centre that it opens.
#pragma once
#include "practice/World.h"
#include "state/Positions.h"

namespace practice {

class Server;

void UpdateAllianceResearch(Server &server); // refreshes the remaining time, for the login
void ResetDonations(Server &server);         // starts a new day: the gold price is back at its first value
// An alliance's research is saved when the player leaves, and restored when the player joins again. A newly founded
// alliance starts with none.
void SaveAllianceResearch(Server &server);
void RestoreAllianceResearch(Server &server);

// Opens the centre near the player's city, where some members come to gather. Returns its place.
json::object OpenResourceCenter(Server &server, int level, int resource, int seconds);
// The player's army gathers there on arrival. False if it can't, as when the centre has closed.
bool GatherAtCenter(Server &server, Army &army, GridPosition place);

} // namespace practice
