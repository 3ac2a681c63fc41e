// Snow that falls in front of the city, for those who want it and whose device has the strength.
#pragma once
#include "city/scene/MovingSprites.h"

class SnowFX : public MovingSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    using MovingSprites::MovingSprites;
    void Step(double time);
};

namespace GameManager {
bool IsSnowFXOn(); // the player wants it
void SetSnowFXOn(bool on);
} // namespace GameManager
