// Lists and grids for any number of rows: only those in sight exist, and one that scrolls out comes back as the next.
// The delegate is one row as a QML component; FilledRows.h tells how C++ fills it.
#pragma once
#include "ui/controls/FilledRows.h"
#include <QtQml/qqmlregistration.h>
#include <private/qquickgridview_p.h>
#include <private/qquicklistview_p.h>
#include <private/qquickrepeater_p.h>

// Scrolls until the item is in the middle, or as near to it as the ends of the view allow.
void CenterOnItem(QQuickFlickable &view, const QQuickItem &item, double seconds = 0.5);

class ScrollList : public QQuickListView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollListControl)

  public:
    explicit ScrollList(QQuickItem *parent = nullptr);

    // The same for a row that may not exist yet.
    void CenterOnItem(int index, double seconds = 0.5);

  protected:
    void componentComplete() override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void Prepare(QQuickItem &row) override;
};

class ScrollGrid : public QQuickGridView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollGridControl)
    QML_ATTACHED(QQuickItemViewAttached) // the grid's own is not to be had from outside of Qt
    // Between the tiles, which fill their cells but for this.
    Q_PROPERTY(qreal gap MEMBER _gap NOTIFY gapChanged)

  public:
    explicit ScrollGrid(QQuickItem *parent = nullptr);
    static QQuickItemViewAttached *qmlAttachedProperties(QObject *tile) { return new QQuickItemViewAttached(tile); }

  signals:
    void gapChanged();

  protected:
    void componentComplete() override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void Prepare(QQuickItem &tile) override { tile.setSize({cellWidth() - _gap, cellHeight() - _gap}); }

  private:
    qreal _gap = 8;
};

// For a handful of rows that all exist: it stands in a Column, Flow or Grid, which places them.
class RowRepeater : public QQuickRepeater, public FilledRows {
    Q_OBJECT
    QML_ELEMENT

  public:
    using QQuickRepeater::QQuickRepeater;

  protected:
    void componentComplete() override;
};
