// Base of lists, grids and repeaters: C++ sets the number of rows and fills each one when it appears.
//
//     _members->Fill<UIRowMember>(members.size(), [this](UIRowMember &row, int i) { row.Set(members[i]); });
#pragma once
#include "platform/Routine.h"
#include <QAbstractListModel>
#include <QHash>
#include <functional>
#include <numeric>

class QQmlInstanceModel;
class QQuickItem;

class FilledRows {
  public:
    using FillRow = std::function<void(QQuickItem &row, int index)>;

    // Identifies each row, from the first to the last. A mere number of rows identifies them by their places.
    struct Keys : std::vector<std::size_t> {
        Keys(std::size_t count) : vector(count) { std::iota(begin(), end(), 0); }
    };

    // `fill` is also called later, for rows that scroll into view: what it refers to must live as long as the list.
    // Filling again keeps the scroll position. If rows come, go or move while the player looks, pass their keys: each
    // row then keeps its controls and a finger on them, and what the player reads stays in its place.
    //
    //     _gifts->Fill<UIRowGift>(KeysOf(gifts, &Gift::Id), [this](UIRowGift &row, int i) { row.Set(gifts[i]); });
    void Fill(const Keys &keys, FillRow fill);
    template<class Row, class Call> void Fill(const Keys &keys, Call fill) {
        const auto fillRow = [fill](QQuickItem &item, int index) {
            if (Row *row = dynamic_cast<Row *>(&item)) fill(*row, index);
        };
        Fill(keys, FillRow(fillRow));
    }
    // Refills the visible rows after their data has changed.
    void Refresh();
    int RowCount() const { return model_.rowCount(); }
    // Lets the visible rows appear one after the other, each with a small jump: for what the player has just won. Each
    // can be tapped as soon as it appears. Weak devices show them at once.
    void FlyIn();

  protected:
    struct Model : QAbstractListModel {
        Keys keys{0};
        int rowCount(const QModelIndex &parent = {}) const override {
            return parent.isValid() ? 0 : static_cast<int>(keys.size());
        }
        QVariant data(const QModelIndex &, int) const override { return {}; }
        void Arrange(const Keys &wanted);
    };

    QVariant Rows() { return QVariant::fromValue<QObject *>(&model_); }
    // Fills the rows that the view's own model creates or reuses.
    void Follow(QQmlInstanceModel &rows);
    // Adjusts a row before it is filled, for instance its width.
    virtual void Prepare(QQuickItem &) {}
    // Runs the change; views override it to keep visible rows in their places.
    virtual void Change(const std::function<void()> &change) { change(); }
    void Show(QObject *item, int index);
    void ShowAgain(const QList<QObject *> &rows);
    void Forget(QObject *item);
    ~FilledRows() = default;

    Model model_;
    QHash<QObject *, QPersistentModelIndex> shown_; // the existing rows

  private:
    FillRow fill_;
    routine::Owner flight_;
};

// The keys of rows whose data has an id, or several: KeysOf(jobs, [](const Job &job) { return std::pair(...); }).
template<class Rows, class Id> FilledRows::Keys KeysOf(const Rows &rows, Id id) {
    FilledRows::Keys keys(0);
    for (const auto &row : rows) keys.push_back(qHash(std::invoke(id, row)));
    return keys;
}
