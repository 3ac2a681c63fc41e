#include "ui/controls/FilledRows.h"
#include "core/device/PerformanceManager.h"
#include "platform/CrashLog.h"
#include "platform/Tween.h"
#include "ui/controls/Button.h"
#include "ui/framework/TouchFilter.h"
#include <QQuickItem>
#include <private/qqmlobjectmodel_p.h>
#include <private/qquickpositioners_p.h>
#include <unordered_map>

// Tells Qt which rows have gone, come and moved, so that each of the others keeps its controls.
void FilledRows::Model::Arrange(const Keys &wanted) {
    if (keys == wanted) return;
    const auto remove = [this](int index) {
        beginRemoveRows({}, index, index);
        keys.erase(keys.begin() + index);
        endRemoveRows();
    };
    const auto move = [this](int from, int to) {
        beginMoveRows({}, from, from, {}, from < to ? to + 1 : to);
        const auto row = keys.begin() + from, place = keys.begin() + to;
        from < to ? std::rotate(row, row + 1, place + 1) : std::rotate(place, row, row + 1);
        endMoveRows();
    };
    std::unordered_map<std::size_t, int> places;
    for (const std::size_t key : wanted) places.emplace(key, static_cast<int>(places.size()));
    for (int i = rowCount(); i-- > 0;)
        if (!places.contains(keys[static_cast<std::size_t>(i)])) remove(i);
    const int count = static_cast<int>(wanted.size());
    for (int i = 0; i < count; ++i) {
        const std::size_t key = wanted[static_cast<std::size_t>(i)];
        int from = static_cast<int>(std::find(keys.begin() + i, keys.end(), key) - keys.begin());
        if (from == rowCount()) {
            beginInsertRows({}, i, i);
            keys.insert(keys.begin() + i, key);
            endInsertRows();
            continue;
        }
        // If the row that is still here belongs farther away than the one that belongs here, only that one has moved.
        for (int to; from > i && (to = places[keys[static_cast<std::size_t>(i)]]) > from; --from)
            move(i, std::min(to, rowCount() - 1));
        if (from > i) move(from, i);
    }
    while (rowCount() > count) remove(count); // they had the same keys as others
}

// When a row has moved by itself, the next tap there may be meant for the row that was there before. So its buttons
// that spend something take no tap for a moment, unless a finger already holds them. Free ones, such as "help", do the
// same in every row.
static void OnMoved(QQuickItem &item) {
    if (auto *button = qobject_cast<Button *>(&item); button && !button->pressed() && !button->spends().isEmpty())
        button->OnMoved();
    for (QQuickItem *child : item.childItems()) OnMoved(*child);
}

static QPointF PlaceOf(const QQuickItem &row) {
    // Columns, rows and flows would only move their items before the next frame.
    if (auto *around = qobject_cast<QQuickBasePositioner *>(row.parentItem())) around->ensurePolished();
    return row.mapToScene({});
}

void FilledRows::Fill(const Keys &keys, FillRow fill) {
    fill_ = nullptr; // until the rows are arranged, their indices are out of date
    QHash<QObject *, QPointF> places;
    for (QObject *row : shown_.keys()) places[row] = PlaceOf(*qobject_cast<QQuickItem *>(row));
    Change([&] {
        model_.Arrange(keys);
        fill_ = std::move(fill);
        ShowAgain(shown_.keys());
    });
    for (auto row = places.begin(); row != places.end(); ++row) {
        if (!shown_.contains(row.key())) continue; // it may be gone by now
        if (auto &item = *qobject_cast<QQuickItem *>(row.key()); PlaceOf(item) != *row) OnMoved(item);
    }
}

void FilledRows::Refresh() {
    Change([this] { ShowAgain(shown_.keys()); }); // the rows may grow
}

static Routine<> IFlyIn(std::map<int, QPointer<QQuickItem>> rows) {
    constexpr double opening = 0.15, flight = 0.34, longestPause = 0.14, together = 1.3; // seconds
    const auto end = qScopeGuard([&rows] { // also when the list is filled anew on the way
        for (const auto &[index, row] : rows)
            if (row) row->setScale(1);
    });
    QEasingCurve jump(QEasingCurve::OutBack);
    jump.setOvershoot(std::min(3., 300 / rows.begin()->second->width())); // wide rows stay within their window
    const auto count = static_cast<double>(rows.size());
    const double pause = std::min(longestPause, together / count), seconds = opening + flight + pause * (count - 1);
    co_await Tween(seconds, QEasingCurve::Linear, [&](double t) {
        double start = opening;
        for (const auto &[index, row] : rows) {
            const double progress = std::clamp((t * seconds - start) / flight, 0., 1.);
            if (row) row->setScale(std::max(0.01, jump.valueForProgress(progress)));
            start += pause;
        }
    });
}

void FilledRows::FlyIn() {
    flight_.StopAll();
    if (!PerformanceManager::CanUseParticles() || shown_.isEmpty()) return;
    std::map<int, QPointer<QQuickItem>> rows;
    for (auto shown = shown_.begin(); shown != shown_.end(); ++shown)
        rows[shown->row()] = qobject_cast<QQuickItem *>(shown.key());
    flight_.Start(IFlyIn(std::move(rows)));
}

// Filling one row can remove others, so each is looked up again.
void FilledRows::ShowAgain(const QList<QObject *> &rows) {
    for (QObject *row : rows)
        if (const auto shown = shown_.constFind(row); shown != shown_.constEnd()) Show(row, shown->row());
}

// The touches of a row that has gone must not reach the one that takes over its controls.
void FilledRows::Forget(QObject *item) {
    shown_.remove(item);
    if (auto *row = qobject_cast<QQuickItem *>(item)) TouchFilter::CancelTouches(*row);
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
    shown_[item] = model_.index(index);
    Prepare(*row);
    // A removed row may still exist for a moment. An exception affects only this row, as it must not reach Qt, the
    // caller.
    if (fill_ && index >= 0 && index < RowCount()) CrashLog::Guarded([&] { fill_(*row, index); });
    LayOut(*row);
}
