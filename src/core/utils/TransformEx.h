// Helpers for the children of an item, and coordinates relative to an item that ignore its scale.
#pragma once
#include <QPointF>

class QQuickItem;

namespace TransformEx {

// Detaches all children immediately and destroys them at the end of the frame; TransformExtensions::Clear leaves them
// attached until then.
QQuickItem *Clear(QQuickItem *node);
void HideChildren(QQuickItem *node);

// Map between the node and the scene by the node's position and rotation, without its scale.
QPointF TransformPointUnscaled(const QQuickItem *node, QPointF point);
QPointF InverseTransformPointUnscaled(const QQuickItem *node, QPointF point);

} // namespace TransformEx
