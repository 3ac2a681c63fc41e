// Making an item of a QML file, and what Qt's scene can do with one but does not publish.
#pragma once
#include <QMarginsF>
#include <QString>
#include <functional>

class QQmlComponent;
class QQuickItem;

namespace SceneItems {

// At that place in the scene, which then owns it. What it begins with is set by `prepare`: nothing is laid out twice,
// and who is hidden there does not awake. A file that is none is an error.
using Prepare = std::function<void(QQuickItem &)>;
QQuickItem *Make(const QString &qmlFile, QQuickItem &place, const Prepare &prepare = {}); // "Client/City/Tile.qml"
QQuickItem *Make(QQmlComponent &component, QQuickItem &place, const Prepare &prepare = {});

void SetCulled(QQuickItem &item, bool culled); // left out of the picture, but still there for everything else
bool IsCulled(const QQuickItem &item);
// Visible, as are all that it lies in. Since 6.5 Qt calls hidden what has lost its place, too, as in a scene that goes.
bool IsShown(const QQuickItem &item);
// Fingers find it beyond its edges, too, as far as it says that it contains them. Newer versions of Qt look no further
// than the edges, unless something lies outside.
void ReachOut(const QQuickItem &item);
void Fill(QQuickItem &item, QQuickItem *place, const QMarginsF &margins); // and follows it, whatever size it takes
void SetWidthScale(QQuickItem &item, double scale);                       // around the middle

} // namespace SceneItems
