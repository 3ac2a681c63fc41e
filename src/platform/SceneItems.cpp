#include "platform/SceneItems.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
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

} // namespace SceneItems
