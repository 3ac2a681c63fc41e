// The practice world's fights: who stands where, who wins, and what both sides have lost and won by it.
#pragma once
#include "research/TroopsData.h"
#include <QPoint>

namespace practice {

class Server;

TroopsData PartOf(const TroopsData &troops, double part);

// Somebody's troops in a fight.
struct Fighter {
    json::object player; // who leads them: "id", "name", "allianceId" …
    QPoint city;
    json::object *camp; // where the world counts them, as its "troops"
    TroopsData sent;
    json::object commander = {};                           // "id", "level", "rank", "talents"
    TroopsData killed = {}, injured = {}, imprisoned = {}; // these count as killed until they are free
    int kills = 0, wounds = 0, experience = 0;             // the enemies' losses are shared
    json::object items = {}, resources = {};               // won, by id

    TroopsData Left() const;
};
using Fighters = std::vector<Fighter>;
int Sum(const Fighters &side, TroopsData Fighter::*troops);

// The player's commander is known by the number.
Fighter FighterOf(const Server &server, json::object player, QPoint city, json::object &camp, int commander = 0);

// What can be attacked: scouts see it, armies and rallies meet it.
struct Target {
    const char *kind = nullptr;     // "Player", "Gathering", "Wonder", "Fort" or "Monster"; none where nobody stands
    json::object *object = nullptr; // on the map
    QPoint place = {};
};
Target TargetAt(Server &server, QPoint place);
Fighters DefendersOf(Server &server, const Target &target);  // with the friends who help them
json::object StoresOf(Server &server, const Target &target); // what victors find there, by resource

// Whoever attacks that place: the stronger side wins, and the stronger it is the fewer it loses. Who has fallen is gone
// on both sides, the victors carry home what they have found, and the player, who is on one of the sides, reads of it.
void Fight(Server &server, const char *report, Fighters &attackers, QPoint place);

} // namespace practice
