#include "ui/celebration/RunningNumber.h"
#include "platform/Tween.h"
#include "state/Game.h"

void RunningNumber::Show(std::size_t owner, std::int64_t value, Draw draw, bool isGain) {
    const bool isKnown = owner_ == owner && Game::GameLoaded;
    owner_ = Game::GameLoaded ? std::optional(owner) : std::nullopt;
    if (isKnown && !running_.IsIdle() && (value == value_ || !isGain)) return; // still on its way there
    value_ = value;
    running_.StopAll();
    if (!isKnown || !isGain || value <= shown_) return draw(shown_ = value);
    constexpr double seconds = 0.8;
    running_.Start(Tween(seconds, QEasingCurve::OutCubic, [=, this, from = shown_](double t) {
        shown_ = t < 1 ? from + static_cast<std::int64_t>(static_cast<double>(value - from) * t) : value;
        draw(shown_);
    }));
}
