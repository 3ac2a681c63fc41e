#include "tutorial/intro/MapObjectProjectileHelper.h"
#include "tutorial/intro/Random.h"

namespace Qorn::Map {

MapObjectProjectileHelper::MapObjectProjectileHelper(MapObject &figure, Started started)
    : figure_(figure)
    , started_(std::move(started))
    , battle_(figure.OnEnterBattle.Subscribe([this] { StartProjectile(); }))
    , peace_(figure.OnExitBattle.Subscribe([this] { StopProjectile(); })) {}

void MapObjectProjectileHelper::StartProjectile() {
    if (figure_.CanSpawnProjectile) routines_.Start(IShoot());
}

Routine<> MapObjectProjectileHelper::IShoot() {
    co_await Seconds(RandomBetween(0, maxDuration));
    for (;;) {
        last_ = FrameLoop::Now();
        started_(*this);
        co_await Seconds(RandomBetween(minDuration, maxDuration));
    }
}

} // namespace Qorn::Map
