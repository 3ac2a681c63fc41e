#include "GameScene.h"
#include "city/scene/CityView.h"
#include "map/scene/TouchHandler.h"
#include "messaging/MessagingDoors.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include <QQuickItem>

namespace {

struct MapTest : GameScene {
    MapTest() { EnterGame(); }
    QQuickItem &City() { return *GameController::Instance()->_cityView; }
    QQuickItem &Kingdom() { return *GameController::Instance()->_kingdomView; }
    void ReadChat() {
        MessagingDoors::OpenChat();
        time.Advance(1);
        UIWindow::GoBack();
        time.Advance(0.1);
    }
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

    KingdomGridHandler *map = KingdomGridHandler::Instance();
    map->Place({5000, 5000}, KingdomGridHandler::farthest);
    GameManager::SwitchGameView();
    time.Advance(0.1);
    EXPECT_TRUE(City().isVisible() && !Kingdom().isVisible() && GameManager::IsCityViewActive());
    EXPECT_EQ(Metrics("tapSwitchViewCloseMap"), 1u);

    GameManager::SwitchGameView();
    time.Advance(0.1);
    EXPECT_GT(map->scale(), KingdomGridHandler::usual) << "rises from the city";
    dynamic_cast<TouchHandler &>(Kingdom()).StopGliding(); // as a touch does
    EXPECT_EQ(map->currentGridRefferencePoint, QPointF(Game::m_User->GridPosition())) << "begins at home";
    EXPECT_EQ(map->scale(), KingdomGridHandler::usual);

    map->Place({5000, 5000}, KingdomGridHandler::farthest);
    ReadChat();
    EXPECT_EQ(map->scale(), KingdomGridHandler::farthest) << "as the player has left it";

    GameManager::SwitchGameView();
    time.Advance(1);
    CityView &city = *CityView::Instance();
    city.CenterOnTile(20);
    const QPointF place = city.Corner();
    ReadChat();
    EXPECT_EQ(city.Corner(), place);

    const qreal zoom = city.Zoom();
    GameManager::SwitchGameView();
    time.Advance(1);
    city.HighlightTile(20, false);
    time.Advance(0.1);
    city.StopGliding();
    EXPECT_EQ(city.Zoom(), zoom);
}

} // namespace
