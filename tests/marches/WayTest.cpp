#include "TestMain.h"
#include "map/KingdomTerrain.h"
#include "marches/MarchWay.h"
#include "state/Kingdoms.h"

using March::MarchTravelType, March::Way;

namespace {

constexpr int kingdom = 12;
GridPosition FromCentre(int x, int y) { return WarZone::GetCenterGridCoordinates(kingdom) + QPoint(x, y); }

} // namespace

TEST(WayTest, TheForestSlowsWhoCrossesIt) {
    const struct {
        QPoint from, to;
        MarchTravelType type;
        double seconds; // at one tile per second
    } cases[] = {{{100, 100}, {100, 200}, MarchTravelType::Default, 100},
                 {{-100, 0}, {100, 0}, MarchTravelType::SlowedMiddle, 100 + 100 * 8},
                 {{100, 0}, {-100, 0}, MarchTravelType::SlowedMiddle, 100 + 100 * 8}, // the way back is as long
                 {{0, -100}, {0, 100}, MarchTravelType::SlowedMiddle, 100 + 100 * 8},
                 {{0, 0}, {100, 0}, MarchTravelType::StartsSlow, 50 * 8 + 50},
                 {{0, -100}, {0, 0}, MarchTravelType::EndsSlow, 50 + 50 * 8},
                 {{0, 0}, {30, 0}, MarchTravelType::AllSlow, 30 * 8},
                 {{-200, 0}, {-100, 0}, MarchTravelType::Default, 100},  // the forest lies further on
                 {{-100, 50}, {100, 50}, MarchTravelType::Default, 200}, // along the edge
                 {{-50, 0}, {-100, 0}, MarchTravelType::Default, 50},    // outwards from the edge
                 {{-50, 0}, {50, 0}, MarchTravelType::AllSlow, 100 * 8}, // from edge to edge
                 {{70, 0}, {70, 0}, MarchTravelType::Default, 0}};
    for (const auto &[from, to, type, seconds] : cases) {
        SCOPED_TRACE(testing::Message() << from.x() << ' ' << from.y() << " to " << to.x() << ' ' << to.y());
        const Way way(FromCentre(from.x(), from.y()), FromCentre(to.x(), to.y()));
        EXPECT_EQ(way.TravelType(), type);
        EXPECT_NEAR(way.Seconds(1), seconds, 1e-6);
        EXPECT_EQ(way.PlaceAt(0), QPointF(way.From()));
        EXPECT_NEAR(way.PlaceAt(1).x(), way.To().x, 1e-6);
    }
}

TEST(WayTest, AnArmyIsWhereItsTimeHasBroughtIt) {
    const Way way(FromCentre(-100, 0), FromCentre(100, 0)); // 50 seconds, 800 in the forest, and 50
    const std::pair<double, double> places[] = {{25, -75}, {50, -50}, {450, 0}, {850, 50}, {875, 75}, {2000, 100}};
    for (const auto &[seconds, x] : places)
        EXPECT_NEAR(way.PlaceAt(seconds / 900).x() - FromCentre(0, 0).x, x, 1e-6) << seconds;
    EXPECT_EQ(way.Seconds(0), 0) << "nobody marches";
}
