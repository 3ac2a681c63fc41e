// What stands on the square before the castle in the seasons of feasts. A tap goes to what is behind it.
#pragma once
#include "city/scene/BuildingAnimator.h"
#include "city/scene/CityPicture.h"

class CityFeast : public BuildingAnimator {
  public:
    static QString Sprite(); // of the current season; empty if it has no feast

    explicit CityFeast(QQuickItem *ground);
    bool Refresh(); // returns true if its picture has changed
    void SetInSight(const QRectF &sight);
    bool IsInSight() const { return isInSight_; }

  private:
    CityPicture *picture_;
    bool isInSight_ = false;
};
