#include "ui/controls/SameTextSize.h"
#include "ui/controls/Label.h"

void SameTextSize::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemParentHasChanged && data.item) {
        connect(data.item, &QQuickItem::childrenChanged, this, &QQuickItem::polish);
        polish();
    }
    QQuickItem::itemChange(change, data);
}

void SameTextSize::Find(const QQuickItem &place) {
    for (QQuickItem *item : place.childItems()) {
        auto *label = qobject_cast<Label *>(item);
        if (!label) {
            Find(*item);
            continue;
        }
        if (label->fontSizeMode() == Label::FixedSize
            || std::any_of(members_.begin(), members_.end(), [&](const Member &one) { return one.label == label; }))
            continue;
        members_.push_back({label, label->font().pixelSize()});
        connect(label, &Label::wordsChanged, this, &QQuickItem::polish);
        connect(label, &QQuickItem::widthChanged, this, &QQuickItem::polish);
    }
}

void SameTextSize::updatePolish() {
    if (!parentItem()) return;
    std::erase_if(members_, [](const Member &one) { return !one.label; });
    Find(*parentItem());
    const auto set = [](Label &label, int pixelSize) {
        QFont font = label.font();
        font.setPixelSize(pixelSize);
        label.setFont(font);
    };
    int smallest = std::numeric_limits<int>::max();
    for (const auto &[label, pixelSize] : members_) {
        set(*label, pixelSize);
        const bool isThere = parentItem()->isAncestorOf(label); // false in a removed row that is about to be deleted
        if (isThere && !label->text().isEmpty())
            smallest = std::min(smallest, label->fontInfo().property("pixelSize").toInt());
    }
    for (const auto &[label, pixelSize] : members_) set(*label, std::min(pixelSize, smallest));
}

#include "moc_SameTextSize.cpp"
