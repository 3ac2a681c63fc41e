#include "TestMain.h"
#include "core/utils/Geometry.h"
#include "core/utils/TransformEx.h"
#include "platform/Component.h"

using namespace Qorn_Utils;

namespace {

TEST(Geometry, HeadingsAreWholeDegrees) {
    const std::tuple<float, float, int> cases[] = {{0, 1, 0},  {1, 0, 90}, {0, -1, 180},  {-1, 0, 270},
                                                   {1, 1, 45}, {0, 0, 0},  {-1e-9f, 1, 0}};
    for (const auto &[x, z, degrees] : cases) {
        EXPECT_EQ(GetDirectionXZ({5, 9, 5}, {5 + x, 0, 5 + z}), degrees) << x << ' ' << z;
        EXPECT_EQ(GetDirectionXZ({}, {x, 0, z}), degrees) << x << ' ' << z;
        EXPECT_EQ(GetDirectionXY({}, {z, x}), degrees);
    }
}

TEST(Geometry, IndexWrapsAround) {
    const std::pair<int, int> cases[] = {{-11, 9}, {-10, 0}, {-1, 9}, {0, 0}, {10, 0}, {23, 3}};
    for (const auto &[value, wrapped] : cases) EXPECT_EQ(ClampInt(value, 10), wrapped);
}

TEST(Geometry, Circles) {
    EXPECT_FALSE(CircleCircleCollision({0, 0, 0}, 1, {0, 0, 2}, 1)) << "they only touch";
    EXPECT_TRUE(CircleCircleCollision({0, 0, 0}, 1, {0, 0, 1.9f}, 1));
    QVector2D p1, p2;
    EXPECT_EQ(CircleLineCollision({-2, 0}, {2, 0}, {0, 0}, 1, p1, p2), 2);
    EXPECT_EQ(p1, QVector2D(-1, 0));
    EXPECT_EQ(p2, QVector2D(1, 0));
    EXPECT_EQ(CircleLineCollision({-2, 0}, {0, 0}, {0, 0}, 1, p1, p2), 1);
    EXPECT_EQ(CircleLineCollision({-2, 1}, {2, 1}, {0, 0}, 1, p1, p2), 1) << "it touches";
    EXPECT_EQ(CircleLineCollision({-2, 2}, {2, 2}, {0, 0}, 1, p1, p2), 0);
    EXPECT_EQ(CircleLineCollision({5, 0}, {6, 0}, {0, 0}, 1, p1, p2), 0) << "the line meets it, the segment does not";
}

TEST(Geometry, PathsGoThroughTheirPoints) {
    const std::vector<QVector3D> line = {{0, 0, 0}, {10, 0, 0}},
                                 square = {{0, 0, 0}, {8, 0, 0}, {8, 0, 8}, {0, 0, 8}, {0, 0, 0}};
    const auto path = GenerateSmoothPath(line);
    ASSERT_EQ(path.size(), 40u);
    EXPECT_NEAR(path[19].x(), 5, 1e-4);
    EXPECT_EQ(path.back(), line.back());

    EXPECT_EQ(PathControlPointGenerator(square).front(), square[3]) << "a closed path goes on round the corner";
    EXPECT_EQ(PathControlPointGenerator(square).back(), square[1]);
    EXPECT_NEAR(GenerateSmoothPath(square)[24].distanceToPoint(square[1]), 0, 1e-4);

    const auto smooth = SmoothLine({{0, 0, 0}, {4, 0, 0}, {4, 0, 2}}, 1);
    ASSERT_EQ(smooth.size(), 7u);
    EXPECT_EQ(smooth[4], QVector3D(4, 0, 0));
    EXPECT_EQ(smooth.back(), QVector3D(4, 0, 2));
    EXPECT_GT(smooth[2].x(), smooth[1].x());
    EXPECT_EQ(SmoothLine(line, 0), line);
}

class Nodes : public GameTest {};

TEST_F(Nodes, ClearDetachesAtOnceAndDestroysLater) {
    QQuickItem node;
    QPointer<QQuickItem> plain = new QQuickItem(&node), component = Component::Create<Component>(&node);
    EXPECT_EQ(TransformEx::Clear(&node), &node);
    EXPECT_TRUE(node.childItems().isEmpty());
    EXPECT_TRUE(plain && component);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_FALSE(plain || component);
}

TEST_F(Nodes, PlacesBesideANodeIgnoreItsSize) {
    QQuickItem scene, node(&scene);
    scene.setPosition({100, 0});
    node.setTransformOrigin(QQuickItem::TopLeft);
    node.setPosition({0, 50});
    node.setScale(3);
    node.setRotation(90);
    const QPointF place = TransformEx::TransformPointUnscaled(&node, {10, 0});
    EXPECT_NEAR(place.x(), 100, 1e-6);
    EXPECT_NEAR(place.y(), 60, 1e-6);
    EXPECT_NEAR(TransformEx::InverseTransformPointUnscaled(&node, place).x(), 10, 1e-6);
}

} // namespace
