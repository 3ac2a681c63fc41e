// Rallies of the player and of the player's allies, from the call to the way home.
#pragma once
#include "platform/Json.h"
#include <QPoint>

namespace practice {

class Server;

void CallToRally(Server &server); // an ally does, against a neighbour

// The player joins the rally whose leader lives there. Empty when the troops may.
bool IsFortRally(Server &server, QPoint leader); // which is no war
const char *RefuseJoining(Server &server, QPoint leader, int troops);
void JoinRally(Server &server, QPoint leader, Node troops, int commander, int seconds);
void ArriveAtRally(Server &server, QPoint leader);
void ComeSooner(Server &server, int march, int seconds); // so many are left
void LeaveRally(Server &server, QPoint leader);
void EndRallies(Server &server, int ally); // the player has parted from who holds them, or from all for 0
void MoveRally(Server &server);            // the player's own, whose city has moved

// An ally's march to the player's own rally. False when there is none.
bool HurryAlly(Server &server, int march, double part);
bool SendAllyBack(Server &server, int march);

void UpdateRallies(Server &server); // for the login

} // namespace practice
