// Base of lists, grids and repeaters: C++ sets the number of rows and fills each one when it appears.
//
//     _members->Fill<UIRowMember>(members.size(), [this](UIRowMember &row, int i) { row.Set(members[i]); });
#pragma once
#include <QAbstractListModel>
#include <QHash>
#include <functional>

class QQmlInstanceModel;
class QQuickItem;

class FilledRows {
  public:
    using FillRow = std::function<void(QQuickItem &row, int index)>;

    // `fill` is also called later, for rows that scroll into view: what it refers to must live as long as the list.
    // Filling again keeps the scroll position. `above` tells how many rows were added above the old ones (negative:
    // removed from there), so that the visible ones keep their places.
    void Fill(int count, FillRow fill, int above = 0);
    template<class Row, class Call> void Fill(std::size_t count, Call fill, int above = 0) {
        const auto fillRow = [fill](QQuickItem &item, int index) {
            if (Row *row = dynamic_cast<Row *>(&item)) fill(*row, index);
        };
        Fill(static_cast<int>(count), fillRow, above);
    }
    // Refills the visible rows after their data has changed.
    void Refresh();
    int RowCount() const { return model_.count; }

  protected:
    struct Model : QAbstractListModel {
        int count = 0;
        int rowCount(const QModelIndex &parent) const override { return parent.isValid() ? 0 : count; }
        QVariant data(const QModelIndex &, int) const override { return {}; }
        void Resize(int size, int above);
    };

    QVariant Rows() { return QVariant::fromValue<QObject *>(&model_); }
    // Fills the rows that the view's own model creates or reuses.
    void Follow(QQmlInstanceModel &rows);
    // Adjusts a row before it is filled, for instance its width.
    virtual void Prepare(QQuickItem &) {}
    // Runs the change; views override it to keep visible rows in their places.
    virtual void Change(int /*above*/, const std::function<void()> &change) { change(); }
    void Show(QObject *item, int index);
    void ShowAgain(const QList<QObject *> &rows);
    void Forget(QObject *item) { shown_.remove(item); }
    ~FilledRows() = default;

  private:
    Model model_;
    FillRow fill_;
    QHash<QObject *, int> shown_;
};
