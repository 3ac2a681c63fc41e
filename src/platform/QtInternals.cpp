#include "platform/QtInternals.h"
#include <QSslSocket>
#include <QTimer>
#include <private/qeventpoint_p.h>
#include <private/qfontdatabase_p.h>
#include <private/qpointingdevice_p.h>
#include <private/qquickdeliveryagent_p_p.h>
#include <private/qquickitemview_p_p.h>
#include <private/qquickwindow_p.h>
#include <private/qsgadaptationlayer_p.h>

namespace QtInternals {

void SetCulled(QQuickItem &item, bool culled) { QQuickItemPrivate::get(&item)->setCulled(culled); }
bool IsCulled(const QQuickItem &item) { return QQuickItemPrivate::get(&item)->culled; }

bool IsShown(const QQuickItem &item) {
    const QQuickItem *place = &item;
    while (place && QQuickItemPrivate::get(place)->explicitVisible) place = place->parentItem();
    return !place;
}

template<class Private> static void AcceptTouchesOutside(const Private &item) {
    if constexpr (requires { item.eventHandlingChildrenWithinBounds; }) {
        item.eventHandlingChildrenWithinBounds = false;
        item.eventHandlingChildrenWithinBoundsSet = true;
    }
}
void AcceptTouchesOutside(const QQuickItem &item) { AcceptTouchesOutside(*QQuickItemPrivate::get(&item)); }

void Locate(QPointerEvent &touch) {
    if (!touch.spontaneous()) return; // a list passes it on
    for (qsizetype i = 0; i < touch.pointCount(); ++i)
        QMutableEventPoint::setScenePosition(touch.point(i), touch.point(i).position());
}

// Null without a window, as in some tests.
static QQuickDeliveryAgentPrivate *TouchesOf(QQuickItem &scene) {
    return QQuickItemPrivate::get(&scene)->deliveryAgentPrivate();
}

QList<QQuickItem *> ItemsAt(QPointerEvent &event, int finger, QQuickItem &scene) {
    if (!scene.window()) return {};
    QEventPoint &point = *event.pointById(finger);
    const QPointF place = point.position();
    const auto items = TouchesOf(scene)->pointerTargets(scene.window()->contentItem(), &event, point, false, true);
    QMutableEventPoint::setPosition(point, place); // Qt 6.11 leaves one within the last item that it has checked
    return items;
}

int HoldingFinger(QQuickItem &scene) {
    const QQuickDeliveryAgentPrivate *touches = TouchesOf(scene);
    return touches ? touches->touchMouseId : -1;
}

QQuickItem *HeldItem(QQuickItem &scene) {
    const QQuickDeliveryAgentPrivate *touches = TouchesOf(scene);
    if (!touches || !touches->isDeliveringTouchAsMouse()) return nullptr;
    const auto *finger = QPointingDevicePrivate::get(touches->touchMouseDevice)->queryPointById(touches->touchMouseId);
    return finger ? qobject_cast<QQuickItem *>(finger->exclusiveGrabber) : nullptr;
}

void ReleaseHeldItem(QQuickItem &scene) {
    HeldItem(scene)->ungrabMouse(); // otherwise a button stays pressed
    TouchesOf(scene)->cancelTouchMouseSynthesis();
}

bool IsDown(const QPointerEvent &event, int finger) {
    const auto &fingers = QPointingDevicePrivate::get(event.pointingDevice())->activePoints;
    const auto isLeaving = [](const auto &one) { return one.eventPoint.state() == QEventPoint::Released; };
    const auto found = fingers.find(finger);
    return found != fingers.end()
           && (!isLeaving(found.value()) || std::ranges::count_if(fingers.values(), isLeaving) == 1);
}

static QQuickItemViewPrivate &Insides(QQuickItemView &list) {
    return *static_cast<QQuickItemViewPrivate *>(QQuickItemPrivate::get(&list));
}

QQmlInstanceModel &RowsOf(QQuickItemView &list) { return *Insides(list).model; }

#if QT_VERSION < QT_VERSION_CHECK(6, 5, 0)
bool SetDragged(QQuickItemView &list, bool isDragged) {
    const bool wasDragged = Insides(list).vData.dragging;
    Insides(list).vData.dragging = isDragged;
    return wasDragged;
}
#else
bool SetDragged(QQuickItemView &, bool) { return false; }
#endif

QSGInternalImageNode *MakeImageNode(QQuickItem &item) {
    QQuickItemPrivate &scene = *QQuickItemPrivate::get(&item);
    return scene.sceneGraphContext()->createInternalImageNode(scene.sceneGraphRenderContext());
}

void ReloadFonts() { QFontDatabasePrivate::instance()->invalidate(); }

QTimer *AddressTimer(const QSslSocket &socket) { return socket.findChild<QTimer *>(); }

QList<QQuickItem *> ChangedItems(QQuickWindow &window) {
    QList<QQuickItem *> items;
    for (QQuickItem *item = QQuickWindowPrivate::get(&window)->dirtyItemList; item;
         item = QQuickItemPrivate::get(item)->nextDirtyItem)
        items << item;
    return items;
}

} // namespace QtInternals
