// Rallies of the player and the player's allies, from the call to the return home.
#pragma once
#include "state/Positions.h"

namespace practice {

class Server;

void StartAllysRally(Server &server); // against a neighbour

// For joining the rally whose leader lives there.
bool IsFortRally(Server &server, GridPosition leader); // doesn't count as war
// Checks that so many troops may join, and pays the stamina for a fort. Empty on success, otherwise the reason.
const char *PayToJoinRally(Server &server, GridPosition leader, int troops);
void JoinRally(Server &server, GridPosition leader, Node troops, int commander, int seconds);
void ArriveAtRally(Server &server, GridPosition leader);
void UpdateRallyArrival(Server &server, int march, int seconds); // of a march to a rally: seconds until it arrives
void LeaveRally(Server &server, GridPosition leader);
void EndRallies(Server &server, int ally); // those led by a former ally, or all of them for 0
void MoveRally(Server &server);            // the player's own, after the city has moved

// An ally's march to the player's own rally. False if there is no such march.
bool SpeedUpAlly(Server &server, int march, double part);
bool RecallAlly(Server &server, int march);

void UpdateRallies(Server &server); // for the login

} // namespace practice
