#include "ui/celebration/RunningNumber.h"
#include "platform/Tween.h"
#include "state/Game.h"
#include "ui/controls/Label.h"

void RunningNumber::Show(Label &label, std::size_t owner, std::int64_t value, Format format) {
    const bool isKnown = owner_ == owner && Game::GameLoaded;
    owner_ = Game::GameLoaded ? std::optional(owner) : std::nullopt;
    if (std::exchange(value_, value) == value && isKnown && !running_.IsIdle()) return; // still on its way there
    running_.StopAll();
    if (!isKnown || value <= shown_ || !label.isVisible()) {
        label.setText(format(shown_ = value));
        return;
    }
    constexpr double seconds = 0.8;
    const std::int64_t from = shown_;
    running_.Start(Tween(seconds, QEasingCurve::OutCubic, [=, this, to = QPointer(&label)](double t) {
        shown_ = t < 1 ? from + static_cast<std::int64_t>(static_cast<double>(value - from) * t) : value;
        if (to) to->setText(format(shown_));
    }));
}
