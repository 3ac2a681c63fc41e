// The children of a node of the scene, and places beside it that its size does not change.
#pragma once
#include <QPointF>

class QQuickItem;

namespace TransformEx {

// Detaches all children at once and destroys them at the end of the frame; TransformExtensions::Clear leaves them
// attached until then.
QQuickItem *Clear(QQuickItem *node);
void HideChildren(QQuickItem *node);

// Between the node and the scene, by the node's position and rotation without its scale.
QPointF TransformPointUnscaled(const QQuickItem *node, QPointF point);
QPointF InverseTransformPointUnscaled(const QQuickItem *node, QPointF point);

} // namespace TransformEx
