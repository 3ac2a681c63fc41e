// Positions in the picture of the city, from (0, 0) at its upper left corner to `size`. The script that paints the city
// writes them to assets/pictures/city/places.txt.
#pragma once
#include "city/BuildingsTypes.h"
#include <QHash>
#include <QPointF>
#include <QSizeF>
#include <QString>
#include <array>
#include <vector>

namespace CityMap {

inline constexpr QSizeF size{1200, 1400};
inline constexpr qreal piece = 300; // the land is split into squares of this side length

struct Mark {
    QString what; // is animated there, e.g. "smoke"
    QPointF at;   // relative to the middle of the plot
};
struct Sprite {
    QPointF corner; // upper left, relative to the middle of the plot
    QSizeF size;
    std::vector<Mark> marks;
};

struct Layout {
    std::array<QPointF, CityPlots::count> plots; // their centers
    QPointF blackMarket, vipShop, square;
    QHash<QString, Sprite> sprites;
    std::vector<std::vector<QPointF>> roads;
    std::vector<QPointF> glints; // where the river glitters
};
const Layout &Get();
// The upper left corner of a sprite that stands there.
inline QPointF CornerOf(const QString &sprite, QPointF foot) { return foot + Get().sprites.value(sprite).corner; }

} // namespace CityMap
