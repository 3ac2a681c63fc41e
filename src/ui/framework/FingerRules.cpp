#include "ui/framework/FingerRules.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Button.h"
#include <private/qpointingdevice_p.h>
#include <private/qquickdeliveryagent_p_p.h>
#include <private/qquickitem_p.h>

bool FingerRules::MayHear(QPointerEvent &event) {
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    if (finger == event.points().end()) return true;
    // A list hands a finger on late and alone, for it may scroll. While another one holds a button, Qt would take the
    // end of this one for the end of both; and the second of two may have gone by then without a word.
    const int holding = QQuickItemPrivate::get(&stage_)->deliveryAgentPrivate()->touchMouseId;
    if (holding != -1 && !event.pointById(holding)) return false;
    if (!QPointingDevicePrivate::get(event.pointingDevice())->queryPointById(finger->id())) return false;
    const QPointF place = stage_.mapFromScene(finger->scenePosition());
    if (Button::AreQuick(FrameLoop::Now() - changed_, place - tapped_)) return false;
    tapped_ = place;
    changed_ = -1;
    return true;
}

// Qt hands a control one finger, and the next one through it to whoever hears several.
bool FingerRules::HasComeThrough(QQuickItem &world, QPointerEvent &event) {
    const auto finger = std::ranges::find(event.points(), QEventPoint::Pressed, &QEventPoint::state);
    if (!world.window() || finger == event.points().end()) return false; // a view can be shown by itself
    const QQuickDeliveryAgentPrivate &delivery = *QQuickItemPrivate::get(&world)->deliveryAgentPrivate();
    if (delivery.touchMouseId == -1) return false;
    const auto there = delivery.pointerTargets(world.window()->contentItem(), &event, *finger, false, true);
    return !there.isEmpty() && there.front() != &world && !world.isAncestorOf(there.front());
}

void FingerRules::OnChange() { changed_ = FrameLoop::Now(); }

// Qt goes on telling an item what the finger does that is down on it, in the scene or not.
void FingerRules::LetGo(QQuickItem &item) {
    item.ungrabMouse();
    item.ungrabTouchPoints();
    for (QQuickItem *child : item.childItems()) LetGo(*child);
}
