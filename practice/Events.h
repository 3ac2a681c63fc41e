// The timed events of the practice world.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::array EventsFor(const Server &server); // without alliance events if the player is in none
void PushEvents(Server &server);
void OpenEvents(Server &server);   // for the castle's new level
void UpdateEvents(Server &server); // for the login. From now on, one event follows the other
void ReopenShops(Server &server);  // event shops that have closed, for the login
// At the end of an event, sets the rank of the player or the alliance, and offers the prize for it. False if there is
// none, or it was offered before.
bool OfferPrizeOfPlace(Server &server, json::object &event);
Node PrizeOfPlace(Node event, int place);         // in the ranking; null if there is none
json::object *FindEvent(Server &server, Node id); // null if it is over
// Adds points for the player, or for the alliance in an alliance event. This may unlock prizes.
void AddEventPoints(Server &server, json::object &event, int points);
// If the purchased pack opens the player's piggy bank, the next one begins.
void OpenPiggyBank(Server &server, Node packId);
json::object ClaimDeal(Server &server, json::object &chain, Node deal); // the chain's next one, if it is free
void ResetSpins(Server &server);                                        // resets the wheels' spins for a new day
// Spent tokens earn points in the events that ask for them.
void CountSpentTokens(Server &server, const std::string &itemId, int amount);

} // namespace practice
