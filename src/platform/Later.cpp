#include "platform/Later.h"
#include <QQmlComponent>

QQuickItem *LaterItem::Item() const {
    if (made_) return made_;
    auto *place = qobject_cast<QQuickItem *>(component_->parent());
    made_ = qobject_cast<QQuickItem *>(component_->beginCreate(component_->creationContext()));
    if (!made_) qFatal("%s", qPrintable(component_->errorString()));
    made_->setParent(place);
    made_->setParentItem(place);
    component_->completeCreate();
    return made_;
}
