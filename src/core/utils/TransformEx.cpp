#include "core/utils/TransformEx.h"
#include "platform/Component.h"
#include <QTransform>
#include <QtMath>

namespace TransformEx {

QQuickItem *Clear(QQuickItem *node) {
    for (QQuickItem *child : node->childItems()) {
        if (auto *component = qobject_cast<Component *>(child)) {
            component->DestroyAtEndOfFrame();
        } else {
            child->setVisible(false);
            child->deleteLater();
        }
        child->setParentItem(nullptr);
    }
    return node;
}

void HideChildren(QQuickItem *node) {
    for (QQuickItem *child : node->childItems()) child->setVisible(false);
}

static QTransform Unscaled(const QQuickItem *node) {
    const QTransform toScene = node->itemTransform(nullptr, nullptr);
    return QTransform::fromTranslate(toScene.dx(), toScene.dy()).rotateRadians(qAtan2(toScene.m12(), toScene.m11()));
}

QPointF TransformPointUnscaled(const QQuickItem *node, QPointF point) { return Unscaled(node).map(point); }
QPointF InverseTransformPointUnscaled(const QQuickItem *node, QPointF point) {
    return Unscaled(node).inverted().map(point);
}

} // namespace TransformEx
