// The timed events of the sample world.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::array EventsFor(const Server &server); // who is in no alliance has no part in those of alliances
void TellEvents(Server &server);
void OpenEvents(Server &server);                  // the castle has grown
json::object *FindEvent(Server &server, Node id); // none when it is over
// The player gets points in it, or the alliance in its own, which may open prizes on the way.
void AddEventPoints(Server &server, json::object &event, int points);
// What was bought may have opened the player's piggy bank: the next one begins.
void OpenPiggyBank(Server &server, Node packId);
json::object ClaimDeal(Server &server, json::object &chain, Node deal); // the next one, if it costs nothing
void BringSpins(Server &server);                                        // of the wheels, for a new day
// Tokens that an event collects count for it.
void SpendTokens(Server &server, const std::string &itemId, int amount);

} // namespace practice
