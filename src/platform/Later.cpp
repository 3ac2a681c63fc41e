#include "platform/Later.h"
#include <QQmlComponent>
#include <QQmlEngine>

QQuickItem *LaterItem::Item() const {
    if (made_) return made_;
    if (!component_) component_ = new QQmlComponent(qmlEngine(place_), QString("qrc:/") + qmlFile_, place_);
    auto *place = qobject_cast<QQuickItem *>(component_->parent());
    QQmlContext *context = component_->creationContext();
    made_ = qobject_cast<QQuickItem *>(component_->beginCreate(context ? context : qmlContext(place)));
    if (!made_) qFatal("%s", qPrintable(component_->errorString()));
    made_->setParent(place);
    made_->setParentItem(place);
    component_->completeCreate();
    return made_;
}
