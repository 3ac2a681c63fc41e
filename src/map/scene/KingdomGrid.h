// The grid of the kingdom map. Tiles are diamonds of 384 by 192 map units, at the grid positions where x + y is even,
// so each row is offset by half a tile. The grid's y axis points up, that of the picture down.
#pragma once
#include "state/Kingdoms.h"
#include <QRect>

namespace GridHelperClass {

inline constexpr QSizeF SpriteSize{384, 192};
inline constexpr QRect AllKingdoms{0, 0, KingdomsHandler::KingdomWidth *KingdomsHandler::KingdomsOnX,
                                   KingdomsHandler::KingdomHeight *KingdomsHandler::KingdomsOnY};

constexpr QPointF GridToWorld(QPointF grid) {
    return {grid.x() * SpriteSize.width() / 2, -grid.y() * SpriteSize.height() / 2};
}
constexpr QPointF WorldToGrid(QPointF world) { // with fractions
    return {world.x() / (SpriteSize.width() / 2), -world.y() / (SpriteSize.height() / 2)};
}
GridPosition TileAt(QPointF grid); // the tile whose diamond contains the position
int ChanceOf(GridPosition tile);   // a constant hash of the position, 0 to 65535, to make tiles look different

} // namespace GridHelperClass
