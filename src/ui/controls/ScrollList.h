// Lists and grids for any number of rows: only visible rows exist, and those that scroll out of view are reused. The
// delegate is one row as a QML component; FilledRows.h describes how C++ fills it.
#pragma once
#include "platform/FrameLoop.h"
#include "platform/Routine.h"
#include "ui/controls/FilledRows.h"
#include <QtQml/qqmlregistration.h>
#include <private/qquickgridview_p.h>
#include <private/qquicklistview_p.h>
#include <private/qquickrepeater_p.h>

// Scrolls until the item is in the middle, or as near to it as the ends of the view allow.
void CenterOnItem(QQuickFlickable &view, const QQuickItem &item, double seconds = 0.5);

// Scrolls the views around the item just as far as needed to show it.
void KeepInView(const QQuickItem &item);

// Scrolls to where the view opens: the first row, or the last one if the list follows its end.
void ReturnToStart(QQuickFlickable &view);

// For wheelEvent() of a view: scrolls by the same way for each notch. Returns false for what it leaves to Qt.
bool ScrollByWheel(QQuickFlickable &view, QWheelEvent &event);

// When the player pulls the view past this end, or turns the wheel there, runs `load` and shows an indicator there
// until it is finished. Does nothing while it is still running or while `hasMore` returns false.
enum class ScrollEnd { Top, Bottom };
void LoadOnPull(QQuickFlickable &view, ScrollEnd end, std::function<bool()> hasMore, std::function<Routine<>()> load);

// Clips the content at the ends where it scrolls out, but not at the sides, where the scroll mark and the badges of
// rows stick out.
inline QRectF ClipAtEnds(const QQuickFlickable &view, bool isUpright = true) {
    constexpr qreal beside = 9;
    return view.boundingRect().adjusted(isUpright ? -beside : 0, isUpright ? 0 : -beside, isUpright ? beside : 0,
                                        isUpright ? 0 : beside);
}

class ScrollArea : public QQuickFlickable {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollAreaControl)

  public:
    using QQuickFlickable::QQuickFlickable;
    QRectF clipRect() const override { return ClipAtEnds(*this); }

  protected:
    void wheelEvent(QWheelEvent *event) override {
        if (!ScrollByWheel(*this, *event)) QQuickFlickable::wheelEvent(event);
    }
};

class ScrollList : public QQuickListView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollListControl)
    // Opens at the last row and stays at the end when rows are added, unless the player has scrolled away from it.
    Q_PROPERTY(bool followsEnd MEMBER followsEnd NOTIFY followsEndChanged)

  public:
    explicit ScrollList(QQuickItem *parent = nullptr);
    QRectF clipRect() const override { return ClipAtEnds(*this, orientation() == Vertical); }
    bool followsEnd = false;

    // Like ::CenterOnItem(), for a row that may not exist yet.
    void CenterOnItem(int index, double seconds = 0.5);

  signals:
    void followsEndChanged();

  protected:
    void componentComplete() override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void viewportMoved(Qt::Orientations directions) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void wheelEvent(QWheelEvent *event) override {
        if (!ScrollByWheel(*this, *event)) QQuickListView::wheelEvent(event);
    }
    void Prepare(QQuickItem &row) override;
    void Change(const std::function<void()> &change) override;

  private:
    void KeepFewRows();

    bool isMoving_ = false, isPulled_ = false;
    int layouts_ = 0; // in this frame
    FrameLoop::Pending next_;
};

class ScrollGrid : public QQuickGridView, public FilledRows {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollGridControl)
    QML_ATTACHED(QQuickItemViewAttached) // Qt doesn't export the grid's own type
    // Space between the tiles, which otherwise fill their cells.
    Q_PROPERTY(qreal gap MEMBER gap_ NOTIFY gapChanged)

  public:
    explicit ScrollGrid(QQuickItem *parent = nullptr);
    QRectF clipRect() const override { return ClipAtEnds(*this); }
    static QQuickItemViewAttached *qmlAttachedProperties(QObject *tile) { return new QQuickItemViewAttached(tile); }
    void KeepVisible(int index); // also when details of the tile take room from the grid; -1 for none

  signals:
    void gapChanged();

  protected:
    void componentComplete() override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void wheelEvent(QWheelEvent *event) override {
        if (!ScrollByWheel(*this, *event)) QQuickGridView::wheelEvent(event);
    }
    void Prepare(QQuickItem &tile) override { tile.setSize({cellWidth() - gap_, cellHeight() - gap_}); }

  private:
    qreal gap_ = 8;
    int kept_ = -1;
};

// For a few rows that all exist at once. Put it into a Column, Flow or Grid, which positions them.
class RowRepeater : public QQuickRepeater, public FilledRows {
    Q_OBJECT
    QML_ELEMENT

  public:
    using QQuickRepeater::QQuickRepeater;

  protected:
    void componentComplete() override;
    void Change(const std::function<void()> &change) override;
};
