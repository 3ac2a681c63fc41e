#include "ui/controls/FilledRows.h"
#include "platform/CrashLog.h"
#include <QQuickItem>
#include <private/qqmlobjectmodel_p.h>
#include <private/qquickpositioners_p.h>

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
    above = std::clamp(above, -model_.count, std::max(0, count - model_.count));
    fill_ = std::move(fill);
    for (int &index : shown_) index += above;
    const QList<QObject *> before = shown_.keys();
    Change(above, [&] { model_.Resize(count, above); });
    ShowAgain(before); // new rows were filled when they were created
}

void FilledRows::Refresh() {
    Change(0, [this] { ShowAgain(shown_.keys()); }); // the rows may grow
}

// Filling one row can remove others, so each is looked up again.
void FilledRows::ShowAgain(const QList<QObject *> &rows) {
    for (QObject *row : rows)
        if (const auto shown = shown_.constFind(row); shown != shown_.constEnd()) Show(row, *shown);
}

void FilledRows::Follow(QQmlInstanceModel &rows) {
    const auto show = [this](int index, QObject *item) { Show(item, index); };
    QObject::connect(&rows, &QQmlInstanceModel::createdItem, &model_, show);
    QObject::connect(&rows, &QQmlInstanceModel::itemReused, &model_, show);
    QObject::connect(&rows, &QQmlInstanceModel::itemPooled, &model_, [this](int, QObject *item) { Forget(item); });
    QObject::connect(&rows, &QQmlInstanceModel::destroyingItem, &model_, [this](QObject *item) { Forget(item); });
}

// Columns, rows and flows would get their new size only before the next frame, when the view has already placed the row
// that they are in.
static void LayOut(QQuickItem &item) {
    for (QQuickItem *child : item.childItems()) LayOut(*child);
    if (qobject_cast<QQuickBasePositioner *>(&item)) item.ensurePolished();
}

void FilledRows::Show(QObject *item, int index) {
    auto *row = qobject_cast<QQuickItem *>(item);
    if (!row) return;
    shown_[item] = index;
    Prepare(*row);
    // A removed row may still exist for a moment. An exception affects only this row, as it must not reach Qt, the
    // caller.
    if (fill_ && index >= 0 && index < model_.count) CrashLog::Guarded([&] { fill_(*row, index); });
    LayOut(*row);
}
