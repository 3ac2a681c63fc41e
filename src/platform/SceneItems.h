// What Qt's scene can do with an item but does not publish.
#pragma once
#include <QMarginsF>

class QQuickItem;

namespace SceneItems {

void SetCulled(QQuickItem &item, bool culled); // left out of the picture, but still there for everything else
bool IsCulled(const QQuickItem &item);
void Fill(QQuickItem &item, QQuickItem *place, const QMarginsF &margins); // and follows it, whatever size it takes
void SetWidthScale(QQuickItem &item, double scale);                       // around the middle

} // namespace SceneItems
