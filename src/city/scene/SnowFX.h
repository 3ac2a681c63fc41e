// Snow that falls in front of the city, if the player wants it and the device is fast enough.
#pragma once
#include "ui/controls/MovingSprites.h"

class SnowFX : public MovingSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    using MovingSprites::MovingSprites;
    void Step(double time);
};

namespace GameManager {
bool IsSnowFXOn(); // the player's setting
void SetSnowFXOn(bool on);
} // namespace GameManager
