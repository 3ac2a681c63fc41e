// Armies of the sample world, the player's above all: they leave the city with their troops and a commander, cross the
// map in sight of all, do what they came for, and bring home what they won.
#pragma once
#include "marches/MarchType.h"
#include "practice/World.h"
#include <QPoint>

namespace practice {

class Server;

json::object PlaceAs(QPoint place);
QPoint PlaceOf(Node object); // by its "x" and "y"
QPoint Home(const Server &server);
// As players see a place: inside its kingdom, "k".
json::object ShownPlace(QPoint place);
QPoint PlaceOfShown(Node place);
QPoint CityOf(Node member); // of an alliance

// On the map, for everybody. It belongs to whose castle that is; without a time it takes as long as the way does.
json::object MakeMarch(Server &server, March::Type type, Node castle, QPoint from, QPoint to, int seconds = 0);
void ShowOnMap(Server &server, const json::object &march);
json::object UpToDate(json::object march);                             // for whoever is told of it late
json::array MarchesThrough(Server &server, QPoint cell);               // those that are on the way
json::value *ObjectAt(Server &server, const char *list, QPoint place); // none when there is none
void Remove(Server &server, const char *list, QPoint place);           // something else comes there
void Clear(Server &server, const char *list, QPoint place);
void Put(Server &server, const std::string &kind, const json::object &object); // a "castle", a "monster" …

// The player's troops and commanders. Gone until they are home again.
const char *Leave(Server &server, Node troops, int commander); // empty when they have left, else why they can't
void ComeHome(Server &server, Node troops, int commander);
void SendArmy(Server &server, March::Type type, QPoint from, QPoint to, int seconds, Army army);
int SizeOf(Node troops);
json::object LeaderOf(const Server &server, int commander);      // of troops, as rallies and garrisons name them
double LoadOf(const Server &server, Node troops, int commander); // what they can carry
bool IsHome(const Server &server, int commander);
// With items: so much less of the way is left, or it turns back, allies' armies on their way to the player, too. False
// for a march that has ended.
bool HurryArmy(Server &server, int id, double part);
int Hurry(Server &server, const std::string &job, double part); // how many seconds are left; 0 without such a job
bool TurnBack(Server &server, int id);
void EndVisits(Server &server); // the player's city has moved: whoever is on the way to it finds nobody
void PartFromAllies(Server &server, int member = 0); // or from one: rallies end, and who stands by each other goes home
void CallEverybodyHome(Server &server);
// An army that takes so much from a place, as the game servers tell of it.
json::object MakeGathering(const Server &server, int id, const Army &army, QPoint place, Node type, Node level,
                           int total, double speed);
void TellRefresh(Server &server, const char *event, json::object news);

// Of all marches and rallies that the player sees: how much time is left, for the login.
void UpdateArmies(Server &server);
json::object &Enemy(Server &server); // lives near the player, in another alliance, and grows with the player
// From now on the neighbours rally, spy, attack and help, one of them a minute.
void WageWar(Server &server, int turn = 0);

} // namespace practice
