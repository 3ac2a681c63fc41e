#include "ui/celebration/Glory.h"
#include "core/device/PerformanceManager.h"
#include "core/device/SoundManager.h"
#include "platform/Tween.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/Image.h"
#include <cmath>

void Glory::Shine(int bursts) {
    Sparkle(bursts);
    if (PerformanceManager::CanUseParticles()) routines_.Start(IShine());
}

void Glory::Sparkle(int bursts) {
    constexpr double flight = 1.1, pause = 0.32; // seconds of a burst, and until the next one
    End();
    if (!PerformanceManager::CanUseParticles() || !isVisible()) return;
    const double seconds = flight + pause * (bursts - 1);
    routines_.Start(Tween(seconds, QEasingCurve::Linear, [this, bursts, seconds](double t) {
        const double reach = std::min(width(), height()) * (bursts > 1 ? 0.3 : 0.5);
        for (int burst = 0; burst < bursts; ++burst) {
            const double way = burst * 2.4, far = bursts > 1 ? 0.22 + 0.1 * (burst % 3) : 0;
            AddBurst({width() * (0.5 + far * std::cos(way)), height() * (0.5 + far * std::sin(way))}, reach,
                     (t * seconds - burst * pause) / flight);
        }
        Show();
    }));
}

void Glory::AddBurst(QPointF middle, double reach, double age) {
    constexpr int sparks = 34;
    if (age <= 0 || age >= 1) return;
    const double gone = 1 - std::pow(1 - age, 3); // they fly off quickly and slow down
    Add("spark", middle, reach * (0.7 + 0.5 * age), 1 - 4 * age);
    for (int spark = 0; spark < sparks; ++spark) {
        const double turn = 2 * M_PI * Part(spark * 0.7549), own = Part(spark * 0.5698),
                     far = reach * (0.25 + 0.75 * own) * gone;
        const QPointF place(far * std::cos(turn), far * std::sin(turn) + reach * 0.45 * age * age);
        const double twinkle = 0.8 + 0.2 * std::sin(spark + age * 40);
        const double size = (14 + 0.07 * reach) * (0.6 + own) * (1 - 0.6 * age) * twinkle;
        Add(spark % 5 ? "spark" : "fire", middle + place, size, 2 - 2 * age);
    }
}

Routine<> Glory::IShine() {
    if (!rays_) {
        rays_ = new Image(this);
        rays_->setSprite("rays");
        rays_->setZ(-1);
    }
    rays_->setSize(size());
    rays_->setVisible(true);
    constexpr double opening = 0.6, turning = 2.4; // seconds
    co_await Tween(turning, QEasingCurve::Linear, [this](double t) {
        const double open = std::min(1., t * turning / opening), out = staysLit ? 1 : std::min(1., 4 - 4 * t);
        rays_->setScale(0.3 + 0.7 * QEasingCurve(QEasingCurve::OutBack).valueForProgress(open));
        rays_->setRotation(-50 * std::pow(1 - t, 3));
        rays_->setOpacity(std::min(open * 2, out));
    });
    rays_->setVisible(staysLit);
}

void Glory::End() {
    routines_.StopAll();
    if (rays_) rays_->setVisible(false);
    Show(); // without sprites
}

void Glory::Present(FilledRows &prizes) {
    SoundManager::PlayRewardSound();
    Shine();
    prizes.FlyIn();
}

void Glory::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && !data.boolValue) End();
    MovingSprites::itemChange(change, data);
}

#include "moc_Glory.cpp"
