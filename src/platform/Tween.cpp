#include "platform/Tween.h"

Routine<> Tween(double seconds, QEasingCurve ease, std::function<void(double)> apply, double step) {
    const double start = FrameLoop::Now();
    apply(ease.valueForProgress(0));
    for (double progress = 0; progress < 1;) {
        if (step > 0)
            co_await Seconds(step);
        else
            co_await NextFrame();
        progress = std::min((FrameLoop::Now() - start) / seconds, 1.0);
        apply(ease.valueForProgress(progress));
    }
}
