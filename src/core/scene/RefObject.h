// A reference to an item that may not exist yet: it also stores the item's path, and looks the item up when needed.
// A path consists of the object names that lead to the item, "Inventory/Tabs/Gold"; items without a name are skipped.
#pragma once
#include "platform/Scenes.h"
#include <QPointer>
#include <QQuickItem>

namespace Extensions {

QString GetFullPath(const QQuickItem *item);
QQuickItem *FindByPath(QQuickItem *root, const QString &path); // null if there is no such item

} // namespace Extensions

template<class T = QQuickItem> class RefObject {
  public:
    RefObject() = default;
    explicit RefObject(QString path) : Path(std::move(path)) {}

    bool IsSet() const { return !Value.isNull(); }
    void Set(T *value) {
        Value = value;
        Path = Extensions::GetFullPath(value);
    }
    // The item; looked up by its path if none is set.
    T *Find(QQuickItem *root = Scenes::Stage()) {
        if (!Value) Value = qobject_cast<T *>(Extensions::FindByPath(root, Path));
        return Value;
    }
    void SetActive(bool active) {
        if (Value) Value->setVisible(active);
    }

    QPointer<T> Value;
    QString Path;
};
