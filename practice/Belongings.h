// What the player owns: it changes, and the client is told.
#pragma once
#include "platform/Json.h"

class TroopsData;

namespace practice {

class Server;

void AddItems(Server &server, const std::string &id, int amount);
void GiveItems(Server &server, Node items, int times = 1);      // all of a list: "id" and "amount"
bool HasTroops(const Server &server, const TroopsData &troops); // at home, and there are some
void AddTroops(Server &server, const TroopsData &troops, int sign = 1);
void AddWounded(Server &server, const TroopsData &troops);     // to the hospital of where the player is
int FreeBeds(Server &server);                                  // there
void BringWoundedHome(Server &server);                         // from the battlefield's, to the city's
TroopsData Imprison(Server &server, const TroopsData &fallen); // those whom the prison camp saves
void AddGold(Server &server, int amount);
void AddPower(Server &server, std::int64_t amount);
void AddBonus(Server &server, std::string_view name, int percent); // as buildings and researches name it
std::int64_t PowerOf(const Server &server, const TroopsData &troops);
int Gold(const Server &server);
// The player's own, for the alliance's store.
void AddAlliancePoints(Server &server, int amount, bool areFromHelping);
void AddVipPoints(Server &server, std::int64_t points);                // enough of them raise the level
void AwaitEndOfVip(Server &server);                                    // of which the client is told
std::string FindItem(const Server &server, std::string_view category); // the first of them
json::array OpenChest(Server &server, bool isMystery, int times);      // of the tavern; gives and tells what was in it

// Resources by the numbers that the servers give them. They grow while nobody looks.
std::int64_t AmountOf(Server &server, const std::string &type); // until now
void AddResource(Server &server, const std::string &type, std::int64_t amount);
bool Pay(Server &server, Node resources); // all of it, or nothing when one is missing

bool AddStamina(Server &server, std::int64_t amount); // grows, too; false when the player has less than is spent

json::object BlackMarket(Server &server); // the offers now, as the client is told of them

} // namespace practice
