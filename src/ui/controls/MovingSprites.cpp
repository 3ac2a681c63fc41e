#include "ui/controls/MovingSprites.h"
#include <QQuickWindow>
#include <QSGTexture>
#include <cmath>

double MovingSprites::Part(double value) { return value - std::floor(value); }

void MovingSprites::Add(const QString &sprite, QPointF corner) { moving_.push_back({sprite, {corner, QSizeF()}}); }

void MovingSprites::Add(const QString &sprite, QPointF middle, qreal size, qreal opacity) {
    constexpr int shades = 16; // the GPU draws all sprites of the same opacity at once
    if (opacity > 0.02)
        moving_.push_back(
            {sprite, {middle.x() - size / 2, middle.y() - size / 2, size, size}, std::ceil(opacity * shades) / shades});
}

void MovingSprites::Show() {
    if (moving_ != shown_) update();
    shown_ = std::exchange(moving_, {});
}

QSGNode *MovingSprites::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!old) old = new QSGTransformNode; // the software renderer ignores nodes added to a plain one later
    QSGNode *next = old->firstChild();
    for (const Moving &moving : shown_) {
        const auto picture = Pictures::FindSprite(*window(), {moving.sprite, {96, 96}});
        if (!picture) continue;
        const QSizeF size = moving.place.isEmpty() ? QSizeF(picture->textureSize()) / 2 : moving.place.size();
        auto *node = static_cast<QSGOpacityNode *>(next ? next : new QSGOpacityNode);
        QSGNode *image = Paint(node->firstChild(), picture, 1, {moving.place.topLeft(), size});
        if (!node->firstChild()) node->appendChildNode(image);
        node->setOpacity(moving.opacity);
        if (!next) old->appendChildNode(node);
        next = node->nextSibling();
    }
    while (next) { // fewer than before
        QSGNode *gone = std::exchange(next, next->nextSibling());
        old->removeChildNode(gone);
        delete gone;
    }
    return old;
}

#include "moc_MovingSprites.cpp"
