#include "GameScene.h"
#include "core/GameController.h"
#include "core/GameViews.h"
#include "map/TouchHandler.h"
#include "ui/framework/ScreenManager.h"
#include <QMouseEvent>
#include <QQuickWindow>

namespace {

struct Tile : MapObject {
    int taps = 0;
    void OnTap() override { ++taps; }
};

struct MapTest : GameScene {
    MapTest() { EnterGame(); }
    QQuickItem &City() { return *GameController::Instance()->_cityView; }
    QQuickItem &Kingdom() { return *GameController::Instance()->_kingdomView; }
    std::size_t Metrics(const char *name) {
        return server.Received(std::string("city.trackingHandler.") + name).size();
    }
};

TEST_F(MapTest, TheButtonLeadsToTheMapAndBackAndFirstClosesWhatCoversThem) {
    GameManager::SwitchGameView();
    time.Advance(0.1);
    EXPECT_TRUE(Kingdom().isVisible() && !City().isVisible() && GameManager::isKingdomViewActive());
    EXPECT_EQ(Metrics("tapSwitchViewOpenMap"), 1u);

    ScreenManager::Instance()->OpenScreen("Modal - Support");
    ASSERT_TRUE(PassUntil([] { return ScreenManager::Instance()->Current != nullptr; }));
    GameManager::SwitchGameView();
    ASSERT_TRUE(PassUntil([] { return ScreenManager::Instance()->Current == nullptr; }));
    EXPECT_TRUE(Kingdom().isVisible());

    GameManager::SwitchGameView();
    time.Advance(0.1);
    EXPECT_TRUE(City().isVisible() && !Kingdom().isVisible() && GameManager::IsCityViewActive());
    EXPECT_EQ(Metrics("tapSwitchViewCloseMap"), 1u);
}

TEST_F(MapTest, ATapFindsItsTileAndADragDoesNot) {
    QQuickWindow window;
    auto *map = Component::Create<TouchHandler>(window.contentItem());
    map->setSize({400, 400});
    Tile *below = Component::Create<Tile>(map), *above = Component::Create<Tile>(map);
    for (Tile *tile : {below, above}) tile->setSize({100, 100});
    above->setX(50);
    const auto finger = [&window](QEvent::Type what, QPointF at) {
        QMouseEvent event(what, at, at, what == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton,
                          what == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, {});
        QCoreApplication::sendEvent(&window, &event);
    };
    const auto slide = [&](QPointF from, QPointF over, QPointF to) {
        finger(QEvent::MouseButtonPress, from);
        finger(QEvent::MouseMove, over);
        finger(QEvent::MouseButtonRelease, to);
        return std::pair(std::exchange(below->taps, 0), std::exchange(above->taps, 0));
    };
    const std::pair nothing(0, 0);
    EXPECT_EQ(slide({20, 20}, {30, 10}, {20, 20}), std::pair(1, 0)) << "a finger is never quite still";
    EXPECT_EQ(slide({70, 20}, {70, 20}, {70, 20}), std::pair(0, 1));
    EXPECT_EQ(slide({70, 20}, {81, 20}, {70, 20}), nothing);
    EXPECT_EQ(slide({300, 300}, {300, 300}, {300, 300}), nothing);
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    ASSERT_TRUE(PassUntil([] { return ScreenManager::Instance()->GetActiveWindows() == 1; }));
    EXPECT_EQ(slide({20, 20}, {20, 20}, {20, 20}), nothing) << "a screen is open";
}

} // namespace
