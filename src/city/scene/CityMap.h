// Where things stand in the picture of the city, in units of the page from its upper left corner. The script that
// paints the city writes it down (assets/pictures/city/places.txt).
#pragma once
#include "city/BuildingsTypes.h"
#include "state/PlayerSide.h"
#include <QHash>
#include <QPointF>
#include <QSizeF>
#include <QString>
#include <array>
#include <vector>

namespace CityMap {

inline constexpr QSizeF size{1200, 1400};
inline constexpr qreal piece = 300; // the land is cut into squares of this side

struct Mark {
    QString what; // moves there
    QPointF at;   // from the middle of the plot
};
struct Sprite {
    QPointF corner; // its upper left one, from there too
    QSizeF size;
    std::vector<Mark> marks;
};

struct Layout {
    std::array<QPointF, CityPlots::count> plots; // their middles
    QPointF blackMarket, vipShop;
    QHash<QString, Sprite> sprites;
    std::vector<std::vector<QPointF>> roads;
    std::vector<QPointF> glints; // places on the river
};
const Layout &Get();

QString SpriteFor(PlayerSide side, const QString &sprite); // the South has castles of its own

} // namespace CityMap
