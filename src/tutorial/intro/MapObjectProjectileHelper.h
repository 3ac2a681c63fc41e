// The weapon of a figure: fires a projectile every few seconds while the figure fights.
#pragma once
#include "platform/Routine.h"
#include "tutorial/intro/MapObject.h"

namespace Qorn::Map {

class MapObjectProjectileHelper {
  public:
    static constexpr double minDuration = 2, maxDuration = 6; // seconds between two shots

    using Started = std::function<void(const MapObjectProjectileHelper &)>; // called for each shot
    MapObjectProjectileHelper(MapObject &figure, Started started);

    void StartProjectile();
    void StopProjectile() { routines_.StopAll(); }

    const MapObject &Figure() const { return figure_; }
    double Lifetime() const { return figure_.IsFar ? 1.15 : 0.45; } // flight time in seconds
    double LastShot() const { return last_; }                       // in FrameLoop::Now() time; long ago at first

  private:
    Routine<> IShoot();

    MapObject &figure_;
    Started started_;
    double last_ = -1e9;
    routine::Owner routines_;
    Subscription battle_, peace_;
};

} // namespace Qorn::Map
