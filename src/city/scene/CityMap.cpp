#include "city/scene/CityMap.h"
#include "platform/Files.h"

namespace CityMap {

static QByteArrayView Take(QByteArrayView &rest, char end) {
    const qsizetype length = rest.indexOf(end);
    const QByteArrayView taken = length < 0 ? rest : rest.first(length);
    rest = length < 0 ? QByteArrayView() : rest.sliced(length + 1);
    return taken;
}

static Layout Read() {
    Layout layout;
    const std::optional<QByteArray> text = Files::Read(":/assets/pictures/city/places.txt");
    if (!text) qFatal("The map of the city is missing");
    for (QByteArrayView rest(*text); !rest.isEmpty();) {
        QByteArrayView line = Take(rest, '\n');
        const auto word = [&line] { return Take(line, ' '); };
        const auto name = [&word] { return QString::fromLatin1(word()); };
        const auto point = [&word] {
            const double x = word().toDouble();
            return QPointF(x, word().toDouble());
        };
        const QByteArrayView kind = word();
        if (kind == "place") {
            const QByteArrayView place = word();
            bool isTile = false;
            const auto tile = static_cast<std::size_t>(place.toInt(&isTile));
            (isTile                ? layout.plots.at(tile)
             : place == "vip_shop" ? layout.vipShop
             : place == "square"   ? layout.square
                                   : layout.blackMarket) = point();
        } else if (kind == "sprite") {
            Sprite &sprite = layout.sprites[name()];
            sprite.corner = point() / 2;
            const QPointF extent = point() / 2;
            sprite.size = {extent.x(), extent.y()};
        } else if (kind == "mark") {
            std::vector<Mark> &marks = layout.sprites[name()].marks;
            const QString what = name();
            marks.push_back({what, point()});
        } else if (kind == "road") {
            std::vector<QPointF> &road = layout.roads.emplace_back();
            while (!line.isEmpty()) road.push_back(point());
        } else if (kind == "glint") {
            layout.glints.push_back(point());
        }
    }
    return layout;
}

const Layout &Get() {
    static const Layout layout = Read();
    return layout;
}

} // namespace CityMap
