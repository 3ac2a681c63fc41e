#include "ui/framework/TouchFilter.h"
#include "platform/FrameLoop.h"
#include "platform/QtInternals.h"
#include "ui/controls/Button.h"
#include "ui/controls/Slider.h"
#include "ui/controls/Taps.h"
#include <QGuiApplication>
#include <QStyleHints>
#include <cmath>
#include <private/qquickflickable_p.h>

// Qt stops a list that glides below the finger, but would also tap the row that happens to be there.
static bool CatchesList(const QList<QQuickItem *> &there) {
    for (const QQuickItem *item = there.value(0); item; item = item->parentItem())
        if (const auto *list = qobject_cast<const QQuickFlickable *>(item); list && list->isFlicking())
            return std::hypot(list->horizontalVelocity(), list->verticalVelocity()) > Taps::gliding;
    return false;
}

// Only one finger can use controls, and Qt chooses the first one, even if it rests on a panel or beside the window as
// the thumb of the hand that holds the phone. Then the next finger takes its place.
static void ReleasePanel(QQuickItem &world) {
    auto *panel = qobject_cast<Frame *>(QtInternals::HeldItem(world));
    const bool isBeside = panel && panel->width() > world.width(); // on the button behind the whole window
    if (!panel || (qobject_cast<Button *>(panel) && !isBeside) || qobject_cast<Slider *>(panel)) return;
    QtInternals::ReleaseHeldItem(world);
}

// Takes the fingers that rest on the screen out of an event that presses a control, but for one that holds another
// control. Qt would look for what takes all of them together, and a list behind the window could get the press.
static void LeaveOutResting(QPointerEvent &event, const QList<QQuickItem *> &there, QQuickItem &world) {
    if (event.type() != QEvent::TouchUpdate || there.isEmpty() || there.front()->acceptTouchEvents()) return;
    struct Points : QTouchEvent {
        using QPointerEvent::m_points;
    };
    const int holding = QtInternals::HoldingFinger(world);
    static_cast<Points &>(static_cast<QTouchEvent &>(event)).m_points.removeIf([=](const QEventPoint &point) {
        return point.state() == QEventPoint::Stationary && point.id() != holding;
    });
}

bool TouchFilter::Accepts(QPointerEvent &event) {
    QtInternals::Locate(event);
    if (event.pointCount() > 0) {
        movedTo_ = event.point(0).scenePosition();
        if (event.isBeginEvent()) began_ = movedTo_;
    }
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    const bool isPress = finger != event.points().end();
    if (!event.spontaneous()) {
        // A list passes a touch on late and separately, as the finger may scroll. If another finger holds a button, Qt
        // would take the end of this touch for the end of both; and the finger may have left the screen by then.
        const int holding = QtInternals::HoldingFinger(stage_);
        if (holding != -1 && !event.pointById(holding)) return false;
        return !isPress || QtInternals::IsDown(event, finger->id());
    }
    Taps::OnFinger();
    if (std::ranges::count(event.points(), QEventPoint::Released, &QEventPoint::state)) Taps::OnRelease();
    if (!isPress) return true;
    Taps::OnTouch(finger->scenePosition());
    const QList<QQuickItem *> there = QtInternals::ItemsAt(event, finger->id(), stage_);
    if (CatchesList(there)) Taps::OnCatch();
    ReleasePanel(stage_);
    LeaveOutResting(event, there, stage_);
    return true;
}

bool TouchFilter::IsSwipe() const {
    return (movedTo_ - began_).manhattanLength() > QGuiApplication::styleHints()->startDragDistance();
}

bool TouchFilter::IsGrip() const {
    constexpr qreal edge = 12; // what windows leave free
    const qreal x = stage_.mapFromScene(began_).x();
    return !began_.isNull() && (x < edge || x > stage_.width() - edge);
}

// Qt gives a control only one finger. The next one goes through it, to an item that takes several.
bool TouchFilter::IsMeantForControl(QQuickItem &world, QPointerEvent &event) {
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    if (finger == event.points().end() || QtInternals::HoldingFinger(world) == -1) return false;
    const QList<QQuickItem *> there = QtInternals::ItemsAt(event, finger->id(), world);
    return !there.isEmpty() && there.front() != &world && !world.isAncestorOf(there.front());
}

// Qt keeps sending touch events to the item that was pressed, even if it has left the scene.
void TouchFilter::CancelTouches(QQuickItem &item) {
    item.ungrabMouse();
    item.ungrabTouchPoints();
    for (QQuickItem *child : item.childItems()) CancelTouches(*child);
}
