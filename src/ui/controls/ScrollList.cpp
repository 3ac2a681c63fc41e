#include "ui/controls/ScrollList.h"
#include "platform/QtInternals.h"
#include "ui/controls/Image.h"
#include <QGuiApplication>
#include <QStyleHints>
#include <QVariantAnimation>
#include <private/qquickpositioners_p.h>

namespace {

void Recycle(QQuickItemView &view) {
    view.setReuseItems(true);
    view.setCacheBuffer(0);
    view.setClip(true);
    view.setPressDelay(50); // so that a scroll that begins on a button doesn't press it
}

QVariantAnimation *ScrollOf(const QQuickFlickable &view) {
    return view.findChild<QVariantAnimation *>("scroll", Qt::FindDirectChildrenOnly);
}

void ScrollTo(QQuickFlickable &view, QPointF to, double seconds, const std::function<void()> &arrive = {},
              QEasingCurve::Type easing = QEasingCurve::InOutQuad) {
    QVariantAnimation *scroll = ScrollOf(view);
    if (!scroll) {
        scroll = new QVariantAnimation(&view);
        scroll->setObjectName("scroll");
        QObject::connect(scroll, &QVariantAnimation::valueChanged, &view, [&view](const QVariant &value) {
            view.setContentX(value.toPointF().x());
            view.setContentY(value.toPointF().y());
        });
        // Stops when the player drags the view.
        QObject::connect(&view, &QQuickFlickable::movementStarted, scroll, &QVariantAnimation::stop);
    }
    scroll->stop();
    QObject::disconnect(scroll, &QVariantAnimation::finished, nullptr, nullptr);
    if (arrive) QObject::connect(scroll, &QVariantAnimation::finished, &view, arrive);
    scroll->setEasingCurve(easing);
    scroll->setDuration(static_cast<int>(seconds * 1000));
    scroll->setStartValue(QPointF(view.contentX(), view.contentY()));
    scroll->setEndValue(to);
    scroll->start();
}

// The view only estimates the heights of rows that don't exist yet. Each call creates some, and so comes nearer.
void GoTo(QQuickItemView &view, int index, QQuickItemView::PositionMode mode) {
    for (int step = 0; step < 4; ++step) view.positionViewAtIndex(index, mode);
}

void ScrollToRow(QQuickItemView &view, int index, QQuickItemView::PositionMode mode, double seconds) {
    const auto show = [&view, index, mode] {
        GoTo(view, index, mode);
        const QQuickItem *row = view.itemAtIndex(index);
        if (!row) return;
        view.setContentX(std::min(view.contentX(), row->x())); // a row longer than the view shows its beginning
        view.setContentY(std::min(view.contentY(), row->y()));
    };
    const QPointF from(view.contentX(), view.contentY());
    show(); // only the view knows where a row will be that doesn't exist yet
    const QPointF to(view.contentX(), view.contentY());
    view.setContentX(from.x());
    view.setContentY(from.y());
    ScrollTo(view, to, seconds, show); // again, as the rows on the way were not as high as estimated
}

// The nearest place to `y` to which the view can be scrolled.
double WithinEnds(const QQuickFlickable &view, double y) {
    const double end = view.originY() + view.contentHeight() + view.bottomMargin() - view.height();
    return std::max(view.originY() - view.topMargin(), std::min(y, end));
}

} // namespace

// In Qt, the way depends on how fast the wheel turns: after a quick turn, lists ran on for pages, and touchpads that
// imitate a wheel hardly moved them. Touchpads that report pixels are left to Qt.
bool ScrollByWheel(QQuickFlickable &view, QWheelEvent &event) {
    const bool isTouchpad = !event.pixelDelta().isNull() && event.phase() != Qt::NoScrollPhase;
    const bool isUpright = view.contentHeight() > 0; // lists that scroll sideways have no height of their own
    if (isTouchpad || !isUpright || !view.isInteractive() || event.angleDelta().y() == 0) return false;
    constexpr int notch = 120; // finer steps follow one another so fast that they need no animation
    constexpr double line = 24;
    const QVariantAnimation *scroll = ScrollOf(view);
    const bool isRunning = scroll && scroll->state() == QVariantAnimation::Running;
    const double from = isRunning ? scroll->endValue().toPointF().y() : view.contentY();
    const int turned = event.angleDelta().y();
    const double way = turned * line / notch * QGuiApplication::styleHints()->wheelScrollLines();
    const double to = WithinEnds(view, from - way);
    event.setAccepted(to != from); // at its end, a view around it may scroll
    if (to == from) return true;
    view.cancelFlick();
    ScrollTo(
        view, {view.contentX(), to}, std::abs(turned) < notch ? 0 : 0.15, [&view] { view.returnToBounds(); },
        QEasingCurve::OutCubic);
    emit view.flickStarted(); // shows the scroll mark
    return true;
}

void CenterOnItem(QQuickFlickable &view, const QQuickItem &item, double seconds) {
    const QPointF middle = view.contentItem()->mapFromItem(&item, item.boundingRect().center());
    const auto place = [](qreal wished, qreal origin, qreal content, qreal size) {
        return std::clamp(wished - size / 2, origin, origin + std::max(0.0, content - size));
    };
    ScrollTo(view,
             {place(middle.x(), view.originX(), view.contentWidth(), view.width()),
              place(middle.y(), view.originY(), view.contentHeight(), view.height())},
             seconds);
}

void KeepInView(const QQuickItem &item) {
    for (QQuickItem *around = item.parentItem(); around; around = around->parentItem()) {
        auto *view = qobject_cast<QQuickFlickable *>(around);
        if (!view) continue;
        const QRectF place = item.mapRectToItem(view->contentItem(), item.boundingRect());
        view->setContentY(std::max(std::min(view->contentY(), place.top()), place.bottom() - view->height()));
    }
}

static void ShowEnd(ScrollList &list) { GoTo(list, list.count() - 1, QQuickItemView::End); }

static bool IsAtEnd(const ScrollList &list, qreal height) {
    return list.followsEnd && list.contentY() + height >= list.originY() + list.contentHeight() - 1;
}

void ReturnToStart(QQuickFlickable &view) {
    if (QVariantAnimation *scroll = ScrollOf(view)) scroll->stop(); // it led to a row that may be gone
    if (auto *list = qobject_cast<ScrollList *>(&view); list && list->followsEnd) return ShowEnd(*list);
    // Creates the first rows. Until they exist, the origin is only an estimate, and if all visible rows have just been
    // removed, no others would take their place.
    if (auto *rows = qobject_cast<QQuickItemView *>(&view)) rows->positionViewAtBeginning();
    view.setContentX(view.originX());
    view.setContentY(view.originY());
}

namespace {

// A spinner at the end of the view, visible while the player pulls and while more is loaded.
class PullIndicator : public Image {
  public:
    PullIndicator(QQuickFlickable &view, ScrollEnd end, std::function<bool()> hasMore, std::function<Routine<>()> load)
        : Image(&view)
        , view_(view)
        , end_(end)
        , hasMore_(std::move(hasMore))
        , load_(std::move(load)) {
        setSprite("spinner");
        setZ(2);
        setVisible(false);
        connect(&view, &QQuickFlickable::contentYChanged, this, &PullIndicator::Follow);
        connect(&view, &QQuickFlickable::draggingVerticallyChanged, this, &PullIndicator::Release);
        view.installEventFilter(this);
    }

  protected:
    // A wheel can't pull: it loads more once it turns on at the end.
    bool eventFilter(QObject *, QEvent *event) override {
        constexpr double pause = 1; // seconds: the wheel may turn on and on
        if (event->type() != QEvent::Wheel || isLoading_ || FrameLoop::Now() < loadedAt_ + pause) return false;
        const int turned = static_cast<QWheelEvent *>(event)->angleDelta().y();
        const bool isThere =
            end_ == ScrollEnd::Top ? turned > 0 && view_.isAtYBeginning() : turned < 0 && view_.isAtYEnd();
        if (!isThere || !hasMore_()) return false;
        Place();
        setVisible(true);
        routine_.Start(ILoad());
        return false;
    }

  private:
    static constexpr qreal far = 48; // distance to pull, and the room for the indicator while it loads

    void Follow() {
        if (isLoading_ || !view_.isDraggingVertically()) return;
        const qreal pulled = end_ == ScrollEnd::Top ? -view_.verticalOvershoot() : view_.verticalOvershoot();
        isPulled_ = pulled >= far && hasMore_();
        setVisible(pulled > 8 && hasMore_());
        setRotation(pulled * 4);
        setOpacity(std::min(1.0, pulled / far));
        Place();
    }

    void Release() {
        if (isLoading_ || view_.isDraggingVertically()) return;
        setVisible(isPulled_);
        if (std::exchange(isPulled_, false)) routine_.Start(ILoad());
    }

    Routine<> ILoad() {
        isLoading_ = true;
        setOpacity(1);
        setSpinning(true);
        MakeRoom(far);
        try {
            co_await load_();
        } catch (const std::exception &error) {
            qWarning("Loading more failed: %s", error.what());
        }
        if (QVariantAnimation *scroll = ScrollOf(view_)) scroll->stop(); // a wheel's, to where the rows were before
        MakeRoom(0);
        if (!view_.isDragging()) view_.returnToBounds(); // Qt only does so after a touch
        setSpinning(false);
        setVisible(false);
        isLoading_ = false;
        loadedAt_ = FrameLoop::Now();
    }

    void MakeRoom(qreal height) {
        if (end_ == ScrollEnd::Top)
            view_.setTopMargin(height);
        else
            view_.setBottomMargin(height);
    }

    void Place() {
        setPosition({(view_.width() - width()) / 2, end_ == ScrollEnd::Top ? 8 : view_.height() - height() - 8});
    }

    QQuickFlickable &view_;
    const ScrollEnd end_;
    const std::function<bool()> hasMore_;
    const std::function<Routine<>()> load_;
    bool isPulled_ = false, isLoading_ = false;
    double loadedAt_ = -1;
    routine::Owner routine_;
};

} // namespace

void LoadOnPull(QQuickFlickable &view, ScrollEnd end, std::function<bool()> hasMore, std::function<Routine<>()> load) {
    new PullIndicator(view, end, std::move(hasMore), std::move(load));
}

ScrollList::ScrollList(QQuickItem *parent) : QQuickListView(parent) { Recycle(*this); }

void ScrollList::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        Follow(QtInternals::RowsOf(*this));
    }
    QQuickListView::componentComplete();
}

// Creates no rows while hidden, for instance on a tab that isn't open.
//
// If rows change their height at every layout, Qt would go on forever within a frame. After some layouts, the next one
// therefore waits for the next frame.
//
// Rows can also grow after they were filled, for instance once the font of an emoji is loaded. A list that follows its
// end then returns to it.
void ScrollList::updatePolish() {
    constexpr int enough = 100;
    if (!isVisible()) return;
    if (!next_.IsWaiting()) {
        layouts_ = 0;
        next_ = FrameLoop::After(0, [this] {
            if (layouts_ > enough) polish();
        });
    }
    if (++layouts_ > enough) return;
    const QVariantAnimation *scroll = ScrollOf(*this);
    const bool isResting = !isMoving() && !(scroll && scroll->state() == QVariantAnimation::Running);
    const bool staysAtEnd = isResting && IsAtEnd(*this, height());
    QQuickListView::updatePolish();
    KeepFewRows();
    if (staysAtEnd && !IsAtEnd(*this, height())) ShowEnd(*this);
}

// Keeps all rows of a short list while it is pulled: an estimate of their heights would move it back, and change a
// window that is as high as its rows. A list is only known to be short while all of its rows exist: otherwise, its
// height is an estimate, too, and changes with the rows that are kept.
void ScrollList::KeepFewRows() {
    const bool isShort = itemAtIndex(0) && itemAtIndex(count() - 1) && contentHeight() <= height();
    const int margin = isShort ? qCeil(height()) : 0;
    setDisplayMarginBeginning(margin);
    setDisplayMarginEnd(margin);
}

void ScrollList::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) polish();
    QQuickListView::itemChange(change, data);
}

// If new rows are less high than the others, Qt moves the view back to its end during this call and misses the row
// that comes into view. Therefore it is called again.
void ScrollList::viewportMoved(Qt::Orientations directions) {
    const bool isDragged = QtInternals::SetDragged(*this, false), isPulled = std::exchange(isMoving_, true);
    isPulled_ |= isPulled;
    QQuickListView::viewportMoved(directions);
    if (!isPulled) {
        if (std::exchange(isPulled_, false)) QQuickListView::viewportMoved(directions);
        isMoving_ = isPulled_ = false;
    }
    QtInternals::SetDragged(*this, isDragged);
}

void ScrollList::geometryChange(const QRectF &now, const QRectF &before) {
    const bool isAtEnd = isComponentComplete() && IsAtEnd(*this, before.height());
    QQuickListView::geometryChange(now, before);
    if (now.size() == before.size()) return;
    for (QQuickItem *row : contentItem()->childItems()) Prepare(*row);
    if (isAtEnd) ShowEnd(*this); // for instance when the input field below has grown
}

namespace {

// Whether a finger holds the row, for instance by one of its buttons.
bool IsHeld(QQuickItem &row) {
    const QQuickItem *held = QtInternals::HeldItem(row);
    return held && (held == &row || row.isAncestorOf(held));
}

struct Row {
    qreal distance, top; // from the top of the view; negative distance: held
    QPersistentModelIndex index;
};

// The rows in view. While others come, go or move, the first that remains stays in its place: the one that the player
// holds, or else the uppermost.
std::vector<Row> RowsInView(const QQuickFlickable &view, const QHash<QObject *, QPersistentModelIndex> &shown) {
    std::vector<Row> rows;
    for (auto row = shown.begin(); row != shown.end(); ++row) {
        auto &item = *qobject_cast<QQuickItem *>(row.key());
        const qreal top = item.mapToItem(&view, QPointF()).y();
        if (top + item.height() > 0 && top < view.height())
            rows.push_back({IsHeld(item) ? -1 : std::abs(top), top, *row});
    }
    std::ranges::sort(rows, {}, &Row::distance);
    return rows;
}

// Scrolls until the row is at this distance from the top of the view.
void PutBack(QQuickFlickable &view, QQuickItem *row, qreal top) {
    qreal y = view.contentY() + (row ? row->mapToItem(&view, QPointF()).y() - top : 0);
    // While a finger is on the view, rows may leave a gap at its end, which closes when the finger goes up. If the held
    // row has moved far away, the list has made another item for it, which no finger holds.
    const bool isTouched = view.isInteractive() && (view.isMoving() || (row && IsHeld(*row)));
    if (!isTouched) y = WithinEnds(view, y);
    if (std::abs(y - view.contentY()) > 0.5) view.setContentY(y); // only then, as it ends a flick
}

} // namespace

// The row that the player holds or reads stays in its place. At the start of a list, new rows push the others down.
void ScrollList::Change(const std::function<void()> &change) {
    if (!isComponentComplete() || orientation() != Vertical || shown_.isEmpty()) return change();
    const std::vector<Row> rows = RowsInView(*this, shown_);
    const int first = rows.empty() ? 0 : rows.front().index.row();
    const bool isHeld = !rows.empty() && rows.front().distance < 0, isAtEnd = IsAtEnd(*this, height());
    const bool isAtStart = !followsEnd && !isHeld && !isMoving() && isAtYBeginning();
    if (isHeld) setCacheBuffer(qCeil(height())); // others may push the row out of view for a moment
    const auto end = qScopeGuard([this] { setCacheBuffer(0); });
    change();
    forceLayout();
    if (isAtEnd) return ShowEnd(*this);
    if (isAtStart) return isAtYBeginning() ? void() : positionViewAtBeginning();
    const auto stays = std::ranges::find_if(rows, &QPersistentModelIndex::isValid, &Row::index);
    if (rows.empty() || count() == 0) return;
    const Row &kept = stays == rows.end() ? rows.front() : *stays; // if all have gone, the one that took its place
    const int index = kept.index.isValid() ? kept.index.row() : std::min(first, count() - 1);
    if (!itemAtIndex(index)) GoTo(*this, index, Beginning);
    PutBack(*this, itemAtIndex(index), kept.top);
}

void ScrollList::Prepare(QQuickItem &row) {
    if (orientation() == Vertical) return row.setWidth(width());
    row.setY(topMargin());
    row.setHeight(height() - topMargin() - bottomMargin());
}

void ScrollList::CenterOnItem(int index, double seconds) {
    if (index < 0 || index >= count()) return;
    forceLayout();
    ScrollToRow(*this, index, Center, seconds);
}

ScrollGrid::ScrollGrid(QQuickItem *parent) : QQuickGridView(parent) {
    Recycle(*this);
    const auto fit = [this] {
        for (QQuickItem *tile : contentItem()->childItems()) Prepare(*tile);
    };
    connect(this, &QQuickGridView::cellWidthChanged, this, fit);
    connect(this, &QQuickGridView::cellHeightChanged, this, fit);
}

void ScrollGrid::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        Follow(QtInternals::RowsOf(*this));
    }
    QQuickGridView::componentComplete();
}

void ScrollGrid::updatePolish() {
    if (isVisible()) QQuickGridView::updatePolish();
}

void ScrollGrid::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) polish();
    QQuickGridView::itemChange(change, data);
}

void ScrollGrid::geometryChange(const QRectF &now, const QRectF &before) {
    QQuickGridView::geometryChange(now, before);
    if (now.height() != before.height()) KeepVisible(kept_);
}

void ScrollGrid::KeepVisible(int index) {
    kept_ = index;
    if (index >= 0 && index < count()) ScrollToRow(*this, index, Contain, 0.2);
}

void RowRepeater::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        connect(this, &QQuickRepeater::itemAdded, this, [this](int index, QQuickItem *item) { Show(item, index); });
        connect(this, &QQuickRepeater::itemRemoved, this, [this](int, QQuickItem *item) { Forget(item); });
    }
    QQuickRepeater::componentComplete();
}

// In a scrolled column, the rows keep their places as those of a list do.
void RowRepeater::Change(const std::function<void()> &change) {
    auto *column = qobject_cast<QQuickBasePositioner *>(parentItem());
    const QQuickItem *content = column ? column->parentItem() : nullptr;
    auto *area = content ? qobject_cast<ScrollArea *>(content->parentItem()) : nullptr;
    if (!area || !area->isInteractive()) return change();
    column->ensurePolished(); // what has changed above the rows may move them
    const std::vector<Row> rows = RowsInView(*area, shown_);
    const bool isHeld = !rows.empty() && rows.front().distance < 0;
    const bool isAtStart = !isHeld && !area->isMoving() && area->isAtYBeginning();
    change();
    column->ensurePolished();
    const auto stays = std::ranges::find_if(rows, &QPersistentModelIndex::isValid, &Row::index);
    if (!isAtStart && stays != rows.end()) PutBack(*area, itemAt(stays->index.row()), stays->top);
}

#include "moc_ScrollList.cpp"
