#include "ui/controls/Button.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "platform/FrameLoop.h"
#include "platform/SceneItems.h"
#include "ui/controls/Label.h"
#include "ui/controls/Taps.h"
#include <QMetaMethod>
#include <QPointer>
#include <QPropertyAnimation>
#include <QQuickWindow>
#include <QRegularExpression>
#include <private/qquickitemview_p.h>

namespace {

constexpr qreal finger = 44;

using namespace SoundManager;
void (*const sounds[])() = {nullptr,
                            PlayTapSound,
                            PlayAttackMarchSound,
                            PlayStartBuildingSound,
                            PlayCompleteActionSound,
                            PlayNotificationSound,
                            PlayRewardSound,
                            PlayTaskCompletionSound,
                            PlayScoutingSound,
                            PlaySkillPointSound,
                            PlaySpeedupSound,
                            PlayStartBuildingSound,
                            PlayStoreAccessSound,
                            PlayTroopsTrainingSound,
                            PlayMailSound,
                            PlayGatherMarchSound,
                            PlayOngoingAttackSound};

// What a button offers, as the player sees it.
struct Offer {
    Button::Kind kind;
    QString own;   // texts and icon of the button
    QString title; // in a list, that of its row; without numbers, as they may count by themselves
    QString spends;
    bool isDimmed; // only explains

    bool operator==(const Offer &) const = default;
};

QStringList TextsOf(const QQuickItem &item) {
    if (!item.isVisible()) return {};
    const auto *label = qobject_cast<const Label *>(&item);
    QStringList texts = label ? QStringList(label->text()) : QStringList();
    for (const QQuickItem *child : item.childItems()) texts += TextsOf(*child);
    return texts;
}

Offer OfferOf(const Button &button) {
    static const QRegularExpression numbers("<[^>]*>|[\\d.,:]+");
    Offer offer{button.kind(),
                button.icon() + TextsOf(button).join('|'),
                {},
                button.property("spends").toString(),
                button.dimmed()};
    for (const QQuickItem *row = &button; const QQuickItem *parent = row->parentItem(); row = parent)
        if (const auto *list = qobject_cast<const QQuickItemView *>(parent->parentItem())) {
            if (parent != list->contentItem()) break;
            offer.title = TextsOf(*row).value(0).remove(numbers);
            if (row == &button) offer.own.clear(); // it may unfold
            break;
        }
    return offer;
}

// The latest tap that counted.
struct Tapped {
    QPointer<const Button> button;
    Offer offer;
    QPointer<QQuickWindow> window;
    QPointF place; // in the window
    double time;
    double last;         // time of the latest tap, whether it counted or not
    double asked = -1;   // when the button last sent a request
    double dropped = -1; // time of the latest tap that reached no button
    double again = -1;   // when it was tapped again during its request, or the reply to that request came
} tapped;

// A second tap at the same place is meant for what the player saw there at the first. What has appeared or changed
// since takes taps only after a moment. If it spends something, or would give the same command for something else, it
// takes them only after a pause, however often the player taps: nobody pays for something unseen. A quick double tap
// counts once if it sends a request, and so do impatient taps until the player can have seen the reply. Only green
// buttons (use, claim) take quick taps in a row, until nothing is left.
bool IsMeant(const Button &button, const QPointF &place) {
    const double now = FrameLoop::Now(), pause = now - std::exchange(tapped.last, now);
    const QPointF way = button.mapFromScene(place) - button.mapFromScene(tapped.place);
    const bool isQuick = Button::AreQuick(pause, way), isSoon = Button::AreSoon(now - tapped.time, way);
    const bool tapsOn = Button::AreSoon(pause, way) || Button::AreSoon(now - tapped.dropped, way);
    if (&button == tapped.button && button.kind() != Button::Green) {
        if (button.loading()) tapped.again = now;
        if (Button::AreSoon(now - tapped.again, {})) return false;
    }
    const Offer offer = OfferOf(button);
    const auto isMeant = [&] {
        if (tapped.window != button.window() || (!tapsOn && !isSoon)) return true;
        const bool wasGreen = tapped.offer.kind == Button::Green;
        const bool isSame = offer.own == tapped.offer.own && offer.spends == tapped.offer.spends
                            && offer.isDimmed == tapped.offer.isDimmed;
        if (wasGreen && offer.kind == Button::Green && isSame) return true;
        if (&button != tapped.button && !button.contains(button.mapFromScene(tapped.place))) return true;
        const bool isNext = tapped.asked >= 0 && offer.own == tapped.offer.own; // such as 'Accept' for another player
        const bool isAtStake = !offer.spends.isEmpty() || isNext;
        if (tapsOn && offer != tapped.offer && isAtStake) return false;
        if (!isQuick && !isSoon) return true;
        if (offer != tapped.offer) return !isSoon && !wasGreen;
        return !isQuick || (&button == tapped.button && !Button::AreQuick(now - tapped.asked, {}));
    };
    if (!isMeant()) return false;
    tapped = {&button, offer, button.window(), place, now, now};
    return true;
}
const Button *notMeant = nullptr; // the button that ignores the current touch

// A dimmed button only explains why it can't be used, so it doesn't sound as if it could.
Button::Sound SoundOf(const Button &button) {
    return button.dimmed() ? std::min(button.sound(), Button::Tap) : button.sound();
}

} // namespace

Button::~Button() {
    if (pressed_) IsAnyHeld.Set(false);
}

void Button::SetButtonActions(std::function<void()> enabled, std::function<void()> dimmed) {
    action_ = std::move(enabled);
    dimmedAction_ = std::move(dimmed);
}

bool Button::AreQuick(double pause, const QPointF &way) { return pause <= 0.5 && AreSoon(pause, way); }

bool Button::AreSoon(double pause, const QPointF &way) { return pause <= 0.9 && way.manhattanLength() <= finger; }

bool Button::WasTappedAt(const QPointF &place) {
    return tapped.window && AreSoon(FrameLoop::Now() - tapped.time, place - tapped.place);
}

bool Taps::AreForLastButton(double appeared, const QPointF &place) {
    return Button::AreSoon(FrameLoop::Now() - appeared, {}) && Button::WasTappedAt(place);
}
void Taps::OnDropped() { tapped.dropped = FrameLoop::Now(); }
void Taps::OnAsked() { tapped.asked = FrameLoop::Now(); }

bool Button::contains(const QPointF &point) const {
    const qreal x = std::max(0.0, (finger - width()) / 2), y = std::max(0.0, (finger - height()) / 2);
    return boundingRect().adjusted(-x, -y, x, y).contains(point);
}

void Button::mousePressEvent(QMouseEvent *event) {
    if (!IsMeant(*this, event->scenePosition()))
        notMeant = this;
    else if (notMeant == this)
        notMeant = nullptr;
    setPressed(!loading_ && notMeant != this);
}

void Button::mouseMoveEvent(QMouseEvent *event) {
    setPressed(!loading_ && notMeant != this && contains(event->position()));
}

void Button::mouseReleaseEvent(QMouseEvent *) {
    const bool hit = pressed_;
    setPressed(false);
    if (hit) Click();
}

void Button::Click() {
    if (loading_) return;
    if (haptics_) HapticsManager::SelectionHaptics();
    if (const Sound sound = SoundOf(*this); sound > Tap) sounds[sound]();
    const QPointer<Button> alive = this;
    CrashLog::Guarded([this] { emit clicked(); });
    if (!alive) return;
    // Copies the action, because it may set new ones.
    if (const auto action = dimmed_ ? dimmedAction_ : action_) CrashLog::Guarded(action);
}

void Button::setLoading(bool loading) {
    if (this == tapped.button && loading) tapped.asked = FrameLoop::Now();
    if (this == tapped.button && loading_ && !loading && tapped.again >= 0) tapped.again = FrameLoop::Now();
    Set(loading_, loading, &Button::loadingChanged);
}

void Button::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemEnabledHasChanged) Dress();
    Frame::itemChange(change, data);
    SceneItems::AcceptTouchesOutside(*this); // Qt may have reset this setting on the change
}

void Button::Dress() {
    static const char *const kinds[] = {"gold", "green", "red", "blue", "purple", "plain"};
    if (frame() != dress_) return;
    dress_ = shape_ + QLatin1StringView(dimmed_ || !isEnabled() ? "off" : kinds[kind_]);
    setFrame(dress_);
}

bool Button::HasEffect() const {
    static const QMetaMethod tap = QMetaMethod::fromSignal(&Button::clicked);
    return (dimmed_ ? dimmedAction_ : action_) || isSignalConnected(tap);
}

void Button::setPressed(bool pressed) {
    pressed = pressed && HasEffect();
    if (pressed == pressed_) return;
    pressed_ = pressed;
    IsAnyHeld.Set(pressed);
    if (pressed && SoundOf(*this) == Tap) SoundManager::PlayTapSound();
    if (!pinch_) pinch_ = new QPropertyAnimation(this, "scale", this);
    pinch_->stop();
    pinch_->setDuration(100);
    pinch_->setEndValue(pressed ? 0.95 : 1.0);
    pinch_->start();
    emit pressedChanged();
}

#include "moc_Button.cpp"
