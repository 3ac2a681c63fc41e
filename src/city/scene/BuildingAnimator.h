// What moves at a building: smoke and fire, the castle's flag, people at work.
#pragma once
#include "city/scene/MovingSprites.h"

class BuildingAnimator : public MovingSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    using MovingSprites::MovingSprites;

    QString flag = "flag_south"; // of the player's side
    bool isAlarmed = false;      // the beacon warns of an attack
    bool hasFireworks = false;

    void SetPictures(const QStringList &sprites); // that bring along what moves
    void Step(double time);

  private:
    void AddFireworks(double time);

    QStringList sprites_;
};
