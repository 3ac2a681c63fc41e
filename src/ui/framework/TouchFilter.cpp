#include "ui/framework/TouchFilter.h"
#include "platform/FrameLoop.h"
#include "platform/SceneItems.h"
#include "ui/controls/Button.h"
#include "ui/controls/Slider.h"
#include "ui/controls/Taps.h"
#include <QGuiApplication>
#include <QStyleHints>
#include <cmath>
#include <private/qeventpoint_p.h>
#include <private/qpointingdevice_p.h>
#include <private/qquickdeliveryagent_p_p.h>
#include <private/qquickflickable_p.h>
#include <private/qquickitem_p.h>

// What takes a touch there, the foremost first.
static QList<QQuickItem *> ItemsAt(QPointerEvent &event, int fingerId, QQuickItem &world) {
    if (!world.window()) return {}; // in some tests
    const QQuickDeliveryAgentPrivate &delivery = *QQuickItemPrivate::get(&world)->deliveryAgentPrivate();
    QEventPoint &finger = *event.pointById(fingerId);
    const QPointF place = finger.position();
    const auto items = delivery.pointerTargets(world.window()->contentItem(), &event, finger, false, true);
    QMutableEventPoint::setPosition(finger, place); // Qt 6.11 leaves one within the last item that it has checked
    return items;
}

// Qt stops a list that glides below the finger, but would also tap the row that happens to be there.
static bool CatchesList(const QList<QQuickItem *> &there) {
    for (const QQuickItem *item = there.value(0); item; item = item->parentItem())
        if (const auto *list = qobject_cast<const QQuickFlickable *>(item); list && list->isFlicking())
            return std::hypot(list->horizontalVelocity(), list->verticalVelocity()) > Taps::gliding;
    return false;
}

// Only one finger can use controls, and Qt chooses the first one, even if it rests on a panel or beside the window as
// the thumb of the hand that holds the phone. Then the next finger takes its place.
static void ReleasePanel(const QPointerEvent &event, QQuickItem &world) {
    QQuickDeliveryAgentPrivate &delivery = *QQuickItemPrivate::get(&world)->deliveryAgentPrivate();
    const auto *held = QPointingDevicePrivate::get(event.pointingDevice())->queryPointById(delivery.touchMouseId);
    auto *panel = held ? qobject_cast<Frame *>(held->exclusiveGrabber) : nullptr;
    const bool isBeside = panel && panel->width() > world.width(); // on the button behind the whole window
    if (!panel || (qobject_cast<Button *>(panel) && !isBeside) || qobject_cast<Slider *>(panel)) return;
    delivery.cancelTouchMouseSynthesis();
}

// Takes the fingers that rest on the screen out of an event that presses a control, but for one that holds another
// control. Qt would look for what takes all of them together, and a list behind the window could get the press.
static void LeaveOutResting(QPointerEvent &event, const QList<QQuickItem *> &there, QQuickItem &world) {
    if (event.type() != QEvent::TouchUpdate || there.isEmpty() || there.front()->acceptTouchEvents()) return;
    struct Points : QTouchEvent {
        using QPointerEvent::m_points;
    };
    const int holding = QQuickItemPrivate::get(&world)->deliveryAgentPrivate()->touchMouseId;
    static_cast<Points &>(static_cast<QTouchEvent &>(event)).m_points.removeIf([=](const QEventPoint &point) {
        return point.state() == QEventPoint::Stationary && point.id() != holding;
    });
}

bool TouchFilter::Accepts(QPointerEvent &event) {
    SceneItems::Locate(event);
    if (event.pointCount() > 0) {
        movedTo_ = event.point(0).scenePosition();
        if (event.isBeginEvent()) began_ = movedTo_;
    }
    const bool isNew = event.spontaneous(); // otherwise, a list passes it on
    if (isNew && std::ranges::count(event.points(), QEventPoint::Released, &QEventPoint::state)) Taps::OnRelease();
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    if (finger == event.points().end()) return true;
    const int id = finger->id();
    if (isNew) {
        Taps::OnTouch(finger->scenePosition());
        const QList<QQuickItem *> there = ItemsAt(event, id, stage_);
        if (CatchesList(there)) Taps::OnCatch();
        ReleasePanel(event, stage_);
        LeaveOutResting(event, there, stage_); // `finger` is no longer valid
    }
    // A list passes a touch on late and separately, as the finger may scroll. If another finger holds a button, Qt
    // would take the end of this touch for the end of both; and the finger may have left the screen by then.
    const int holding = QQuickItemPrivate::get(&stage_)->deliveryAgentPrivate()->touchMouseId;
    if (holding != -1 && !event.pointById(holding)) return false;
    return QPointingDevicePrivate::get(event.pointingDevice())->queryPointById(id);
}

bool TouchFilter::IsSwipe() const {
    return (movedTo_ - began_).manhattanLength() > QGuiApplication::styleHints()->startDragDistance();
}

// Qt gives a control only one finger. The next one goes through it, to an item that takes several.
bool TouchFilter::IsMeantForControl(QQuickItem &world, QPointerEvent &event) {
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    if (finger == event.points().end()) return false;
    const QQuickDeliveryAgentPrivate *agent = QQuickItemPrivate::get(&world)->deliveryAgentPrivate();
    if (!agent || agent->touchMouseId == -1) return false; // there is none without a QQuickWindow
    const QList<QQuickItem *> there = ItemsAt(event, finger->id(), world);
    return !there.isEmpty() && there.front() != &world && !world.isAncestorOf(there.front());
}

// Qt keeps sending touch events to the item that was pressed, even if it has left the scene.
void TouchFilter::CancelTouches(QQuickItem &item) {
    item.ungrabMouse();
    item.ungrabTouchPoints();
    for (QQuickItem *child : item.childItems()) CancelTouches(*child);
}
