// The lattice of the kingdom map. Its tiles are diamonds of 384 by 192 units that stand where x + y of the world's grid
// is even, each half a tile from its neighbours. The grid's y grows upwards, that of the picture downwards.
#pragma once
#include <QPoint>
#include <QPointF>
#include <QSizeF>

namespace GridHelperClass {

inline constexpr QSizeF SpriteSize{384, 192};

constexpr QPointF GridToWorld(QPointF grid) {
    return {grid.x() * SpriteSize.width() / 2, -grid.y() * SpriteSize.height() / 2};
}
constexpr QPointF WorldToGrid(QPointF world) { // with fractions
    return {world.x() / (SpriteSize.width() / 2), -world.y() / (SpriteSize.height() / 2)};
}
QPoint TileAt(QPointF grid); // the one whose diamond covers the place
int ChanceOf(QPoint tile);   // 0 to 65535, so that no two neighbours look alike; the same at every sight of the tile

} // namespace GridHelperClass
