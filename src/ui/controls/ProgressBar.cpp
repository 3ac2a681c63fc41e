#include "ui/controls/ProgressBar.h"
#include "core/ChangeEvents.h"
#include "platform/Tween.h"

QString ProgressBar::fill() const {
    static const QString fills[] = {"fill-gold", "fill-green", "fill-red", "fill-blue", "fill-purple"};
    return fills[kind_];
}

static int players = 0; // who have signed in after the first one
static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { ++players; });

void ProgressBar::ShowProgress(std::size_t owner, int level, qreal amount) {
    constexpr int mostRounds = 2; // many levels at once take no longer than two
    const bool isKnown = std::exchange(owner_, std::pair(players, owner)) == std::pair(players, owner) && isVisible();
    const int levels = level - std::exchange(level_, level);
    const qreal before = std::exchange(reached_, Limit(amount));
    const bool hasGrown = isKnown && (levels > 0 || (levels == 0 && reached_ >= before));
    rounds_ = hasGrown ? std::min(rounds_ + levels, mostRounds) : 0;
    if (!hasGrown) {
        growth_.StopAll();
        Flash(0);
        setFillAmount(reached_);
    } else if (growth_.IsIdle()) {
        growth_.Start(IGrow());
    }
}

Routine<> ProgressBar::IGrow() {
    constexpr double seconds = 0.45, flashing = 0.25;
    while (rounds_ > 0 || fillAmount_ != reached_) {
        const bool isFull = rounds_ > 0;
        const qreal from = fillAmount_, to = isFull ? 1 : reached_;
        co_await Tween(seconds, isFull ? QEasingCurve::InQuad : QEasingCurve::OutQuad,
                       [=, this](double t) { setFillAmount(t < 1 ? from + (to - from) * t : to); });
        if (!isFull) continue;
        --rounds_;
        emit levelReached();
        co_await Tween(flashing, QEasingCurve::OutQuad, [this](double t) { Flash(1 - t); });
        setFillAmount(0);
    }
}

#include "moc_ProgressBar.cpp"
