#include "ui/controls/Button.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "platform/QtInternals.h"
#include "ui/controls/Taps.h"
#include <QMetaMethod>
#include <QPointer>
#include <QPropertyAnimation>
#include <QScopedValueRollback>

namespace {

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

QPointF pressedAt; // where the finger came down

qreal Moved(const QMouseEvent &event) { return (event.globalPosition() - pressedAt).manhattanLength(); }
// The finger may still be on a wide button.
bool IsSwipe(const QMouseEvent &event) { return Moved(event) > Taps::finger; }
// A thumb rolls as it taps, and may leave a small button.
bool IsRoll(const QMouseEvent &event) { return Moved(event) < Taps::finger / 2; }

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

// Badges and plates may stick out.
bool Button::contains(const QPointF &point) const {
    using Taps::finger;
    const qreal x = std::max(0.0, (finger - width()) / 2), y = std::max(0.0, (finger - height()) / 2);
    const auto shows = [&](const QQuickItem *part) {
        return part->isVisible() && part->contains(mapToItem(part, point));
    };
    return boundingRect().adjusted(-x, -y, x, y).contains(point) || std::ranges::any_of(childItems(), shows);
}

bool Button::IsMeant() const {
    if (loading_) return false;
    return Taps::IsMeant(*this,
                         {.changed = changed_, .isFree = spends_.isEmpty(), .look = Look(), .isHabit = kind_ == Green});
}

void Button::mousePressEvent(QMouseEvent *event) {
    pressedAt = event->globalPosition();
    updatePolish(); // on a slow phone, a touch may come before the frame that shows what has changed
    setPressed(IsMeant());
}

void Button::mouseMoveEvent(QMouseEvent *event) {
    setPressed(!IsSwipe(*event) && (IsRoll(*event) || contains(event->position())) && IsMeant());
}

void Button::mouseReleaseEvent(QMouseEvent *event) {
    const bool hit = pressed_ && !IsSwipe(*event) && IsMeant();
    setPressed(false);
    if (!hit) return;
    Taps::OnTap(Look());
    if (CountsOnce()) changed_ = FrameLoop::Now(); // what it offers now is the next one
    Click();
}

void Button::Click() {
    if (loading_) return;
    if (haptics_) HapticsManager::SelectionHaptics();
    if (const Sound sound = SoundOf(*this); sound > Tap) sounds[sound]();
    const QPointer<Button> alive = this;
    const QScopedValueRollback handled(Taps::handled, alive);
    CrashLog::Guarded([this] { emit clicked(); });
    if (!alive) return;
    // Copies the action, because it may set new ones.
    if (const auto action = dimmed_ ? dimmedAction_ : action_) CrashLog::Guarded(action);
}

// Numbers may count by themselves, and a free button may show one icon after the other.
std::size_t Button::Look() const {
    const QString letters = QString(text_).removeIf([](QChar c) { return !c.isLetter(); });
    return qHashMulti(1, letters, spends_.isEmpty() ? QString() : icon_, frame());
}

// Runs before the next frame: what has changed back by then was never seen. A price may fall.
void Button::updatePolish() {
    const std::size_t offer = isVisible() ? qHashMulti(Look(), spends_, loading_ && CountsOnce()) : 0;
    const double price = Price();
    if (offer != offer_ || price > price_) changed_ = FrameLoop::Now();
    offer_ = offer;
    price_ = price;
}

double Button::Price() const {
    double price = 0;
    for (const QChar c : cost_) {
        if (c.isLetter()) return 0; // "12.5k" is only an approximation
        if (c.isDigit()) price = 10 * price + c.digitValue();
    }
    return price;
}

void Button::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemEnabledHasChanged) Dress();
    if (change == ItemSceneChange) offer_ = 0; // a window that opens again is new to the player
    if (change == ItemVisibleHasChanged || change == ItemSceneChange) polish();
    Frame::itemChange(change, data);
    QtInternals::AcceptTouchesOutside(*this); // Qt may have reset this setting on the change
}

void Button::Dress() {
    static const char *const kinds[] = {"gold", "green", "red", "blue", "purple", "plain"};
    if (frame() != dress_) return;
    dress_ = shape_ + QLatin1StringView(dimmed_ || !isEnabled() ? "off" : kinds[kind_]);
    setFrame(dress_);
    polish();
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
