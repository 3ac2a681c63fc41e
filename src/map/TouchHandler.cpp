#include "map/TouchHandler.h"
#include "core/device/SoundManager.h"
#include "ui/framework/ScreenManager.h"
#include <private/qquickitem_p.h>

TouchHandler::TouchHandler(QQuickItem *parent) : Component(parent) { setAcceptedMouseButtons(Qt::LeftButton); }

void TouchHandler::mousePressEvent(QMouseEvent *event) {
    moveIsHappening_ = false;
    startTouchPosition_ = event->position();
}

void TouchHandler::mouseMoveEvent(QMouseEvent *event) {
    const QPointF way = event->position() - startTouchPosition_;
    moveIsHappening_ |= std::abs(way.x()) > tapRange || std::abs(way.y()) > tapRange;
}

void TouchHandler::mouseReleaseEvent(QMouseEvent *event) {
    mouseMoveEvent(event); // a fast finger may have sent nothing in between
    if (moveIsHappening_ || ScreenManager::Instance()->GetActiveWindows() != 0) return;
    if (MapObject *object = ObjectAt(event->position())) {
        SoundManager::PlayTapSound();
        object->OnTap();
    }
}

static MapObject *Topmost(QQuickItem *item, QPointF scenePosition) {
    if (!item->isVisible()) return nullptr;
    const QList<QQuickItem *> children = QQuickItemPrivate::get(item)->paintOrderChildItems();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (MapObject *object = Topmost(*child, scenePosition)) return object;
    auto *object = qobject_cast<MapObject *>(item);
    return object && object->contains(object->mapFromScene(scenePosition)) ? object : nullptr;
}

MapObject *TouchHandler::ObjectAt(QPointF position) const {
    return Topmost(const_cast<TouchHandler *>(this), mapToScene(position));
}

#include "moc_TouchHandler.cpp"
