// The way of an army over the map. It is straight, and the same speed everywhere but in the forest around the middle of
// a kingdom, where an army needs eight times as long.
#pragma once
#include <QPointF>

namespace March {

// Whether the way crosses the forest, and where it begins and ends.
enum class MarchTravelType { Default, SlowedMiddle, StartsSlow, EndsSlow, AllSlow };

class Way {
  public:
    Way() = default;
    Way(QPointF from, QPointF to); // in the world's grid

    QPointF From() const { return from_; }
    QPointF To() const { return to_; }
    MarchTravelType TravelType() const;
    QPointF PlaceAt(double partOfTheTime) const; // 0 at the start, 1 at the end
    double Seconds(double speed) const;          // at so many tiles a second outside the forest

  private:
    QPointF from_, to_;
    QPointF measuredTo_;          // between kingdoms the distance counts as if both ends lay in the same one
    double entry_ = 0, exit_ = 0; // of the forest, as parts of the way; the same when it is not crossed
    double slowness_ = 1;         // how many times as long it takes there
};

// How long a march will take that is not yet sent.
inline double GetMarchTotalTimePreview(QPointF start, QPointF end, double speed) {
    return Way(start, end).Seconds(speed);
}

} // namespace March
