// Short fights on the kingdom map, wherever an army arrives to attack: blows, flying stones, flames and dust. They are
// only scenery. A beaten monster, which the servers remove at once, goes down in the dust.
#pragma once
#include "map/MapMarches.h"
#include "map/scene/KingdomPictures.h"

class WorldTile;

class KingdomClashes {
  public:
    static constexpr double duration = 1.5; // seconds

    void Begin(const MarchCacheResource &army); // unless it doesn't attack; call it when the army arrives
    void OnChange(const WorldTile &before);     // call it when a tile has changed
    void Clear() { clashes_.clear(); }
    bool IsAny() const { return !clashes_.empty(); }

    using Paint = std::function<void(const KingdomPictures::Picture &, QPointF middle, qreal size, qreal opacity)>;
    void Draw(GridPosition origin, const Paint &paint);

  private:
    struct Clash {
        GridPosition place;
        double start;
        std::optional<KingdomPictures::Picture> beaten;
    };
    std::vector<Clash> clashes_; // at most one for each place
};
