// The straight way of an army over the map. Its speed is constant, except in the forest around the middle of a kingdom,
// where marching takes eight times as long.
#pragma once
#include "state/Positions.h"

namespace March {

// Whether the way crosses the forest, and whether it starts or ends there.
enum class MarchTravelType { Default, SlowedMiddle, StartsSlow, EndsSlow, AllSlow };

class Way {
  public:
    Way() = default;
    Way(GridPosition from, GridPosition to);

    GridPosition From() const { return from_; }
    GridPosition To() const { return to_; }
    MarchTravelType TravelType() const;
    QPointF PlaceAt(double partOfTheTime) const; // 0 at the start, 1 at the end
    double Seconds(double speed) const;          // speed: tiles per second outside the forest

  private:
    GridPosition from_, to_;
    GridPosition measuredTo_;     // to_, moved into the kingdom of from_: the distance between kingdoms doesn't count
    double entry_ = 0, exit_ = 0; // of the forest, as parts of the way; equal if the way doesn't cross it
    double slowness_ = 1;         // factor for the time in the forest
};

// The duration of a march that isn't sent yet, in seconds.
inline double GetMarchTotalTimePreview(GridPosition start, GridPosition end, double speed) {
    return Way(start, end).Seconds(speed);
}

} // namespace March
