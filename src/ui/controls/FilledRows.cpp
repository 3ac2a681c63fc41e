#include "ui/controls/FilledRows.h"
#include "platform/CrashLog.h"
#include <QQuickItem>
#include <private/qqmlobjectmodel_p.h>

void FilledRows::Model::Resize(int size, int above) {
    if (above > 0) {
        beginInsertRows({}, 0, above - 1);
        count += above;
        endInsertRows();
    } else if (above < 0) {
        beginRemoveRows({}, 0, -above - 1);
        count += above;
        endRemoveRows();
    }
    if (size > count) {
        beginInsertRows({}, count, size - 1);
        count = size;
        endInsertRows();
    } else if (size < count) {
        beginRemoveRows({}, size, count - 1);
        count = size;
        endRemoveRows();
    }
}

void FilledRows::Fill(int count, FillRow fill, int above) {
    count = std::max(0, count);
    above = std::clamp(above, -_model.count, std::max(0, count - _model.count));
    _fill = std::move(fill);
    for (int &index : _shown) index += above;
    const QList<QObject *> before = _shown.keys();
    Change(above, [&] { _model.Resize(count, above); });
    ShowAgain(before); // those that came with the change were filled on the way
}

void FilledRows::Refresh() {
    Change(0, [this] { ShowAgain(_shown.keys()); }); // which may make them higher
}

// What one row shows can make others go.
void FilledRows::ShowAgain(const QList<QObject *> &rows) {
    for (QObject *row : rows)
        if (const auto shown = _shown.constFind(row); shown != _shown.constEnd()) Show(row, *shown);
}

void FilledRows::Follow(QQmlInstanceModel &rows) {
    const auto show = [this](int index, QObject *item) { Show(item, index); };
    QObject::connect(&rows, &QQmlInstanceModel::createdItem, &_model, show);
    QObject::connect(&rows, &QQmlInstanceModel::itemReused, &_model, show);
    QObject::connect(&rows, &QQmlInstanceModel::itemPooled, &_model, [this](int, QObject *item) { Forget(item); });
    QObject::connect(&rows, &QQmlInstanceModel::destroyingItem, &_model, [this](QObject *item) { Forget(item); });
}

void FilledRows::Show(QObject *item, int index) {
    auto *row = qobject_cast<QQuickItem *>(item);
    if (!row) return;
    _shown[item] = index;
    Prepare(*row);
    // A removed row may still be on its way out. What a row throws costs only itself: Qt calls this.
    if (_fill && index >= 0 && index < _model.count) CrashLog::Guarded([&] { _fill(*row, index); });
}
