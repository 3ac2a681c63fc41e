// The animations between the buildings of the city: wagons on the roads and light on the water.
#pragma once
#include "ui/controls/MovingSprites.h"

class CityScenery : public MovingSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    using MovingSprites::MovingSprites;
    void Step(double time, const QRectF &sight);
};
