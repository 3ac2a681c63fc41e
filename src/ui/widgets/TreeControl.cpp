#include "ui/widgets/TreeControl.h"

void UITreeItemListing::Set(const TreeEntry &entry) {
    _title->setText(entry.title);
    _icon->setSprite(entry.icon);
    _icon->setGray(entry.isLocked);
    _progressText->setText(QString("%1/%2").arg(entry.level).arg(entry.maxLevel));
    _slider->ShowProgress(qHash(entry.title), 0,
                          entry.maxLevel > 0 ? static_cast<qreal>(entry.level) / entry.maxLevel : 0);
    _statusLocked->setVisible(entry.isLocked);
    _statusInProgress->setVisible(entry.isInProgress);
    _statusNew->setVisible(entry.isNew);
    _recommendedItem->setVisible(entry.isRecommended);
    _notificationCount->ToggleVisibility(entry.count);
}

void TreeControl::Awake() { connect(this, &TreeControl::cellChanged, this, &TreeControl::Refresh); }

void TreeControl::SetEntries(std::vector<TreePlace> places, Callbacks callbacks) {
    places_ = std::move(places);
    callbacks_ = std::move(callbacks);
    levels_.clear();
    emit rowsChanged();
    Refresh();
    _scrollRect->setContentY(-_scrollRect->topMargin());
}

void TreeControl::Refresh() {
    _items->Fill<UITreeItemListing>(places_.size(), [this](UITreeItemListing &item, int i) {
        const TreePlace &place = places_[static_cast<std::size_t>(i)];
        item.setPosition(TopOf(place) - QPointF(cellWidth_ / 2, 0));
        item.setSize({cellWidth_, cellHeight_ - gap_});
        const TreeEntry entry = callbacks_.describe(place.type);
        item.Set(entry);
        if (const int *before = levels_.Find(place.type); before && *before < entry.level) {
            _glory->setPosition(TopOf(place) + QPointF(0, item._button->height() / 2)
                                - _glory->boundingRect().center());
            _glory->Sparkle();
        }
        levels_[place.type] = entry.level;
        connect(item._title, &Label::contentSizeChanged, this, &QQuickItem::polish, Qt::UniqueConnection);
        item._button->SetButtonActions([this, type = place.type] { callbacks_.tap(type); });
    });
    DrawLines();
}

int TreeControl::Rows() const {
    int rows = 0;
    for (const TreePlace &place : places_) rows = std::max(rows, place.row + 1);
    return rows;
}

QPointF TreeControl::TopOf(const TreePlace &place) const {
    return {(place.column + 0.5) * cellWidth_, place.row * cellHeight_};
}

// Where a line passes the rows between two entries: the shortest way that avoids other entries.
qreal TreeControl::LaneBetween(const TreePlace &from, const TreePlace &to) const {
    const auto isFree = [&](double column) {
        return std::ranges::none_of(places_, [&](const TreePlace &place) {
            return place.row > from.row && place.row < to.row && std::abs(place.column - column) < 0.5;
        });
    };
    const auto way = [&](double column) { return std::abs(column - from.column) + std::abs(column - to.column); };
    std::optional<double> lane;
    for (const double column : {from.column, to.column, -0.5, 0., 0.5, 1., 1.5, 2., 2.5, 3., 3.5})
        if (isFree(column) && (!lane || way(column) < way(*lane))) lane = column;
    return (lane.value_or(from.column) + 0.5) * cellWidth_;
}

// Each line goes down from the name, across in the gap above the entry that it leads to, and down again.
void TreeControl::DrawLines() {
    QVariantList dark, lit;
    for (const TreePlace &to : places_)
        for (const int need : callbacks_.needs(to.type)) {
            const auto from = std::ranges::find(places_, need, &TreePlace::type);
            if (from == places_.end() || from->row >= to.row) continue;
            const Label &name = *Find(need)->_title;
            const QPointF top = TopOf(*from), end = TopOf(to);
            const QPointF start = top + QPointF(0, name.y() + name.contentHeight() + 6);
            const qreal lane = LaneBetween(*from, to), turn = end.y() - gap_ / 2;
            const TreeEntry entry = callbacks_.describe(need);
            QVariantList &lines = entry.leadsOn.value_or(!entry.isLocked) ? lit : dark;
            QPointF here = start;
            const auto drawTo = [&](qreal x, qreal y) {
                const QPointF next(x, y);
                if (next != here) lines.append(QRectF(here, next).normalized());
                here = next;
            };
            if (lane != start.x()) drawTo(start.x(), top.y() + cellHeight_ - gap_ / 2);
            drawTo(lane, here.y());
            drawTo(lane, turn);
            drawTo(end.x(), turn);
            drawTo(end.x(), end.y());
        }
    if (dark == darkLines_ && lit == litLines_) return;
    darkLines_ = std::move(dark), litLines_ = std::move(lit);
    emit linesChanged();
}

UITreeItemListing *TreeControl::Find(int type) const {
    const auto place = std::ranges::find(places_, type, &TreePlace::type);
    return place == places_.end()
               ? nullptr
               : qobject_cast<UITreeItemListing *>(_items->itemAt(static_cast<int>(place - places_.begin())));
}

void TreeControl::CenterOn(int type) {
    if (const UITreeItemListing *item = Find(type)) CenterOnItem(*_scrollRect, *item);
}

#include "moc_TreeControl.cpp"
