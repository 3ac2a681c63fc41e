#include "map/scene/KingdomGrid.h"
#include <cmath>

GridPosition GridHelperClass::TileAt(QPointF grid) {
    // Rotated by 45°, the diamonds are squares.
    const double u = std::round((grid.x() + grid.y()) / 2), v = std::round((grid.x() - grid.y()) / 2);
    return {static_cast<int>(u + v), static_cast<int>(u - v)};
}

int GridHelperClass::ChanceOf(GridPosition tile) {
    const auto mixed =
        static_cast<std::uint32_t>(tile.x) * 2246822519u ^ static_cast<std::uint32_t>(tile.y) * 3266489917u;
    return static_cast<int>((mixed ^ mixed >> 15) * 2654435761u >> 8 & 0xffff);
}
