// Armies of the practice world, mostly the player's: they leave the city with troops and a commander, march across the
// map, carry out their task, and bring home what they won.
#pragma once
#include "marches/MarchType.h"
#include "practice/World.h"
#include "state/Positions.h"

namespace practice {

class Server;

json::object PlaceToJson(GridPosition place);
GridPosition PlaceOf(Node object);       // from its "x" and "y"
GridPosition Home(const Server &server); // the player's city
// As players see it: the position inside the kingdom, and the kingdom, "k".
json::object DisplayedPlace(GridPosition place);
GridPosition PlaceOfDisplayed(Node place);
GridPosition CityOf(Node member); // an alliance member's

// A march on the map, owned by the castle's player. Without a duration, the distance determines it.
json::object MakeMarch(Server &server, March::Type type, Node castle, GridPosition from, GridPosition to,
                       int seconds = 0);
void ShowOnMap(Server &server, const json::object &march);
json::object WithTimeLeft(json::object march);                               // with the current "time_left"
json::array MarchesThrough(Server &server, QPoint cell);                     // marches under way across the cell
json::value *ObjectAt(Server &server, const char *list, GridPosition place); // null if there is none
void RemoveObject(Server &server, const char *list, GridPosition place); // pushes nothing, since AddObject() follows
void ClearTile(Server &server, const char *list, GridPosition place);    // also pushes it
void AddObject(Server &server, const std::string &kind, const json::object &object); // kinds: "castle", "monster" …
void SetOnFire(Server &server, GridPosition city);                                   // for five minutes

// The player's troops and commanders. Unavailable until they are home again.
const char *DeployTroops(Server &server, Node troops, int commander); // empty on success, otherwise the reason
void ReturnTroops(Server &server, Node troops, int commander);
void SendArmy(Server &server, March::Type type, GridPosition from, GridPosition to, int seconds, Army army);
int SizeOf(Node troops);
json::object CommanderSummary(const Server &server, int commander); // in the format of rallies and garrisons
double LoadOf(const Server &server, Node troops, int commander);    // what they can carry
bool IsHome(const Server &server, int commander);
// With items: shorten the remaining time by a part (0.5: half), or turn the army back, also allies' armies on their way
// to the player. False if the march has ended; RecallMarch() also if it is on its way home.
bool SpeedUpMarch(Server &server, int id, double part);
int SpeedUpJob(Server &server, const std::string &job, double part); // returns the seconds left; 0 without such a job
bool RecallMarch(Server &server, int id);
void EndIncomingMarches(Server &server);                 // ends the marches to the player's city, which has moved
void WithdrawFromAllies(Server &server, int member = 0); // or from one: ends rallies, sends both sides' troops home
void RecallAllTroops(Server &server);
// The record of an army that gathers `total` at a place, in the game servers' format.
json::object MakeGathering(const Server &server, int id, const Army &army, GridPosition place, Node type, Node level,
                           int total, double speed);

// Refreshes the remaining time of all marches and rallies that the player sees, for the login.
void UpdateArmies(Server &server);
json::object &Enemy(Server &server); // castle of a hostile neighbour; its level follows the player's
// From now on, one neighbour a minute starts a rally, scouts, attacks or reinforces.
void ScheduleWarActions(Server &server, int turn = 0);

} // namespace practice
