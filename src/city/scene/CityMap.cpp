#include "city/scene/CityMap.h"
#include "platform/Files.h"

namespace CityMap {

static Layout Read() {
    Layout layout;
    const std::optional<QByteArray> text = Files::Read(":/assets/pictures/city/places.txt");
    if (!text) qFatal("The map of the city is missing");
    for (const QByteArray &line : text->split('\n')) {
        const QList<QByteArray> words = line.split(' ');
        const QByteArray &kind = words[0];
        const auto name = [&] { return QString::fromLatin1(words.at(1)); };
        const auto point = [&](qsizetype i) { return QPointF(words.at(i).toDouble(), words.at(i + 1).toDouble()); };
        if (kind == "place") {
            bool isTile = false;
            const auto tile = static_cast<std::size_t>(words.at(1).toInt(&isTile));
            (isTile ? layout.plots.at(tile) : words[1] == "vip_shop" ? layout.vipShop : layout.blackMarket) = point(2);
        } else if (kind == "sprite") {
            layout.sprites[name()].corner = point(2) / 2;
        } else if (kind == "mark") {
            layout.sprites[name()].marks.push_back({QString::fromLatin1(words.at(2)), point(3)});
        } else if (kind == "road") {
            std::vector<QPointF> &road = layout.roads.emplace_back();
            for (qsizetype i = 1; i + 1 < words.size(); i += 2) road.push_back(point(i));
        } else if (kind == "glint") {
            layout.glints.push_back(point(1));
        }
    }
    return layout;
}

const Layout &Get() {
    static const Layout layout = Read();
    return layout;
}

} // namespace CityMap
