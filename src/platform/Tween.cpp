#include "platform/Tween.h"

Routine<> Tween(double seconds, QEasingCurve ease, std::function<void(double)> apply) {
    const double start = FrameLoop::Now();
    apply(ease.valueForProgress(0));
    for (double progress = 0; progress < 1;) {
        co_await NextFrame();
        progress = std::min((FrameLoop::Now() - start) / seconds, 1.0);
        apply(ease.valueForProgress(progress));
    }
}
