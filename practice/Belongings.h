// What the player owns. Changes are pushed to the client.
#pragma once
#include "platform/Json.h"

class TroopsData;

namespace practice {

class Server;

void AddItems(Server &server, const std::string &id, int amount);
void GiveItems(Server &server, Node items, int times = 1);      // a list of {"id", "amount"}
bool HasTroops(const Server &server, const TroopsData &troops); // at home; false for no troops at all
void AddTroops(Server &server, const TroopsData &troops, int sign = 1);
void AddWounded(Server &server, const TroopsData &troops);     // to the hospital: the city's or the battlefield's
int FreeBeds(Server &server);                                  // in the same hospital
void BringWoundedHome(Server &server);                         // from the battlefield's hospital to the city's
TroopsData Imprison(Server &server, const TroopsData &fallen); // returns those whom the prison camp saves
void AddGold(Server &server, int amount);
void AddPower(Server &server, std::int64_t amount);
void AddBonus(Server &server, std::string_view name, int percent); // "marchSpeed" …, as in buildings and researches
std::int64_t PowerOf(const Server &server, const TroopsData &troops);
int Gold(const Server &server);
// The player's own points for the alliance's store.
void AddAlliancePoints(Server &server, int amount, bool areFromHelping);
void AddVipPoints(Server &server, std::int64_t points);                // may raise the level
void ScheduleEndOfVip(Server &server);                                 // ends VIP on time
void ScheduleEndsOfBoosts(Server &server);                             // of those that ran when the world began
std::string FindItem(const Server &server, std::string_view category); // ID of the first one
json::array OpenChest(Server &server, bool isMystery, int times);      // in the tavern; adds and returns the contents

// Resources by the servers' numbers for them. The city produces them all the time.
std::int64_t AmountOf(Server &server, const std::string &type); // with production up to now
void AddResource(Server &server, const std::string &type, std::int64_t amount);
bool Pay(Server &server, Node resources); // everything, or nothing if one resource doesn't suffice

bool AddStamina(Server &server, std::int64_t amount); // regenerates over time; false if there is too little to spend

json::object BlackMarket(Server &server); // the current offers, as the client receives them

} // namespace practice
