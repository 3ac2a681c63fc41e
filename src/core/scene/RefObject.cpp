#include "core/scene/RefObject.h"

QString Extensions::GetFullPath(const QQuickItem *item) {
    QStringList names;
    for (; item; item = item->parentItem())
        if (!item->objectName().isEmpty()) names.prepend(item->objectName());
    return names.join('/');
}

static QQuickItem *Find(QQuickItem *root, QStringView path) {
    if (path.isEmpty()) return nullptr;
    const qsizetype slash = path.indexOf('/');
    const QStringView name = slash < 0 ? path : path.first(slash);
    for (QQuickItem *child : root->childItems()) {
        QQuickItem *found = nullptr;
        if (child->objectName() != name)
            found = Find(child, path);
        else if (slash < 0)
            found = child;
        else
            found = Find(child, path.sliced(slash + 1));
        if (found) return found;
    }
    return nullptr;
}

QQuickItem *Extensions::FindByPath(QQuickItem *root, const QString &path) { return Find(root, path); }
