#include "ui/controls/Taps.h"
#include "ui/controls/Button.h"
#include <QScopedValueRollback>

namespace {

constexpr double reaction = 0.3, decision = 0.35, stopping = 0.7; // seconds
constexpr double opening = 0.2;                                   // how long a new screen grows

struct Touch {
    QPointF place{-1000, 0}; // nowhere
    double began = 0, ended = 0;
    double first = 0; // when the first of the quick touches at this place began
    bool catches = false;
};
Touch latest, before;
QPointF tappedAt;       // where a button was last tapped,
std::size_t tapped = 0; // and its look,
double held = 0;        // and for how long
double screens = 0;     // when one last appeared or went,
double seen = 0;        // and when players saw that: a slow device may need a second for a frame
double typed = 0;       // when the player last typed
double touched = 0;     // when a finger last came down, moved or left

} // namespace

QPointer<Button> Taps::handled;

std::function<void()> Taps::Continued(std::function<void()> action) {
    if (!action) return {};
    return [action = std::move(action), asked = handled] {
        const QScopedValueRollback continued(handled, asked);
        action();
    };
}

void Taps::Forget() {
    before = latest = {};
    tappedAt = {};
    tapped = 0;
    held = 0;
    screens = seen = typed = touched = 0;
}

void Taps::OnTouch(const QPointF &place) {
    const double now = FrameLoop::Now();
    before = latest;
    const bool isQuick = now - before.began < decision && (place - before.place).manhattanLength() <= finger;
    latest = {place, now, now, isQuick ? before.first : now};
}

void Taps::OnRelease() { latest.ended = FrameLoop::Now(); }

void Taps::OnFinger() { touched = FrameLoop::Now(); }

double Taps::LastTouch() { return std::max(touched, typed); }

bool Taps::IsSomebodyThere() { return FrameLoop::Now() < LastTouch() + 60; }

void Taps::OnCatch() { latest.catches = true; }

void Taps::OnScreen() { screens = seen = FrameLoop::Now(); }

void Taps::OnScreenFrame() {
    constexpr double late = 0.1;
    if (FrameLoop::FrameTime() > late) seen = FrameLoop::Now();
}

void Taps::OnTyped() { typed = FrameLoop::Now(); }

void Taps::OnTap(std::size_t look) {
    tappedAt = latest.place;
    tapped = look;
    held = latest.ended - latest.began;
}

bool Taps::IsMeant(const QQuickItem &control, const Offer &offer) {
    if (latest.catches) return false;
    const auto wasAt = [&](const QPointF &place) { return control.contains(control.mapFromScene(place)); };
    const bool isAnother = !offer.isFree && offer.look && offer.look != tapped && wasAt(tappedAt);
    const bool cameWithScreen = std::abs(offer.changed - screens) < opening;
    const double appeared = std::max(offer.changed, seen);
    const double pause = !isAnother       ? reaction
                         : !offer.isHabit ? stopping
                         : cameWithScreen ? opening + decision
                                          : decision;
    const double ready = appeared + (offer.isFree ? pause : std::max(pause, held));
    if (ready <= (offer.isFree ? latest.began : latest.first)) return true;
    // Players who began to tap too early, but when it was already there, go on until it answers.
    if (appeared < latest.first && appeared + stopping <= latest.began) return true;
    // What a tap changes elsewhere at once is no surprise: the price beside "+", or the next window. Nor is what typing
    // changes: the button that sends the text.
    constexpr double atOnce = 0.05; // replies take longer
    const bool hasTyped = typed > before.ended;
    return std::max(offer.changed, screens) <= std::min((hasTyped ? typed : before.ended) + atOnce, latest.began)
           && (hasTyped || !wasAt(before.place));
}
