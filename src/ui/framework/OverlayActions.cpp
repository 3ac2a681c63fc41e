#include "ui/framework/OverlayActions.h"
#include "localization/Format.h"
#include "net/RequestManager.h"
#include "platform/Tween.h"
#include "ui/controls/Button.h"
#include "ui/framework/GameViews.h"
#include <cmath>

namespace Overlay {

Observable<bool> IsVisible{true}, IsSeen{true};
QPointer<QQuickItem> view;

void LogMetric(const QString &name, json::object parameters) {
    parameters["location"] = GameManager::IsCityViewActive() ? "city" : "map";
    RequestManager::LogMetric(name, std::move(parameters));
}

static Routine<> IOpen(QPointer<Button> button, std::function<void()> door) {
    button->setLoading(true);
    door();
    co_await NextFrame(); // the screen is created in this frame
    if (button) button->setLoading(false);
}

void OpenFrom(Button *button, std::function<void()> door) { StartRoutine(IOpen(button, std::move(door))); }

QString FormatCompactTime(double seconds) {
    constexpr int day = 24 * 60 * 60;
    return seconds < day ? Utils::FormatTime(seconds) : Utils::FormatTimeShort(seconds);
}

Routine<> UntilNextWiggle() {
    constexpr double between = 12;
    do co_await Seconds(between - std::fmod(FrameLoop::Now(), between));
    while (GameManager::IsViewCovered());
}

Routine<> Wiggle(QPointer<QQuickItem> item) {
    const struct Pose {
        QPointer<QQuickItem> item;
        void Set(double scale, double rotation) const {
            if (!item) return;
            item->setScale(scale);
            item->setRotation(rotation);
        }
        ~Pose() { Set(1, 0); }
    } pose{item};
    const auto scale = [&pose](double t) { pose.Set(1 + 0.1 * t, 0); };
    co_await Tween(0.3, QEasingCurve::InOutQuad, scale, wiggleStep);
    co_await Tween(
        0.3, QEasingCurve::InOutQuad, [scale](double t) { scale(1 - t); }, wiggleStep);
    double from = 0;
    for (const double to : {-2., 2., -2., 0.}) {
        co_await Tween(
            0.1, QEasingCurve::InSine, [&](double t) { pose.Set(1, from + (to - from) * t); }, wiggleStep);
        from = to;
    }
}

} // namespace Overlay
