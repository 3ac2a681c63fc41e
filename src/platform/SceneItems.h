// Creates items from QML files, and offers functions that Qt's public API lacks.
#pragma once
#include <QString>
#include <functional>

class QPointerEvent;
class QQmlComponent;
class QQuickItem;

namespace SceneItems {

// Creates an item in `place`, which owns it. `prepare` sets properties before the item is complete: nothing is laid out
// twice, and a Component that it hides does not awake. Throws if the QML is invalid.
using Prepare = std::function<void(QQuickItem &)>;
QQuickItem *Make(const QString &qmlFile, QQuickItem &place, const Prepare &prepare = {}); // "Client/City/Tile.qml"
QQuickItem *Make(QQmlComponent &component, QQuickItem &place, const Prepare &prepare = {});

void SetCulled(QQuickItem &item, bool culled); // not drawn, but otherwise treated as visible
bool IsCulled(const QQuickItem &item);
// true if the item and all its parents are set visible. Unlike isVisible() since Qt 6.5, also without a parent, as in a
// scene that is being destroyed.
bool IsShown(const QQuickItem &item);
// Lets the item receive touches outside its bounds, wherever its contains() returns true. Newer versions of Qt skip
// them unless a child lies outside the bounds.
void AcceptTouchesOutside(const QQuickItem &item);
// For a window's event filters. Until Qt Quick delivers a touch, its scene positions count from the display's corner;
// this makes them count from the window's.
void Locate(QPointerEvent &touch);
void SetWidthScale(QQuickItem &item, double scale); // scales around the middle

} // namespace SceneItems
