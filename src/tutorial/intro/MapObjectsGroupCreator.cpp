#include "tutorial/intro/MapObjectsGroupCreator.h"
#include <algorithm>

namespace Qorn::Map {

void MapObjectsGroupCreator::Construct(MapObjectsGroupController &group, const CompositionWithTroops &composition) {
    troopsGrid.clear();
    group.troops.clear();
    if (Seed) randomGenerator.seed(*Seed);
    auto rows = TroopsData::GetNewListWithCount(composition.troops.troopsPerType, composition.rows);
    std::stable_sort(rows.begin(), rows.end(), [](const auto &a, const auto &b) { return a.id < b.id; });
    int row = 0;
    for (const auto &[type, count] : rows) {
        Weights weights =
            TroopsData::GetNewListWithCount(composition.troops.GetTroopTiers(type), count * composition.armySize);
        for (int i = 0; i < count; ++i)
            AddRowToGrid(group, row++, static_cast<int>(type), composition.armySize, weights);
    }
    SetupTroopsPositions();
}

void MapObjectsGroupCreator::AddRowToGrid(MapObjectsGroupController &group, int row, int type, int count,
                                          Weights &weights) {
    std::vector<MapObject *> &figures = troopsGrid[row];
    for (int i = 0; i < count; ++i) {
        // All remaining tiers are equally likely, however many figures are left of each.
        const std::size_t drawn = weights.size() > 1 ? randomGenerator() % weights.size() : 0;
        const int tier = static_cast<int>(weights.at(drawn).id);
        if (--weights[drawn].count == 0 && weights.size() > 1)
            weights.erase(weights.begin() + static_cast<std::ptrdiff_t>(drawn));
        const auto graphics = std::find_if(data.graphicsData.begin(), data.graphicsData.end(),
                                           [&](const auto &known) { return known.type == type && known.tier == tier; });
        auto figure = std::make_unique<MapObject>();
        figure->type = type, figure->tier = tier;
        if (graphics != data.graphicsData.end())
            figure->CanSpawnProjectile = graphics->hasProjectiles, figure->IsFar = graphics->isFar;
        figures.push_back(figure.get());
        group.troops.push_back(std::move(figure));
    }
}

void MapObjectsGroupCreator::SetupTroopsPositions() {
    const auto sizeOf = [this](const MapObject &figure) {
        const auto known = std::find_if(data.sizeData.begin(), data.sizeData.end(),
                                        [&](const auto &size) { return size.type == figure.type; });
        return known == data.sizeData.end() ? MapObjectsData::ObjectSizeData() : *known;
    };
    // A row is as deep as its deepest figure.
    std::vector<float> depths;
    float all = 0;
    for (const auto &[row, figures] : troopsGrid) {
        float depth = 0;
        for (const MapObject *figure : figures) {
            const auto size = sizeOf(*figure);
            depth = std::max(depth, size.scale.y() * size.Factor(figure->tier));
        }
        all += depths.emplace_back(depth * data.baseTroopSize.y());
    }
    float front = all / 2; // of the next row
    auto depth = depths.begin();
    for (auto &[row, figures] : troopsGrid) {
        const float z = front - *depth / 2;
        front -= *depth++;
        float right = 0;
        for (MapObject *figure : figures) {
            const auto size = sizeOf(*figure);
            const float factor = size.Factor(figure->tier), width = data.baseTroopSize.x() * size.scale.x() * factor;
            figure->localPosition = {right + width / 2, 0, z};
            figure->scale = factor * size.extraGraphicScale;
            right += width;
        }
        for (MapObject *figure : figures) {
            figure->localPosition.setX(figure->localPosition.x() - right / 2);
            figure->RegisterPosition();
        }
    }
}

} // namespace Qorn::Map
