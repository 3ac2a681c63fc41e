#include "ui/controls/Image.h"
#include <QPropertyAnimation>
#include <QQuickWindow>
#include <QSGTexture>

void Image::setSpinning(bool spinning) {
    if (spinning == this->spinning()) return;
    if (spinning) {
        _turn = new QPropertyAnimation(this, "rotation", this);
        _turn->setStartValue(0);
        _turn->setEndValue(360);
        _turn->setDuration(1200);
        _turn->setLoopCount(-1);
        _turn->start();
    } else {
        delete std::exchange(_turn, nullptr);
        setRotation(0);
    }
    emit spinningChanged();
}

QSGNode *Image::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!isVisible()) return old;
    const qreal scale = Pictures::Scale(*window());
    const auto picture = Pictures::FindSprite(*window(), {_sprite, (size() * scale).toSize(), Pictures::Fit(_fit),
                                                          _tint.isValid() ? _tint.rgba() : 0, _gray});
    QRectF place = boundingRect();
    if (picture && _fit == Inside) {
        place.setSize(QSizeF(picture->textureSize()).scaled(size(), Qt::KeepAspectRatio));
        place.moveCenter(boundingRect().center());
    }
    return Paint(old, picture, scale, place);
}

#include "moc_Image.cpp"
