// What lists, grids and repeaters share: C++ says how many rows there are and fills each one when it appears.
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

    // Called again, the list stays where it was scrolled to. Rows that scroll into view later are filled by the
    // same call: what it refers to must live as long as the list. So many of the new rows stand above the old ones (or,
    // below zero, so many old ones have gone from there), and those in sight keep their places.
    void Fill(int count, FillRow fill, int above = 0);
    template<class Row, class Call> void Fill(std::size_t count, Call fill, int above = 0) {
        const auto fillRow = [fill](QQuickItem &item, int index) {
            if (Row *row = dynamic_cast<Row *>(&item)) fill(*row, index);
        };
        Fill(static_cast<int>(count), fillRow, above);
    }
    // Fills the rows in sight anew, after their data changed.
    void Refresh();
    int RowCount() const { return _model.count; }

  protected:
    struct Model : QAbstractListModel {
        int count = 0;
        int rowCount(const QModelIndex &parent) const override { return parent.isValid() ? 0 : count; }
        QVariant data(const QModelIndex &, int) const override { return {}; }
        void Resize(int size, int above);
    };

    QVariant Rows() { return QVariant::fromValue<QObject *>(&_model); }
    // The view's own model hands the rows over.
    void Follow(QQmlInstanceModel &rows);
    // A row that lies ready for a view to show.
    virtual void Prepare(QQuickItem &) {}
    // Lets the rows change, and keeps what the player sees in its place.
    virtual void Change(int /*above*/, const std::function<void()> &change) { change(); }
    void Show(QObject *item, int index);
    void ShowAgain(const QList<QObject *> &rows);
    void Forget(QObject *item) { _shown.remove(item); }
    ~FilledRows() = default;

  private:
    Model _model;
    FillRow _fill;
    QHash<QObject *, int> _shown;
};
