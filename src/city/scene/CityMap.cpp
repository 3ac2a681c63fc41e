#include "city/scene/CityMap.h"
#include <QFile>
#include <QTextStream>

namespace CityMap {

static Layout Read() {
    Layout layout;
    QFile file(":/assets/pictures/city/places.txt");
    if (!file.open(QIODevice::ReadOnly)) qFatal("The map of the city is missing");
    while (!file.atEnd()) {
        QTextStream line(file.readLine());
        QString kind, name, what;
        qreal x = 0, y = 0;
        line >> kind;
        if (kind == "place") {
            line >> name >> x >> y;
            bool isTile = false;
            const auto tile = static_cast<std::size_t>(name.toInt(&isTile));
            (isTile ? layout.plots.at(tile) : name == "vip_shop" ? layout.vipShop : layout.blackMarket) = {x, y};
        } else if (kind == "sprite") {
            line >> name >> x >> y;
            layout.sprites[name].corner = QPointF(x, y) / 2;
        } else if (kind == "mark") {
            line >> name >> what >> x >> y;
            layout.sprites[name].marks.push_back({what, {x, y}});
        } else if (kind == "road") {
            std::vector<QPointF> road;
            while (!line.atEnd()) {
                line >> x >> y >> Qt::ws;
                road.push_back({x, y});
            }
            layout.roads.push_back(std::move(road));
        } else if (kind == "glint") {
            line >> x >> y;
            layout.glints.push_back({x, y});
        }
    }
    return layout;
}

const Layout &Get() {
    static const Layout layout = Read();
    return layout;
}

} // namespace CityMap
