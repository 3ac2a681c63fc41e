// An item that shows what moves: any number of sprites, each at its own place, drawn anew only when one has moved.
#pragma once
#include "ui/controls/Control.h"

class MovingSprites : public Control {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    static constexpr double period = 1. / 12; // between two steps: slow enough to leave a resting city nearly at rest

  protected:
    static double Part(double value); // behind the point: a cycle's progress

    // For one step: first what there is now, then Show.
    void Add(const QString &sprite, QPointF foot); // at its own size
    void Add(const QString &sprite, QPointF middle, qreal size, qreal opacity);
    void Show();

    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Moving {
        QString sprite;
        QRectF place; // without a size for its own
        qreal opacity = 1;
        bool operator==(const Moving &) const = default;
    };
    std::vector<Moving> moving_, shown_;
};
