// The landscape of the kingdom map. Nobody sends it: every client finds the same one from a tile's position, and the
// war zone around the wonders from the configuration.
#pragma once
#include "map/MapDefinitions.h"
#include <QPoint>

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
    Landmark1, // in one of the sibling games, where they are places to be seen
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
TileSpriteType GetSpriteTileType(QPoint gridPosition);
}

KingdomType GetKingdomType(QPoint gridPosition);

namespace WarZone {

QPointF GetCenterGridCoordinates(int realKingdom);
WarZoneArea AreaOf(QPoint gridPosition);
inline bool IsTileInForest(QPoint gridPosition) { return AreaOf(gridPosition) == WarZoneArea::Forest; }
// From the wonder in whose forest a tile lies to the tile; near it there are no trees.
struct WonderWay {
    QPoint way;
    bool isNear = false;
};
WonderWay WayFromWonder(QPoint gridPosition);
bool IsNearMiniWonder(QPoint gridPosition); // in the little forest around one of an ordinary kingdom

} // namespace WarZone

namespace SuperKingdomHelper {
bool TileInsideArena(QPoint gridPosition); // where the super kingdom is green; the rest of it burns
} // namespace SuperKingdomHelper
