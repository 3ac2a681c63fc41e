#include "platform/SceneItems.h"
#include <private/qquickanchors_p.h>
#include <private/qquickitem_p.h>
#include <private/qquicktranslate_p.h>

namespace SceneItems {

void SetCulled(QQuickItem &item, bool culled) { QQuickItemPrivate::get(&item)->setCulled(culled); }
bool IsCulled(const QQuickItem &item) { return QQuickItemPrivate::get(&item)->culled; }

void Fill(QQuickItem &item, QQuickItem *place, const QMarginsF &margins) {
    QQuickAnchors *anchors = QQuickItemPrivate::get(&item)->anchors();
    anchors->setFill(place);
    anchors->setLeftMargin(margins.left());
    anchors->setTopMargin(margins.top());
    anchors->setRightMargin(margins.right());
    anchors->setBottomMargin(margins.bottom());
}

void SetWidthScale(QQuickItem &item, double scale) {
    auto *width = item.findChild<QQuickScale *>("width", Qt::FindDirectChildrenOnly);
    if (!width) {
        width = new QQuickScale(&item);
        width->setObjectName("width");
        width->appendToItem(&item);
    }
    width->setOrigin({static_cast<float>(item.width() / 2), 0, 0});
    width->setXScale(scale);
}

} // namespace SceneItems
