// Lists and grids for any number of rows: only those in sight exist, and one that scrolls out comes back as the next.
// The delegate is one row as a QML component; FilledRows.h tells how C++ fills it.
#pragma once
#include "platform/Routine.h"
#include "ui/controls/FilledRows.h"
#include <QtQml/qqmlregistration.h>
#include <private/qquickgridview_p.h>
#include <private/qquicklistview_p.h>
#include <private/qquickrepeater_p.h>

// Scrolls until the item is in the middle, or as near to it as the ends of the view allow.
void CenterOnItem(QQuickFlickable &view, const QQuickItem &item, double seconds = 0.5);

// Back to where a view opens: its first row, or the last of a list that follows its end.
void ReturnToStart(QQuickFlickable &view);

// Pulling the view past one of its ends runs the routine, once at a time, with an indicator there until it is over. It
// is asked first whether there can be more.
enum class ScrollEnd { Top, Bottom };
void LoadOnPull(QQuickFlickable &view, ScrollEnd end, std::function<bool()> hasMore, std::function<Routine<>()> load);

// Content is cut where it scrolls out, not beside: there a mark tells where the view stands, and a row's badge reaches
// over its corner.
inline QRectF CutAtEnds(const QQuickFlickable &view, bool isUpright = true) {
    constexpr qreal beside = 9;
    return view.boundingRect().adjusted(isUpright ? -beside : 0, isUpright ? 0 : -beside, isUpright ? beside : 0,
                                        isUpright ? 0 : beside);
}

class ScrollArea : public QQuickFlickable {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollAreaControl)

  public:
    using QQuickFlickable::QQuickFlickable;
    QRectF clipRect() const override { return CutAtEnds(*this); }
};

class ScrollList : public QQuickListView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollListControl)
    // Opens at its last row, and stays there when others come below, unless the player has scrolled away from it.
    Q_PROPERTY(bool followsEnd MEMBER followsEnd NOTIFY followsEndChanged)

  public:
    explicit ScrollList(QQuickItem *parent = nullptr);
    QRectF clipRect() const override { return CutAtEnds(*this, orientation() == Vertical); }
    bool followsEnd = false;

    // The same for a row that may not exist yet.
    void CenterOnItem(int index, double seconds = 0.5);

  signals:
    void followsEndChanged();

  protected:
    void componentComplete() override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void viewportMoved(Qt::Orientations directions) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void Prepare(QQuickItem &row) override;
    void Change(int above, const std::function<void()> &change) override;

  private:
    bool _isMoving = false, _isPulled = false;
};

class ScrollGrid : public QQuickGridView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollGridControl)
    QML_ATTACHED(QQuickItemViewAttached) // the grid's own is not to be had from outside of Qt
    // Between the tiles, which fill their cells but for this.
    Q_PROPERTY(qreal gap MEMBER _gap NOTIFY gapChanged)

  public:
    explicit ScrollGrid(QQuickItem *parent = nullptr);
    QRectF clipRect() const override { return CutAtEnds(*this); }
    static QQuickItemViewAttached *qmlAttachedProperties(QObject *tile) { return new QQuickItemViewAttached(tile); }
    void KeepInSight(int index); // also when what is told of the tile takes room from the grid; -1 for none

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
    int _kept = -1;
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
