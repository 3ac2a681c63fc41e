// What the player reads of fights and of scouts in the practice world.
#pragma once
#include "practice/Fights.h"

namespace practice {

// "attack" or "rally", as the attackers came. The winner is the "attacker", the "defender" or "none": there was no
// fight.
void ReportFight(Server &server, const char *type, const Target &target, std::string_view winner,
                 const Fighters &attackers, const Fighters &defenders);
void ReportScouting(Server &server, QPoint place);             // the player's scouts are there
void ReportScouted(Server &server, const json::object &scout); // somebody's were with the player

} // namespace practice
