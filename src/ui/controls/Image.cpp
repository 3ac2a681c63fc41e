#include "ui/controls/Image.h"
#include <QPropertyAnimation>
#include <QQuickWindow>
#include <QSGTexture>

void Image::setSpinning(bool spinning) {
    if (spinning == this->spinning()) return;
    if (spinning) {
        turn_ = new QPropertyAnimation(this, "rotation", this);
        turn_->setStartValue(0);
        turn_->setEndValue(360);
        turn_->setDuration(1200);
        turn_->setLoopCount(-1);
        turn_->start();
    } else {
        delete std::exchange(turn_, nullptr);
        setRotation(0);
    }
    emit spinningChanged();
}

QSGNode *Image::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!isVisible()) return old;
    const qreal scale = Pictures::Scale(*window());
    const auto picture = Pictures::FindSprite(*window(), {sprite_, (size() * scale).toSize(), Pictures::Fit(fit_),
                                                          tint_.isValid() ? tint_.rgba() : 0, gray_});
    QRectF place = boundingRect();
    if (picture && fit_ == Inside) {
        place.setSize(QSizeF(picture->textureSize()).scaled(size(), Qt::KeepAspectRatio));
        place.moveCenter(boundingRect().center());
    }
    return Paint(old, picture, scale, place);
}

#include "moc_Image.cpp"
