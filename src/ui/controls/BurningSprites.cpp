#include "ui/controls/BurningSprites.h"
#include "platform/FrameLoop.h"
#include <cmath>

void BurningSprites::AddFire(QPointF place, double shift) {
    const double now = FrameLoop::Now();
    for (int puff = 0; puff < 5; ++puff) {
        const double age = Part(now / 3.5 + puff * 0.2 + shift);
        Add("battle_smoke", place + QPointF(10 + 56 * age * age, -20 - 130 * age), 24 + 58 * age,
            0.6 * (1 - age) * std::min(1., age * 6));
    }
    for (int flame = 0; flame < 2; ++flame) {
        const double flicker = std::sin(now * 7 + flame * 2.1 + shift * 20);
        const double size = (flame ? 40 : 54) + 5 * flicker;
        Add("battle_flame_" + QString::number(1 + (static_cast<int>(now * 11 + shift * 7) + 2 * flame) % 4),
            place + QPointF(flame * 24 - 9, flame * 7 - size / 2 + 8), size, 1);
    }
}

#include "moc_BurningSprites.cpp"
