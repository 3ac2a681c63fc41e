#include "TestMain.h"
#include "tutorial/intro/MapObjectCollisionHelper.h"
#include "tutorial/intro/XMarch.h"
#include <cmath>

using namespace Qorn::Map;
using namespace Qorn::Marches;
using State = MapObject::State;

namespace {

const MapObjectsData graphics{
    {{MapObjectsData::Infantry, 1}, {MapObjectsData::Ranged, 1, true}, {MapObjectsData::Siege, 1, true, true}},
    {{MapObjectsData::Infantry, {1, 1}}, {MapObjectsData::Siege, {2, 3}, 0.5f, true, 0.5f}},
    {0.5f, 0.4f}};

struct IntroBattleTest : GameTest {
    MapObjectsGroupController group;

    // Adds a figure that stands one unit in front of the centre.
    MapObject &Stand(int heading) {
        MapObject &figure = *group.troops.emplace_back(std::make_unique<MapObject>());
        figure.localPosition = {0, 0, 1};
        figure.RegisterPosition();
        group.Init(heading);
        group.DoUpdate(0.01);
        return figure;
    }
    void Walk(double seconds) {
        for (; seconds > 0; seconds -= 0.05) group.DoUpdate(0.05);
    }
    std::vector<QVector3D> Places() const {
        std::vector<QVector3D> places;
        for (const auto &figure : group.troops) places.push_back(figure->localPosition);
        return places;
    }
    // Runs a battle, together with the frame loop's clock.
    void Play(XMarchManager &marches, double seconds) {
        for (; seconds > 0; seconds -= 0.05) {
            time.Advance(0.05);
            marches.Update(0.05);
        }
    }
};

TEST_F(IntroBattleTest, AFigureTurnsInPlaceOrWalksToItsPlaceFirst) {
    struct Case {
        int before, after, atOnce; // headings
    };
    for (const Case &turn : {Case{0, 15, 15}, {10, 350, 270}, {355, 5, 90}, {0, 90, 135}}) {
        group.troops.clear();
        const MapObject &figure = Stand(turn.before);
        ASSERT_EQ(figure.CurrentOrientation(), turn.before);
        group.CurrentOrientation = turn.after;
        group.DoUpdate(0.01);
        EXPECT_NEAR(figure.CurrentOrientation(), turn.atOnce, 6) << turn.before << " to " << turn.after;
        Walk(10);
        EXPECT_EQ(figure.CurrentOrientation(), turn.after);
        EXPECT_NEAR(figure.localPosition.x(), std::sin(turn.after * M_PI / 180), 1e-3);
    }
}

TEST_F(IntroBattleTest, WhoStillWalksKeepsHisGoal) {
    const MapObject &figure = Stand(0);
    group.CurrentOrientation = 90;
    Walk(1);
    const int facing = figure.CurrentOrientation();
    group.CurrentOrientation = 180;
    Walk(1);
    EXPECT_EQ(figure.CurrentOrientation(), facing);
    Walk(30);
    EXPECT_EQ(figure.CurrentOrientation(), 180);
}

TEST_F(IntroBattleTest, ARowIsAsDeepAsItsDeepestFigureAndCentred) {
    MapObjectsGroupCreator creator(graphics);
    TroopsData troops;
    troops.AddTroop(1, MapObjectsData::Siege, 10);
    troops.AddTroop(1, MapObjectsData::Infantry, 10);
    creator.Construct(group, {troops, 2, 2});
    // Siege engines take places 2 × 1.5 wide and 3 × 1.5 deep; the lower type of troops stands in front.
    const std::vector<QVector3D> expected{{-0.25f, 0, 0.9f}, {0.25f, 0, 0.9f}, {-0.75f, 0, -0.2f}, {0.75f, 0, -0.2f}};
    ASSERT_EQ(Places().size(), expected.size());
    for (std::size_t i = 0; i < expected.size(); ++i)
        EXPECT_LT(Places()[i].distanceToPoint(expected[i]), 1e-5) << "figure " << i;
    EXPECT_FLOAT_EQ(group.troops.back()->scale, 0.75f);
    EXPECT_TRUE(group.troops.back()->IsFar);
    EXPECT_FALSE(group.troops.front()->CanSpawnProjectile);
}

TEST_F(IntroBattleTest, TheSameSeedDrawsTheSameTiers) {
    MapObjectsGroupCreator creator(graphics);
    TroopsData troops;
    for (const std::uint32_t tier : {1, 2, 3}) troops.AddTroop(tier, MapObjectsData::Infantry, 10);
    const auto draw = [&](std::uint32_t seed) {
        creator.Seed = seed;
        creator.Construct(group, {troops, 3, 10});
        std::vector<int> tiers;
        for (const auto &figure : group.troops) tiers.push_back(figure->tier);
        return tiers;
    };
    const auto first = draw(7);
    EXPECT_EQ(draw(7), first);
    EXPECT_NE(draw(8), first);
    for (const int tier : {1, 2, 3}) EXPECT_EQ(std::count(first.begin(), first.end(), tier), 10);
}

TEST_F(IntroBattleTest, APathIsWalkedInItsTime) {
    PathHelper path;
    path.Init({{0, 10, {0, 0, 0}, {10, 0, 0}}, {10, 12, {10, 0, 0}, {10, 0, 0}}});
    path.Update(4);
    EXPECT_EQ(path.CurrentPosition(), QVector3D(4, 0, 0));
    path.Update(7);
    EXPECT_EQ(path.CurrentSegment()->Orientation, 90) << "who waits keeps looking ahead";
    EXPECT_FALSE(path.IsPathCompleted());
    path.Update(5);
    EXPECT_TRUE(path.IsPathCompleted());
    EXPECT_EQ(path.CurrentPosition(), path.TargetPosition());
}

TEST_F(IntroBattleTest, ColumnsMarchHaltGoOnAndShoot) {
    XMarchManager marches;
    marches.graphics = graphics;
    marches.graphics.graphicsData.push_back({MapObjectsData::Ranged, 2, true});
    marches.marchesData = {{{0, 0, -12}, {0, 0, -2}, {{1, MapObjectsData::Ranged, 4}}, 2, 3, 1},
                           {{9, 0, -9}, {3, 0, -3}, {{1, MapObjectsData::Ranged, 4}}, 1, 2, 0.5f, true}};
    int shots = 0, halts = 0;
    const Subscription shooting = marches.ProjectileStarted.Subscribe([&](const auto &) { ++shots; }),
                       halting = marches.AllStand.Subscribe([&] { ++halts; });
    marches.GenerateMarches(PlayerSide::None);
    ASSERT_EQ(marches.m_Marches.size(), 2U);
    const XMarch &near = *marches.m_Marches[0], &far = *marches.m_Marches[1];
    ASSERT_EQ(near.troops.size(), 6U);
    EXPECT_EQ(near.troops[0]->tier, 2) << "who has no side yet looks like the South";
    EXPECT_EQ(far.CurrentOrientation, 315) << "they begin in the direction of their way";

    marches.PauseTroops();
    Play(marches, 3);
    EXPECT_EQ(near.troops[0]->CurrentState(), State::Idle);
    EXPECT_EQ(far.troops[0]->CurrentState(), State::Moving);
    const QVector3D halt = near.CurrentPosition();
    EXPECT_GT(halt.z(), -12);
    Play(marches, 1);
    EXPECT_EQ(near.CurrentPosition(), halt);

    marches.UnPauseTroops(); // before the others have halted, so they go on
    Play(marches, 3);
    marches.StartAttack();
    Play(marches, 2);
    EXPECT_EQ(shots, 0) << "nobody shoots while he walks";
    Play(marches, 30);
    EXPECT_EQ(halts, 0);
    EXPECT_EQ(near.CurrentPosition(), QVector3D(0, 0, -2));
    EXPECT_EQ(far.CurrentPosition(), QVector3D(3, 0, -3));
    EXPECT_EQ(near.troops[0]->CurrentState(), State::Battle);
    EXPECT_GE(shots, 8 * 2); // each shoots every two to six seconds
    EXPECT_LE(shots, 8 * 12);

    MapObjectCollisionHelper enemy;
    XMarch &dueller = *marches.m_Marches[0];
    dueller.DestroyMarch();
    dueller.BattleTarget = &enemy;
    marches.StartAttack();
    EXPECT_EQ(dueller.MarchState, State::Idle) << "he has a fight of his own";
}

TEST_F(IntroBattleTest, AttackersSpreadAroundTheirTarget) {
    MapObjectCollisionHelper target;
    std::array<MapObjectCollisionHelper, 8> attackers;
    int met = 0;
    const Subscription meeting = target.onRegister.Subscribe([&](auto &) { ++met; });
    for (auto &attacker : attackers) { // all come from the front
        attacker.position = {0, 0, 3};
        target.RegisterCollisionObject(attacker);
    }
    EXPECT_EQ(met, 7) << "nobody goes around to its back";
    EXPECT_TRUE(attackers[0].HasRegisteredObject(target));
    EXPECT_FALSE(target.HasRegisteredObject(attackers[7]));
    EXPECT_FALSE(attackers[7].HasAnyRegisteredObject());
    EXPECT_LT(target.GetTargetSafePositon(attackers[2]).distanceToPoint({std::sqrt(0.5f), 0, std::sqrt(0.5f)}), 1e-5);
    target.UnRegisterCollisionObject(attackers[0]);
    EXPECT_FALSE(attackers[0].HasAnyRegisteredObject());
    EXPECT_EQ(target.GetClosestFreeDir(7), 0);
}

} // namespace
