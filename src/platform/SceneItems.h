// Creates items from QML files.
#pragma once
#include <QString>
#include <functional>

class QQmlComponent;
class QQuickItem;

namespace SceneItems {

// Creates an item in `place`, which owns it. `prepare` sets properties before the item is complete: nothing is laid out
// twice, and a Component that it hides does not awake. Throws if the QML is invalid.
using Prepare = std::function<void(QQuickItem &)>;
QQuickItem *Make(const QString &qmlFile, QQuickItem &place, const Prepare &prepare = {}); // "Client/City/Tile.qml"
QQuickItem *Make(QQmlComponent &component, QQuickItem &place, const Prepare &prepare = {});

} // namespace SceneItems
