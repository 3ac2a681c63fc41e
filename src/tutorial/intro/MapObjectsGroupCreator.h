// Creates the formation of a march's troops: how many rows each type gets, how each figure looks and where it stands.
#pragma once
#include "research/TroopsData.h"
#include "tutorial/intro/MapObject.h"
#include <map>
#include <random>

namespace Qorn::Map {

struct MapObjectsData {
    enum Type {
        Hero = 0,
        Infantry = 1, // Infantry to Siege are the servers' numbers
        Ranged = 2,
        Cavalry = 3,
        Siege = 4,
        Scout = 5,
        Aritllery = 6,
        Rebel = 10,
        SecondaryHero = 11,
        Any = 99
    };
    struct ObjectGraphicData {
        int type = Hero, tier = 1;
        bool hasProjectiles = false, isFar = false;
    };
    struct ObjectSizeData {
        int type = Hero;
        QVector2D scale{1, 1}; // of its space in the row
        float extraGraphicScale = 1;
        bool hasIncreasedScaleByTier = false;
        float addScaleFactorForTier = 0.15f;

        float Factor(int tier) const {
            return hasIncreasedScaleByTier ? 1 + addScaleFactorForTier * static_cast<float>(tier) : 1;
        }
    };
    std::vector<ObjectGraphicData> graphicsData; // one for each type and tier that fights
    std::vector<ObjectSizeData> sizeData;
    QVector2D baseTroopSize{1, 1}; // width and depth of a figure's space
};

class MapObjectsGroupCreator {
  public:
    struct CompositionWithTroops {
        TroopsData troops;
        int rows = 0, armySize = 0; // armySize: figures per row
    };
    using Weights = std::vector<TroopsData::ToupleHelper>; // tiers, and the figures left of each

    explicit MapObjectsGroupCreator(const MapObjectsData &graphics) : data(graphics) {}
    virtual ~MapObjectsGroupCreator() = default;

    std::optional<std::uint32_t> Seed;                  // the same seed gives the same tiers
    std::map<int, std::vector<MapObject *>> troopsGrid; // by row

    void Construct(MapObjectsGroupController &group, const CompositionWithTroops &composition);

  protected:
    virtual void SetupTroopsPositions();

  private:
    void AddRowToGrid(MapObjectsGroupController &group, int row, int type, int count, Weights &weights);

    const MapObjectsData &data;
    std::mt19937 randomGenerator{std::random_device()()};
};

} // namespace Qorn::Map
