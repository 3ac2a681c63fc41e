#include "ui/controls/ScrollList.h"
#include <QVariantAnimation>
#include <private/qquickitemview_p_p.h>

namespace {

void Recycle(QQuickItemView &view) {
    view.setReuseItems(true);
    view.setCacheBuffer(0);
    view.setClip(true);
    view.setPressDelay(50); // whoever begins to scroll on a button has not pressed it
}

QQmlInstanceModel &RowsOf(QQuickItemView &view) {
    return *static_cast<QQuickItemViewPrivate *>(QQuickItemPrivate::get(&view))->model;
}

void ScrollTo(QQuickFlickable &view, QPointF to, double seconds) {
    auto *scroll = view.findChild<QVariantAnimation *>("scroll", Qt::FindDirectChildrenOnly);
    if (!scroll) {
        scroll = new QVariantAnimation(&view);
        scroll->setObjectName("scroll");
        scroll->setEasingCurve(QEasingCurve::InOutQuad);
        QObject::connect(scroll, &QVariantAnimation::valueChanged, &view, [&view](const QVariant &value) {
            view.setContentX(value.toPointF().x());
            view.setContentY(value.toPointF().y());
        });
        // The finger goes before.
        QObject::connect(&view, &QQuickFlickable::movementStarted, scroll, &QVariantAnimation::stop);
    }
    scroll->stop();
    scroll->setDuration(static_cast<int>(seconds * 1000));
    scroll->setStartValue(QPointF(view.contentX(), view.contentY()));
    scroll->setEndValue(to);
    scroll->start();
}

} // namespace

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

ScrollList::ScrollList(QQuickItem *parent) : QQuickListView(parent) { Recycle(*this); }

void ScrollList::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        Follow(RowsOf(*this));
    }
    QQuickListView::componentComplete();
}

// On a leaf of the window that is not open it makes no rows yet.
void ScrollList::updatePolish() {
    if (isVisible()) QQuickListView::updatePolish();
}

void ScrollList::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) polish();
    QQuickListView::itemChange(change, data);
}

void ScrollList::geometryChange(const QRectF &now, const QRectF &before) {
    QQuickListView::geometryChange(now, before);
    if (now.size() == before.size()) return;
    for (QQuickItem *row : contentItem()->childItems()) Prepare(*row);
}

void ScrollList::Prepare(QQuickItem &row) {
    if (orientation() == Vertical)
        row.setWidth(width());
    else
        row.setHeight(height());
}

void ScrollList::CenterOnItem(int index, double seconds) {
    if (index < 0 || index >= count()) return;
    forceLayout();
    const QPointF from(contentX(), contentY());
    positionViewAtIndex(index, Center); // the view alone knows where a row will lie that does not exist yet
    const QPointF to(contentX(), contentY());
    setContentX(from.x());
    setContentY(from.y());
    ScrollTo(*this, to, seconds);
}

ScrollGrid::ScrollGrid(QQuickItem *parent) : QQuickGridView(parent) { Recycle(*this); }

void ScrollGrid::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        Follow(RowsOf(*this));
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
    if (now.size() == before.size()) return;
    for (QQuickItem *tile : contentItem()->childItems()) Prepare(*tile);
}

void RowRepeater::componentComplete() {
    if (!model().isValid()) {
        setModel(Rows());
        connect(this, &QQuickRepeater::itemAdded, this, [this](int index, QQuickItem *item) { Show(item, index); });
        connect(this, &QQuickRepeater::itemRemoved, this, [this](int, QQuickItem *item) { Forget(item); });
    }
    QQuickRepeater::componentComplete();
}

#include "moc_ScrollList.cpp"
