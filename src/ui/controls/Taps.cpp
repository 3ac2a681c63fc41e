#include "ui/controls/Taps.h"
#include "ui/controls/Button.h"

namespace {

constexpr double reaction = 0.3, decision = 0.35, stopping = 0.7; // seconds

struct Touch {
    QPointF place;
    double began = 0, ended = 0;
    double first = 0; // when the first of the quick touches at this place began
    bool catches = false;
};
Touch latest, before;
double screens = 0; // when one last appeared or went

} // namespace

QPointer<Button> Taps::handled;

void Taps::OnTouch(const QPointF &place) {
    const double now = FrameLoop::Now();
    before = latest;
    const bool isQuick = now - before.began < decision && (place - before.place).manhattanLength() <= finger;
    latest = {place, now, now, isQuick ? before.first : now};
}

void Taps::OnRelease() { latest.ended = FrameLoop::Now(); }

void Taps::OnCatch() { latest.catches = true; }

void Taps::OnScreen() { screens = FrameLoop::Now(); }

bool Taps::IsMeant(const QQuickItem &control, double changed, bool isFree, double appeared) {
    if (latest.catches) return false;
    changed = std::max(changed, screens);
    if (std::max(changed + reaction, appeared + stopping) <= (isFree ? latest.began : latest.first)) return true;
    // What a tap changes elsewhere at once is no surprise: the price beside "+", or the next window.
    constexpr double atOnce = 0.05; // replies take longer
    return changed <= std::min(before.ended + atOnce, latest.began)
           && !control.contains(control.mapFromScene(before.place));
}
