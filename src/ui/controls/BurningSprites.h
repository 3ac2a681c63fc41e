// Moving sprites with fires among them.
#pragma once
#include "ui/controls/MovingSprites.h"

class BurningSprites : public MovingSprites {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    using MovingSprites::MovingSprites;

  protected:
    // Two flames with their smoke. `shift` is a part of a cycle, and keeps neighbours out of step.
    void AddFire(QPointF place, double shift);
};
