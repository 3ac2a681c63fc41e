// Rallies of the player and the player's allies, from the call to the return home.
#pragma once
#include "platform/Json.h"
#include <QPoint>

namespace practice {

class Server;

void CallToRally(Server &server); // an ally starts one against a neighbour

// For joining the rally whose leader lives there. RefuseJoining() returns the reason, or "" if the troops may join;
// then the stamina for a fort has been paid.
bool IsFortRally(Server &server, QPoint leader); // doesn't count as war
const char *RefuseJoining(Server &server, QPoint leader, int troops);
void JoinRally(Server &server, QPoint leader, Node troops, int commander, int seconds);
void ArriveAtRally(Server &server, QPoint leader);
void ComeSooner(Server &server, int march, int seconds); // seconds until its arrival
void LeaveRally(Server &server, QPoint leader);
void EndRallies(Server &server, int ally); // those led by a former ally, or all of them for 0
void MoveRally(Server &server);            // the player's own, after the city has moved

// An ally's march to the player's own rally. False if there is no such march.
bool HurryAlly(Server &server, int march, double part);
bool SendAllyBack(Server &server, int march);

void UpdateRallies(Server &server); // for the login

} // namespace practice
