// What the practice world's armies tell of their fights, and scouts of what they saw, as the servers write it.
#pragma once
#include "research/TroopsData.h"
#include <QPoint>

namespace practice {

class Server;

// One player's part of a fight.
struct Fighter {
    json::object player; // "id", "name", "allianceAcronym", "side"
    QPoint city;
    json::object commander = {}; // "id", "level", "rank", "talents"
    TroopsData sent = {}, killed = {}, injured = {};
    json::object items = {}; // won, by id

    void Lose(double part); // of every kind of troops; half of these are only wounded
    TroopsData Left() const;
};
using Fighters = std::vector<Fighter>;

Fighter PlayerAs(Server &server, Node troops, int commander);
Fighter CastleAs(Node castle, QPoint place); // with the troops that one of its level would have

// The winner is "attacker", "defender" or "none", the target "Player", "Gathering" or "Wonder".
void ReportBattle(Server &server, const char *type, const char *target, QPoint place, const char *winner,
                  const Fighters &attackers, const Fighters &defenders, const json::object &resources);
void ReportFort(Server &server, QPoint place, Node fort, bool isWon, const Fighters &attackers);
void ReportMonster(Server &server, QPoint place, int level, bool isWon, const Fighter &attacker);
void ReportScouting(Server &server, QPoint place);             // the player's scouts are there
void ReportScouted(Server &server, const json::object &scout); // somebody's were with the player

} // namespace practice
