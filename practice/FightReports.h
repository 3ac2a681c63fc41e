// The practice world's fights: who wins, what it costs, and what armies and scouts report of it.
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

// What stands there: scouts see it, and attackers meet it.
struct Defence {
    const char *target; // "Player", "Gathering" or "Wonder"
    Fighter troops;
};
std::optional<Defence> DefenceAt(Server &server, QPoint place);

// The stronger side wins, and the stronger it is the fewer it loses. An attack that the client calls "hard" fails.
bool Fight(const Server &server, Fighters &attackers, Fighters &defenders);
// The player was "attacker" or "defender": who has fallen is no power any more, and the wounded lie in the hospital.
void Suffer(Server &server, const Fighter &player, const char *side, bool isWon);

// The winner is "attacker", "defender" or "none".
void ReportBattle(Server &server, const char *type, const char *target, QPoint place, const char *winner,
                  const Fighters &attackers, const Fighters &defenders, const json::object &resources);
void ReportFort(Server &server, QPoint place, Node fort, bool isWon, const Fighters &attackers);
void ReportMonster(Server &server, QPoint place, int level, bool isWon, const Fighter &attacker);
void ReportScouting(Server &server, QPoint place);             // the player's scouts are there
void ReportScouted(Server &server, const json::object &scout); // somebody's were with the player

} // namespace practice
