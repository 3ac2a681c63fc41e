// The player's mail reports on fights and scouting in the practice world.
#pragma once
#include "practice/Fights.h"

namespace practice {

// The type is "attack" or "rally"; the winner "attacker", "defender", or "none" if there was no fight.
void ReportFight(Server &server, const char *type, const Target &target, std::string_view winner,
                 const Fighters &attackers, const Fighters &defenders);
void ReportScouting(Server &server, GridPosition place);       // what the player's scouts have found
void ReportScouted(Server &server, const json::object &scout); // somebody has scouted the player

} // namespace practice
