// What a figure shoots with: while he fights, something flies off every few seconds.
#pragma once
#include "platform/Routine.h"
#include "tutorial/intro/MapObject.h"

namespace Qorn::Map {

class MapObjectProjectileHelper {
  public:
    static constexpr double minDuration = 2, maxDuration = 6; // between two shots

    using Started = std::function<void(const MapObjectProjectileHelper &)>; // one flies off
    MapObjectProjectileHelper(MapObject &figure, Started started);

    void StartProjectile();
    void StopProjectile() { routines_.StopAll(); }

    const MapObject &Figure() const { return figure_; }
    double Lifetime() const { return figure_.IsFar ? 1.15 : 0.45; } // how long it flies
    double LastShot() const { return last_; }                       // by the frame loop's clock; far back at first

  private:
    Routine<> IShoot();

    MapObject &figure_;
    Started started_;
    double last_ = -1e9;
    routine::Owner routines_;
    Subscription battle_, peace_;
};

} // namespace Qorn::Map
