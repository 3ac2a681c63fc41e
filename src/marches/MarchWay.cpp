#include "marches/MarchWay.h"
#include "events/GlobalBuffs.h"
#include "map/KingdomTerrain.h"
#include "map/PlayerMap.h"
#include "state/Kingdoms.h"
#include <cmath>

namespace March {

constexpr double forestSlowness = 8;

static double Length(QPointF way) { return std::hypot(way.x(), way.y()); }

Way::Way(GridPosition from, GridPosition to) : from_(from), to_(to) {
    const KingdomsHandler &kingdoms = Game::m_Kingdoms;
    const int kingdom = kingdoms.GetRealKingdomId(to);
    const GridPosition centre = WarZone::GetCenterGridCoordinates(kingdoms.GetRealKingdomId(from));
    measuredTo_ = centre + (to - WarZone::GetCenterGridCoordinates(kingdom));
    if (IsBattlefieldKingdom(kingdom)) return;
    // Where the line through both ends crosses the circle: a·t² + 2b·t + c = 0, with t from 0 to 1 between them.
    const QPointF start = from - centre, way = to - from;
    constexpr double radius = Game::WarZoneRadius;
    const double a = QPointF::dotProduct(way, way), b = QPointF::dotProduct(start, way),
                 c = QPointF::dotProduct(start, start) - radius * radius;
    const double discriminant = b * b - a * c;
    if (a <= 0 || discriminant <= 0) return;
    const double half = std::sqrt(discriminant);
    const double entry = std::clamp((-b - half) / a, 0., 1.), exit = std::clamp((-b + half) / a, 0., 1.);
    if (entry >= exit) return; // the line only crosses the forest beyond one of its ends
    entry_ = entry, exit_ = exit;
    if (!Game::EventGlobalBuff.HasNoForestSlowBuff()) slowness_ = forestSlowness;
}

MarchTravelType Way::TravelType() const {
    using enum MarchTravelType;
    if (entry_ >= exit_) return Default;
    if (entry_ > 0) return exit_ < 1 ? SlowedMiddle : EndsSlow;
    return exit_ < 1 ? StartsSlow : AllSlow;
}

QPointF Way::PlaceAt(double partOfTheTime) const {
    // In units of the time that the whole way would take without the forest.
    const double forest = (exit_ - entry_) * slowness_;
    const double time = std::clamp(partOfTheTime, 0., 1.) * (1 - (exit_ - entry_) + forest);
    const double done = time <= entry_           ? time
                        : time < entry_ + forest ? entry_ + (time - entry_) / slowness_
                                                 : exit_ + time - entry_ - forest;
    return QPointF(from_) + QPointF(to_ - from_) * done;
}

double Way::Seconds(double speed) const {
    if (!(speed > 0)) return 0;
    const QPointF way = to_ - from_, exit = QPointF(from_) + way * exit_;
    return (Length(way) * (entry_ + (exit_ - entry_) * slowness_) + Length(QPointF(measuredTo_) - exit)) / speed;
}

} // namespace March
