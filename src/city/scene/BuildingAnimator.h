// The moving details of a building: smoke and fire, the castle's flag, people at work.
#pragma once
#include "platform/FrameLoop.h"
#include "ui/controls/BurningSprites.h"

class BuildingAnimator : public BurningSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    using BurningSprites::BurningSprites;

    bool isAlarmed = false; // the beacon warns of an attack
    bool hasFireworks = false;
    bool isOnFire = false; // also the buildings around it
    double breadth = 1;    // compared with most buildings

    void SetPictures(const QStringList &sprites); // animates the marks that CityMap has for these sprites
    void Step(double time);
    void Touch() { touchedAt_ = FrameLoop::Now(); } // a short flash when tapped
    // Dust and sparks for a new level, as soon as the player sees it.
    void Finish(bool isFinished = true) { isFinished_ = isFinished; }
    bool IsFinishing() const { return isFinished_ || FrameLoop::Now() - finishedAt_ < finishSeconds; }

  private:
    static constexpr double finishSeconds = 1.8;
    void AddFireworks(double time);
    void AddMoments();

    bool isFinished_ = false;
    double touchedAt_ = -100, finishedAt_ = -100;
    QStringList sprites_;
};
