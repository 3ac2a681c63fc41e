// The landscape of the kingdom map. Every client computes the same one from the tiles' positions, and the war zone
// around the wonders from the configuration.
#pragma once
#include "map/MapDefinitions.h"

// What is drawn on a tile.
enum class TileSpriteType : std::uint8_t {
    None = 0,
    Grass1 = 1,
    Grass2,
    Grass3,
    Forest1,
    Forest2,
    Hills1,
    Hills2,
    Swamp1,
    Mountain1,
    Mountain2,
    Castle1, // to Castle6
    Castle6 = 16,
    Stone,
    Wood,
    Iron,
    Food,
    Silver,
    Monster,
    Landmark1, // landmarks appear in one of the sibling games only
    Landmark2,
    Landmark3,
    Landmark4,
    WarZoneForest1,
    WarZoneForest2,
    WarZoneForest3,
    WonderMargin,
    Wonder,
    GoldKvK,
    Arena = 34,
    Fort,
    MonsterGettysburg = 41,
    Monument,
    Wagon,
    ResourceCenter
};

enum class WarZoneArea { None, Forest, Wonder, WonderMargin };

namespace MapTerrainTile {
TileSpriteType GetSpriteTileType(GridPosition position);
}

KingdomType GetKingdomType(GridPosition position);

namespace WarZone {

GridPosition GetCenterGridCoordinates(int realKingdom);
WarZoneArea AreaOf(GridPosition position);
inline bool IsTileInForest(GridPosition position) { return AreaOf(position) == WarZoneArea::Forest; }
// The vector from a wonder to a tile in its forest. isNear: so close to the wonder that there are no trees.
struct WonderWay {
    QPoint way;
    bool isNear = false;
};
WonderWay WayFromWonder(GridPosition position);
bool IsNearMiniWonder(GridPosition position); // in the small forest around a mini wonder of an ordinary kingdom

} // namespace WarZone

namespace SuperKingdomHelper {
bool TileInsideArena(GridPosition position); // the green part of the super kingdom; the rest of it burns
} // namespace SuperKingdomHelper
