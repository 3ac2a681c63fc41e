#include "tutorial/intro/IntroEffects.h"
#include "tutorial/intro/Random.h"
#include <algorithm>

void IntroEffects::Shoot(QPointF from, QPointF to, double seconds, bool isStone) {
    shots_.push_back({from, to, FrameLoop::Now(), seconds, isStone});
}

void IntroEffects::Strike(QPointF place, double size) {
    const double now = FrameLoop::Now();
    for (int i = 0; i < 9; ++i)
        puffs_.push_back({place + QPointF(RandomBetween(-1, 1), RandomBetween(-0.4, 0.6)) * size / 2,
                          {RandomBetween(-26, 26), RandomBetween(-34, 4)},
                          now + RandomBetween(0, 0.25),
                          RandomBetween(1, 2.2),
                          size * RandomBetween(0.5, 0.9),
                          size * 0.5,
                          "smoke"});
    fires_.push_back(place);
}

void IntroEffects::Raise(PlayerSide flag, QPointF foot) {
    flag_ = {flag == PlayerSide::North ? "flag_%1" : "flag_%1_south", foot, FrameLoop::Now()};
}

void IntroEffects::Land(const Shot &shot) {
    const double now = FrameLoop::Now();
    if (!shot.isStone) return;
    puffs_.push_back({shot.to, {}, now, 0.22, 34, 190, "fire"});
    for (int i = 0; i < 5; ++i)
        puffs_.push_back(
            {shot.to, {RandomBetween(-40, 40), RandomBetween(-50, 6)}, now, RandomBetween(0.5, 1.1), 22, 36, "smoke"});
}

void IntroEffects::Step() {
    const double now = FrameLoop::Now();
    for (std::size_t i = 0; i < fires_.size(); ++i) AddFire(fires_[i], static_cast<double>(i) * 0.37);
    if (!flag_.sprites.isEmpty()) {
        const double up = std::min(1., (now - flag_.start) / 1.2);
        Add(flag_.sprites.arg(1 + static_cast<int>(now * 9) % 8), flag_.foot - QPointF(0, 60 * up), 92, up);
    }
    // Removes landed shots first, because Land may start something new.
    const auto landed = std::partition(shots_.begin(), shots_.end(),
                                       [now](const Shot &shot) { return now < shot.start + shot.seconds; });
    const std::vector<Shot> down(landed, shots_.end());
    shots_.erase(landed, shots_.end());
    for (const Shot &shot : down) Land(shot);
    for (const Shot &shot : shots_) {
        const double t = (now - shot.start) / shot.seconds, height = shot.isStone ? 130 : 46;
        const QPointF place = shot.from + (shot.to - shot.from) * t - QPointF(0, 4 * height * t * (1 - t));
        Add(shot.isStone ? "battle_stone" : "battle_arrow", place, shot.isStone ? 17 : 20, 1);
    }
    std::erase_if(puffs_, [now](const Puff &puff) { return now > puff.start + puff.seconds; });
    for (const Puff &puff : puffs_)
        if (const double age = now - puff.start; age > 0)
            Add(puff.sprite, puff.place + puff.drift * age, puff.size + puff.growth * age,
                0.85 * (1 - age / puff.seconds));
    Show();
}

#include "moc_IntroEffects.cpp"
