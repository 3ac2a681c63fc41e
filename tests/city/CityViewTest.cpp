#include "city/CityView.h"
#include "GameScene.h"
#include "city/CityMap.h"
#include "core/GameManager.h"
#include "state/Game.h"
#include <QCoreApplication>
#include <QMouseEvent>
#include <QPointingDevice>

using namespace BuildingsTypes;

namespace {

struct CityViewTest : GameScene {
    void SetUp() override {
        EnterGame();
        city = CityView::Instance();
        tap = city->onTileClick.Subscribe([this](const UICityTileComponent &tile) { tapped.push_back(tile.TileId()); });
    }
    void Mouse(QEvent::Type type, QPointF at) {
        QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(city, &event);
    }
    QPointF PlaceOf(int tile) const {
        return city->_ground->position() + city->GetCityTileScript(tile)->position() * city->Zoom();
    }
    QString SpriteOf(int tile) const { return city->GetCityTileScript(tile)->_buildingImage->sprite(); }
    bool HasScaffold(int tile) const { return city->GetCityTileScript(tile)->_buildingScaffold->isVisible(); }

    CityView *city = nullptr;
    std::vector<int> tapped;
    Subscription tap;
};

TEST_F(CityViewTest, TilesFollowTheGame) {
    EXPECT_EQ(SpriteOf(0), "castle_3");
    EXPECT_EQ(SpriteOf(26), "plot_urban");
    EXPECT_EQ(SpriteOf(52), "plot_rural");
    EXPECT_EQ(SpriteOf(15), "house_1");
    EXPECT_TRUE(HasScaffold(15)) << "an upgrade leaves the building as it was";

    Game::FreeUpgradeTimer(1);
    const JsonPtr json =
        MakeJson(json::object{{"time_left", 60}, {"tile_id", 20}, {"type_id", HOSPITAL}, {"level", 1}});
    GameManager::SetUpgradeTimer(std::make_shared<UpgradeBuildingTimer>(json, 2));
    time.Advance(0.1);
    EXPECT_FALSE(HasScaffold(15));
    EXPECT_TRUE(HasScaffold(20)) << "the second builder's, whatever the perks say";
    EXPECT_EQ(SpriteOf(20), "plot_urban") << "the first level is not there yet";
    EXPECT_FALSE(city->GetCityTileScript(20)->TileIsEmpty());

    GameManager::buildingTiles[20] = Building{HOSPITAL, 1, 20};
    Game::AddBuilding({HOSPITAL, 1, 20});
    Game::FreeUpgradeTimer(2);
    time.Advance(0.1);
    EXPECT_EQ(SpriteOf(20), "hospital_1");
    EXPECT_FALSE(HasScaffold(20));

    Game::ResetCity();
    time.Advance(0.1);
    EXPECT_TRUE(city->GetCityTileScript(0)->TileIsEmpty());
}

TEST_F(CityViewTest, TapsChooseTilesAndDragsDoNot) {
    Mouse(QEvent::MouseButtonPress, PlaceOf(0));
    Mouse(QEvent::MouseMove, PlaceOf(0) + QPointF(3, 2));
    Mouse(QEvent::MouseButtonRelease, PlaceOf(0));
    EXPECT_THAT(tapped, testing::ElementsAre(0));
    EXPECT_EQ(GameManager::activeTileId, 0);

    const QPointF before = city->_ground->position();
    Mouse(QEvent::MouseButtonPress, {200, 400});
    for (int step = 1; step <= 5; ++step) {
        time.Frame();
        Mouse(QEvent::MouseMove, {200 - 10. * step, 400 - 12. * step});
    }
    EXPECT_EQ(city->_ground->position(), before - QPointF(50, 60)) << "it stays under the finger";
    Mouse(QEvent::MouseButtonRelease, {150, 340});
    time.Advance(2);
    EXPECT_LT(city->_ground->x(), before.x() - 60) << "it glides on";
    EXPECT_EQ(tapped.size(), 1u);

    // The picture ends where the view does.
    for (int i = 0; i < 10; ++i) {
        Mouse(QEvent::MouseButtonPress, {10, 10});
        Mouse(QEvent::MouseMove, {200, 400});
        Mouse(QEvent::MouseMove, {440, 790});
        Mouse(QEvent::MouseButtonRelease, {440, 790});
    }
    time.Advance(2);
    EXPECT_EQ(city->_ground->position(), QPointF());
}

TEST_F(CityViewTest, PinchesAboutTheMiddleOfTheFingers) {
    const QPointingDevice screen("screen", 1, QInputDevice::DeviceType::TouchScreen,
                                 QPointingDevice::PointerType::Finger, QInputDevice::Capability::Position, 2, 0);
    const auto touch = [&](QEvent::Type type, QEventPoint::State state, QPointF one, QPointF other) {
        QTouchEvent event(type, &screen, {}, {QEventPoint(1, state, one, one), QEventPoint(2, state, other, other)});
        QCoreApplication::sendEvent(city, &event);
    };
    const QPointF middle(200, 400), below = city->ToWorld(middle);
    touch(QEvent::TouchBegin, QEventPoint::Pressed, {150, 400}, {250, 400});
    touch(QEvent::TouchUpdate, QEventPoint::Updated, {140, 400}, {260, 400});
    EXPECT_NEAR(city->Zoom(), 1.2, 1e-6);
    EXPECT_NEAR(city->ToWorld(middle).x(), below.x(), 1e-6);
    EXPECT_NEAR(city->ToWorld(middle).y(), below.y(), 1e-6);
    touch(QEvent::TouchUpdate, QEventPoint::Updated, {195, 400}, {205, 400});
    EXPECT_DOUBLE_EQ(city->Zoom(), 800 / CityMap::size.height()) << "nothing is seen beyond the picture";
    touch(QEvent::TouchEnd, QEventPoint::Released, {195, 400}, {205, 400});
    EXPECT_THAT(tapped, testing::IsEmpty());
}

TEST_F(CityViewTest, FindsTilesForBuildings) {
    EXPECT_EQ(city->GetBuildingTileId(BARRACKS), 5) << "the highest of its type";
    EXPECT_EQ(city->GetBuildingTileId(PRISON_CAMP), std::nullopt);
    EXPECT_EQ(city->GetEmptyTileNo(HOUSE), 16);
    EXPECT_EQ(city->GetEmptyTileNo(FARM), 36);
    for (int tile = 27; tile < 53; ++tile)
        GameManager::buildingTiles[static_cast<std::size_t>(tile)] = Building{FARM, 1, tile};
    GameManager::OnRefreshCity();
    time.Advance(0.1);
    EXPECT_EQ(city->GetEmptyTileNo(QUARRY), -1) << "free ground in the town is not for it";
}

TEST(CityPictures, GrowWithTheLevel) {
    for (int type = CASTLE; type <= HALL_OF_WAR; ++type)
        for (const auto &[level, look] : {std::pair(0, 1), {4, 1}, {5, 2}, {14, 3}, {19, 4}, {20, 5}, {21, 6}}) {
            const QString sprite = GameManager::GetBuildingSpriteName({type, level, 0});
            EXPECT_EQ(sprite, QString("%1_%2").arg(stringId(type)).arg(look));
            EXPECT_TRUE(CityMap::Get().sprites.contains(sprite)) << sprite.toStdString();
        }
}

} // namespace
