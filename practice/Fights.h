// The practice world's fights: who defends a place, who wins, and what both sides lose and gain.
#pragma once
#include "research/TroopsData.h"
#include "state/Positions.h"

namespace practice {

class Server;

TroopsData PartOf(const TroopsData &troops, double part);

// The troops of one player, or of a wonder, fort or monster, in a fight.
struct Fighter {
    json::object player; // the owner: "id", "name", "allianceId" …, or "type" and "level"
    GridPosition city;
    json::object *camp; // the world's record of them, under "troops"
    TroopsData sent;
    json::object commander = {};                           // "id", "level", "rank", "talents"
    TroopsData killed = {}, injured = {}, imprisoned = {}; // prisoners also count as killed
    int kills = 0, wounds = 0, experience = 0;             // this player's share of the enemies' losses
    json::object items = {}, resources = {};               // won, by id

    TroopsData Left() const;
};
using Fighters = std::vector<Fighter>;
int Sum(const Fighters &side, TroopsData Fighter::*troops);
bool IsPlayer(const Server &server, const Fighter &fighter); // not an ally or an enemy

// The player's commander has a full record, others only ID and level.
Fighter FighterOf(const Server &server, json::object player, GridPosition city, json::object &camp, int commander = 0);

// Something on the map that can be scouted and attacked.
struct Target {
    const char *kind = nullptr;     // "Player", "Gathering", "Wonder", "Fort" or "Monster"; null if nothing is there
    json::object *object = nullptr; // on the map
    GridPosition place = {};
};
Target TargetAt(Server &server, GridPosition place);
Fighters DefendersOf(Server &server, const Target &target);  // including reinforcements
json::object StoresOf(Server &server, const Target &target); // what can be plundered, by resource

// Fights for a place. The stronger side wins; the greater its advantage, the fewer troops it loses. Both sides' losses
// are removed, victorious attackers get the loot, and the player, who is always on one side, gets a report.
void Fight(Server &server, const char *report, Fighters &attackers, GridPosition place);

} // namespace practice
