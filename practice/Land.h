// The kingdom map of the practice world: the player's alliance around the player, wonders at their places, and
// neighbours, monsters and things to gather everywhere else. Each cell is generated on first access, always with the
// same content.
#pragma once
#include "state/Positions.h"

namespace practice {

struct World;

// A cell's content, as "onMap" sends it. Routes modify it.
json::object &CellOf(World &world, int id);
json::array &ListOf(World &world, int cell, std::string_view list); // "castles", "monsters" …
int CellAt(GridPosition place);

void SetCityLevel(json::object &castle, int level); // another player's; renews its troops and stores

json::object CityOfRecruit(const World &world, Node recruit); // the castle of an applicant or invited player

int AvatarOf(const World &world, Node name); // portrait, always the same for a name

struct WonderPlace {
    GridPosition place;
    int type;
};
std::vector<WonderPlace> WondersOf(const World &world, int realKingdomId);

} // namespace practice
