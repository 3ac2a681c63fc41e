#include "platform/Lazy.h"
#include "platform/SceneItems.h"
#include <QQmlComponent>

QQuickItem *LazyItem::Item() const {
    if (made_) return made_;
    // Set before completion, because the new item may already call Item().
    const auto known = [this](QQuickItem &item) { made_ = &item; };
    return component_ ? SceneItems::Make(*component_, dynamic_cast<QQuickItem &>(*component_->parent()), known)
                      : SceneItems::Make(qmlFile_, *place_, known);
}
