#include "ui/controls/Taps.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include <QPointer>
#include <QQuickWindow>
#include <QRegularExpression>
#include <private/qquickitemview_p.h>

namespace {

// Leaves out numbers, as they may count by themselves, but not those of names such as "Player12".
QString WithoutNumbers(QString text) {
    static const QRegularExpression numbers("<[^>]*>|(?<!\\p{L}{2}|[\\d.,:])[\\d.,:]+");
    return text.remove(numbers);
}

// What a button offers, as the player sees it.
struct Offer {
    Button::Kind kind;
    QString own;   // texts and icon of the button
    QString title; // in a list, that of its row; without numbers
    QString spends;
    bool isDimmed; // only explains

    bool operator==(const Offer &) const = default;
    bool IsLike(const Offer &other) const { // but for numbers
        return kind == other.kind && WithoutNumbers(own) == WithoutNumbers(other.own) && title == other.title
               && spends == other.spends && isDimmed == other.isDimmed;
    }
};

QStringList TextsOf(const QQuickItem &item) {
    if (!item.isVisible()) return {};
    const auto *label = qobject_cast<const Label *>(&item);
    QStringList texts = label ? QStringList(label->text()) : QStringList();
    for (const QQuickItem *child : item.childItems()) texts += TextsOf(*child);
    return texts;
}

Offer OfferOf(const Button &button) {
    Offer offer{button.kind(), button.icon() + TextsOf(button).join('|'), {}, button.spends(), button.dimmed()};
    for (const QQuickItem *row = &button; const QQuickItem *parent = row->parentItem(); row = parent)
        if (const auto *list = qobject_cast<const QQuickItemView *>(parent->parentItem())) {
            if (parent != list->contentItem()) break;
            offer.title = WithoutNumbers(TextsOf(*row).value(0));
            if (row == &button) offer.own.clear(); // it may unfold
            break;
        }
    return offer;
}

// The sprites of all images, and what the buttons spend.
QString DetailsOf(const QQuickItem &item) {
    if (!item.isVisible()) return {};
    const auto *image = qobject_cast<const Image *>(&item);
    const auto *button = qobject_cast<const Button *>(&item);
    QString details = image ? image->sprite() + '|' : button ? button->spends() + '|' : QString();
    for (const QQuickItem *child : item.childItems()) details += DetailsOf(*child);
    return details;
}

// The row of a list that the button belongs to, or the button itself.
const QQuickItem &RowOf(const Button &button) {
    const QQuickItem *row = &button;
    for (const QQuickItem *item = &button; item; item = item->parentItem())
        if (item->property(Taps::isRow).toBool()) row = item;
    return *row;
}

// All that the button and its row show, but for numbers. If it is still the same, so is what a tap does.
QString SubjectOf(const Button &button) {
    return WithoutNumbers(TextsOf(button).join('|')) + button.icon() + Taps::ContentOf(RowOf(button));
}

double touched = -1; // when a finger last came down on a button, or left it
double closed = -1;  // when a window last closed by itself

// Whether its row has just begun to show something else, its price has risen, or a window in front of it has closed by
// itself. Nobody can react to that so fast.
bool HasJustChanged(const Button &button) {
    const QVariant changed = RowOf(button).property(Taps::changed);
    const auto isNew = [now = FrameLoop::Now()](double time) { return time >= 0 && time <= now && now < time + 0.3; };
    return (changed.isValid() && isNew(changed.toDouble())) || isNew(button.PriceRose()) || isNew(closed);
}

// Where the latest finger came down, and on what.
struct {
    QPointF place;
    Offer offer;
    QString subject;
    double price = 0;
    bool isNew = false; // no button has got it yet
} touch;

// The latest tap that counted.
struct Tapped {
    QPointer<const Button> button;
    Offer offer;
    QPointer<QQuickWindow> window;
    QPointF place; // in the window
    double time;
    double last;          // time of the latest tap, whether it counted or not
    double asked = -1;    // when the button last sent a request
    double dropped = -1;  // time of the latest tap that reached no button
    double again = -1;    // when it was tapped again during its request, or the reply to that request came
    double answered = -1; // when its spinner went
} tapped;

} // namespace

QString Taps::ContentOf(const QQuickItem &row) { return WithoutNumbers(TextsOf(row).join('|')) + DetailsOf(row); }

bool Taps::AreQuick(double pause, const QPointF &way) { return pause <= 0.5 && AreSoon(pause, way); }

bool Taps::AreSoon(double pause, const QPointF &way) { return pause <= 0.9 && way.manhattanLength() <= finger; }

// A second tap at the same place is meant for what the player saw there at the first. What has appeared or changed
// since takes taps only after a moment. If it spends something, or the first tap has sent a request, it takes them only
// after a pause, however often the player taps: nobody pays for something unseen. A quick double tap counts once if it
// sends a request, and so do impatient taps until the player can have seen the reply. Only green buttons (use, claim)
// take quick taps in a row, until nothing is left. Neither is a tap meant for what a reply, or news from the servers,
// has brought up just before the finger came down.
bool Taps::IsMeant(const Button &button, const QPointF &place) {
    const double now = FrameLoop::Now(), pause = now - std::exchange(tapped.last, now);
    const QPointF before = button.mapFromScene(tapped.place);
    const bool isThere = &button == tapped.button && button.contains(before); // two thumbs may tap its two ends
    const QPointF way = isThere ? QPointF() : button.mapFromScene(place) - before;
    const bool isQuick = AreQuick(pause, way), isSoon = AreSoon(now - tapped.time, way);
    const bool tapsOn = AreSoon(pause, way) || AreSoon(now - tapped.dropped, way);
    if (&button == tapped.button && button.kind() != Button::Green) {
        if (button.loading()) tapped.again = now;
        if (AreSoon(now - tapped.again, {})) return false;
    }
    const Offer offer = OfferOf(button);
    if (!touch.isNew || touch.place != place) OnTouch(&button, place);
    touch.isNew = false;
    if (!IsStillMeant(button)) {
        tapped = {&button, touch.offer, button.window(), place, now, now, now};
        return false;
    }
    const auto isMeant = [&] {
        const bool wasGreen = tapped.offer.kind == Button::Green;
        const bool isSame = offer.own == tapped.offer.own && offer.spends == tapped.offer.spends
                            && offer.isDimmed == tapped.offer.isDimmed;
        const bool isInARow = tapsOn || AreSoon(now - tapped.time, {}); // at one place, or from row to row
        if (tapped.window == button.window() && isInARow && wasGreen && offer.kind == Button::Green && isSame)
            return true;
        const auto isTooEarly = offer.IsLike(tapped.offer) ? AreQuick : AreSoon; // the next price is expected
        if (isThere && offer != tapped.offer && isTooEarly(now - tapped.answered, {})) return false;
        if (tapped.window != button.window() || (!tapsOn && !isSoon)) return !HasJustChanged(button);
        if (&button != tapped.button && !button.contains(button.mapFromScene(tapped.place))) return true;
        const bool hasAsked = tapped.asked >= 0; // whoever taps on doesn't mean what the reply brings
        if (tapsOn && offer != tapped.offer && (hasAsked || !offer.spends.isEmpty())) return false;
        if (!isQuick && !isSoon) return true;
        if (offer != tapped.offer) return !isSoon && !wasGreen;
        return !isQuick || (&button == tapped.button && !AreQuick(now - tapped.asked, {}));
    };
    if (!isMeant()) return false;
    tapped = {&button, offer, button.window(), place, now, now};
    return true;
}

void Taps::OnTouch(const Button *button, const QPointF &place) {
    touch = {place, button ? OfferOf(*button) : Offer(), button ? SubjectOf(*button) : QString(),
             button ? button->Price() : 0, true};
}

bool Taps::IsStillMeant(const Button &button) {
    touched = FrameLoop::Now();
    if (SubjectOf(button) == touch.subject && button.Price() <= touch.price) return true;
    OnAsked(); // whoever taps on still means what was there
    return false;
}

bool Taps::WasButtonAt(const QPointF &place) {
    const double last = tapped.asked < 0 ? tapped.time : std::max(tapped.last, tapped.dropped);
    return tapped.window && AreSoon(FrameLoop::Now() - last, place - tapped.place);
}

bool Taps::IsForLastButton(const QQuickItem &control, double appeared, const QPointF &place) {
    const bool wasBehind = tapped.asked >= 0 && control.contains(control.mapFromScene(tapped.place));
    if (!wasBehind && !AreSoon(FrameLoop::Now() - appeared, {})) return false;
    if (!WasButtonAt(place)) return false;
    OnDropped(); // whoever taps on means the same
    return true;
}

void Taps::OnDropped() { tapped.dropped = FrameLoop::Now(); }

void Taps::OnClosed() {
    const double now = FrameLoop::Now();
    if (touched <= now && now - touched <= 0.05) return; // by the tap, not by itself
    closed = now;
    OnAsked();
}

void Taps::OnAsked() { tapped.asked = FrameLoop::Now(); }

void Taps::OnLoading(const Button &button, bool begins) {
    if (&button != tapped.button) return;
    if (begins) return OnAsked();
    if (!button.loading()) return;
    tapped.answered = FrameLoop::Now();
    if (tapped.again >= 0) tapped.again = tapped.answered;
}
