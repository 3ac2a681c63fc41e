#include "ui/controls/Button.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "platform/FrameLoop.h"
#include "platform/SceneItems.h"
#include <QMetaMethod>
#include <QPointer>
#include <QPropertyAnimation>
#include <QQuickWindow>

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

// The first of several quick taps at one place.
struct Tapped {
    QPointer<const Button> button;
    Button::Kind kind;
    QPointer<QQuickWindow> window;
    QPointF place;     // in the window
    double last;       // time of the latest tap
    double asked = -1; // when the button last sent a request
} tapped;

// A quick second tap is meant for the button that was there at first, not for one that the first tap has brought up,
// and a double tap counts once: otherwise the player might pay for something unseen. Only green buttons (use, claim)
// take quick taps in a row, until nothing is left.
bool IsMeant(const Button &button, const QPointF &place) {
    const double now = FrameLoop::Now(), before = std::exchange(tapped.last, now);
    const QPointF way = button.mapFromScene(place) - button.mapFromScene(tapped.place);
    if (tapped.window != button.window() || !Button::AreQuick(now - before, way))
        tapped = {&button, button.kind(), button.window(), place, now};
    if (tapped.kind == Button::Green && button.kind() == Button::Green) return true;
    if (&button == tapped.button) return tapped.kind != Button::Green && !Button::AreQuick(now - tapped.asked, {});
    return !button.contains(button.mapFromScene(tapped.place));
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

bool Button::AreQuick(double pause, const QPointF &way) { return pause <= 0.5 && way.manhattanLength() <= finger; }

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
    if (alive && loading_) tapped.asked = FrameLoop::Now();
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
