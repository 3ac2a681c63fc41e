// The common research of the player's alliance, and the resource centre that comes of it.
#pragma once
#include "practice/World.h"
#include <QPoint>

namespace practice {

class Server;

void UpdateAllianceResearch(Server &server); // how much time is left, for the login
void BeginDonations(Server &server);         // of a new day: the price in gold is the first one again
// What an alliance has researched is there for its members only: kept while the player is elsewhere, and told to those
// who come. A new alliance begins with nothing.
void LeaveAllianceResearch(Server &server);
void EnterAllianceResearch(Server &server);

// Near the player's city, for so many seconds. Some members come to gather. Tells where.
json::object OpenResourceCenter(Server &server, int level, int resource, int seconds);
// The player's army has arrived there. False when there is none any more.
bool GatherAtCenter(Server &server, Army &army, QPoint place);

} // namespace practice
