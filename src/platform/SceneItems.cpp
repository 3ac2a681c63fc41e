#include "platform/SceneItems.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <private/qeventpoint_p.h>
#include <private/qquickitem_p.h>
#include <private/qquicktranslate_p.h>
#include <stdexcept>

namespace SceneItems {

QQuickItem *Make(const QString &qmlFile, QQuickItem &place, const Prepare &prepare) {
    QQmlComponent component(qmlEngine(&place), QUrl("qrc:/" + qmlFile), QQmlComponent::PreferSynchronous);
    return Make(component, place, prepare);
}

QQuickItem *Make(QQmlComponent &component, QQuickItem &place, const Prepare &prepare) {
    QQmlContext *const context = component.creationContext();
    auto *item =
        qobject_cast<QQuickItem *>(component.beginCreate(context ? context : component.engine()->rootContext()));
    if (!item) throw std::runtime_error("No item could be made: " + component.errorString().toStdString());
    item->setParent(&place);
    item->setParentItem(&place);
    if (prepare) prepare(*item);
    component.completeCreate();
    return item;
}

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

void SetWidthScale(QQuickItem &item, double scale) {
    auto *width = item.findChild<QQuickScale *>("width", Qt::FindDirectChildrenOnly);
    if (!width) {
        width = new QQuickScale(&item);
        width->setObjectName("width");
        width->appendToItem(&item);
    }
    width->setOrigin({static_cast<float>(item.width() / 2), 0, 0});
    width->setXScale(scale);
}

} // namespace SceneItems
