// Draws any number of moving sprites, each at its own place. Repaints only when one of them has changed.
#pragma once
#include "ui/controls/Control.h"

class MovingSprites : public Control {
    Q_OBJECT
    QML_ANONYMOUS

  protected:
    static double Part(double value); // the fractional part: a cycle's progress

    // In each step, call Add for every sprite, then Show.
    void Add(const QString &sprite, QPointF corner); // at its own size
    void Add(const QString &sprite, QPointF middle, qreal size, qreal opacity);
    void Show();

    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Moving {
        QString sprite;
        QRectF place; // an empty size means the sprite's own
        qreal opacity = 1;
        bool operator==(const Moving &) const = default;
    };
    std::vector<Moving> moving_, shown_;
};
