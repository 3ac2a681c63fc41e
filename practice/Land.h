// The kingdom map of the sample world: the player's alliance around the player, wonders at their places, and
// neighbours, monsters and things to gather everywhere else. Each cell is made when somebody first asks for it, always
// the same one.
#pragma once
#include "platform/Json.h"
#include <QPoint>

namespace practice {

struct World;

// What "onMap" tells of a cell. Routes change it.
json::object &CellOf(World &world, int id);
json::array &ListOf(World &world, int cell, std::string_view list); // "castles", "monsters" …
int CellAt(QPoint place);

void GrowCity(json::object &castle, int level); // of somebody else, with new troops and stores

json::object CityOfRecruit(const World &world, Node recruit); // who applies to an alliance, or is invited

int FaceOf(const World &world, Node name); // everybody of that name has the same portrait

struct WonderPlace {
    QPoint place; // in the world's grid
    int type;
};
std::vector<WonderPlace> WondersOf(const World &world, int realKingdomId);

} // namespace practice
