#include "ui/controls/Image.h"
#include <QQuickWindow>
#include <QSGTexture>

QSGNode *Image::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    const qreal scale = Pictures::Scale(*window());
    const auto picture = Pictures::FindSprite(*window(), {_sprite, (size() * scale).toSize(), Pictures::Fit(_fit),
                                                          _tint.isValid() ? _tint.rgba() : 0, _gray});
    QRectF place = boundingRect();
    if (picture && _fit == Inside) {
        place.setSize(QSizeF(picture->textureSize()) / scale);
        place.moveCenter(boundingRect().center());
    }
    return Paint(old, picture, scale, place);
}

#include "moc_Image.cpp"
