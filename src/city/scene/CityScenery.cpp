#include "city/scene/CityScenery.h"
#include "city/scene/CityMap.h"
#include <cmath>

void CityScenery::Step(double time, const QRectF &sight) {
    const CityMap::Layout &map = CityMap::Get();
    for (std::size_t i = 0; i < map.glints.size(); ++i) {
        const double shine = std::sin(time * (0.9 + 0.13 * static_cast<double>(i % 7)) + static_cast<double>(i) * 1.7);
        if (sight.contains(map.glints[i])) Add("glint", map.glints[i], 13, (shine - 0.55) * 2);
    }
    // Two wagons on every road, there and back.
    for (std::size_t i = 0; i < 2 * map.roads.size(); ++i) {
        const std::vector<QPointF> &road = map.roads[i / 2];
        const auto last = static_cast<double>(road.size() - 1);
        const double way = Part(time / (last * 9) + static_cast<double>(i) * 0.41) * 2,
                     at = (way < 1 ? way : 2 - way) * last;
        const auto from = std::min(static_cast<std::size_t>(at), road.size() - 2);
        const QPointF step = (road[from + 1] - road[from]) * (way < 1 ? 1 : -1);
        // The ground is seen at an angle, which foreshortens roads that lead away.
        const double turn = std::atan2(step.x(), -step.y() / 0.67) / (M_PI / 4);
        const QPointF place = road[from] + (road[from + 1] - road[from]) * (at - static_cast<double>(from));
        const QString cart = "cart_" + QString::number(1 + (static_cast<int>(std::lround(turn)) + 8) % 8);
        if (sight.contains(place)) Add(cart, CityMap::CornerOf(cart, place));
    }
    Show();
}

#include "moc_CityScenery.cpp"
