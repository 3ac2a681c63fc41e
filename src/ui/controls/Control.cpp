#include "ui/controls/Control.h"
#include "platform/QtInternals.h"
#include <QSGTexture>
#include <private/qsgadaptationlayer_p.h>

namespace {

struct PictureNode : QSGTransformNode {
    QSGInternalImageNode *image;
    std::shared_ptr<QSGTexture> picture;
};

} // namespace

QSGNode *Control::Paint(QSGNode *old, const std::shared_ptr<QSGTexture> &picture, qreal scale, QRectF place,
                        const QMarginsF &edges, const QRectF &middle) const {
    auto *node = static_cast<PictureNode *>(old);
    if (!picture) {
        delete node;
        return nullptr;
    }
    if (!node) {
        node = new PictureNode;
        node->image = QtInternals::MakeImageNode(const_cast<Control &>(*this));
        node->image->setFiltering(QSGTexture::Linear);
        node->appendChildNode(node->image);
    }
    node->image->setTexture(picture.get());
    node->picture = picture;
    // In the picture's own pixels, as not every renderer can scale the edges.
    QMatrix4x4 matrix;
    // If the place is smaller than the edges together, they shrink to fit.
    const qreal fit = std::min({1., place.width() / std::max(1., edges.left() + edges.right()),
                                place.height() / std::max(1., edges.top() + edges.bottom())});
    matrix.scale(fit / scale);
    node->setMatrix(matrix);
    place = {place.topLeft() * scale / fit, place.size() * scale / fit};
    node->image->setTargetRect(place);
    node->image->setInnerTargetRect(place.marginsRemoved(edges * scale));
    node->image->setInnerSourceRect(middle);
    node->image->setSubSourceRect({0, 0, 1, 1});
    node->image->update();
    return node;
}

void Control::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemSceneChange && data.window) Pictures::Watch(*data.window);
    if (change == ItemVisibleHasChanged && data.boolValue) update();
    QQuickItem::itemChange(change, data);
}

void Control::geometryChange(const QRectF &now, const QRectF &before) {
    if (now.size() != before.size()) update();
    QQuickItem::geometryChange(now, before);
}

#include "moc_Control.cpp"
