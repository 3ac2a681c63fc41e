#include "tutorial/intro/MapObjectProjectileHelper.h"
#include <QRandomGenerator>

namespace Qorn::Map {

static double Between(double least, double most) {
    return least + (most - least) * QRandomGenerator::global()->generateDouble();
}

MapObjectProjectileHelper::MapObjectProjectileHelper(MapObject &figure, Started started)
    : figure_(figure)
    , started_(std::move(started))
    , battle_(figure.OnEnterBattle.Subscribe([this] { StartProjectile(); }))
    , peace_(figure.OnExitBattle.Subscribe([this] { StopProjectile(); })) {}

void MapObjectProjectileHelper::StartProjectile() {
    if (figure_.CanSpawnProjectile) routines_.Start(IShoot());
}

Routine<> MapObjectProjectileHelper::IShoot() {
    co_await Seconds(Between(0, maxDuration));
    for (;;) {
        last_ = FrameLoop::Now();
        started_(*this);
        co_await Seconds(Between(minDuration, maxDuration));
    }
}

} // namespace Qorn::Map
