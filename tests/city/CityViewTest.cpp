#include "city/scene/CityView.h"
#include "GameScene.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/scene/CityGuides.h"
#include "city/scene/CityMap.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventTheme.h"
#include "items/BlackMarket.h"
#include "marches/OwnMarches.h"
#include "overlay/MainUIView.h"
#include "platform/QtInternals.h"
#include "practice/Routes.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include <QCoreApplication>
#include <QMouseEvent>
#include <QPointingDevice>

using namespace BuildingsTypes;

namespace {

struct CityViewTest : GameScene {
    void SetUp() override {
        for (json::value &building : server.world.player["buildings"].as_array())
            if (ConvertJson::ToInt32(Node(building)["type"]) == PRISON_CAMP) building = nullptr; // there is none yet
        EnterGame();
        city = CityView::Instance();
    }
    // The metric that the servers received for the last tap on a tile.
    std::string Tapped() {
        const auto &taps = server.Received("city.trackingHandler.tapOnTile");
        return taps.empty() ? "none" : ToText(*taps.back());
    }
    void Tap(QPointF at) {
        Mouse(QEvent::MouseButtonPress, at);
        Mouse(QEvent::MouseButtonRelease, at);
        time.Advance(1);
    }
    void Mouse(QEvent::Type type, QPointF at) {
        if (type == QEvent::MouseButtonPress) Taps::OnTouch(at);
        QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(city, &event);
    }
    QPointF PlaceOf(int tile) const {
        return city->_ground->position() + city->GetCityTileScript(tile)->position() * city->Zoom();
    }
    QString SpriteOf(int tile) const { return city->GetCityTileScript(tile)->_buildingImage->sprite(); }
    bool HasScaffold(int tile) const { return city->GetCityTileScript(tile)->_buildingScaffold->isVisible(); }

    CityView *city = nullptr;
};

TEST_F(CityViewTest, TilesFollowTheGame) {
    EXPECT_EQ(SpriteOf(0), "castle_3");
    EXPECT_EQ(SpriteOf(26), "plot_urban");
    EXPECT_EQ(SpriteOf(52), "plot_rural");
    EXPECT_EQ(SpriteOf(15), "house_1");
    EXPECT_TRUE(HasScaffold(15)) << "an upgrade leaves the building as it was";

    Game::FreeUpgradeTimer(1);
    const JsonPtr json =
        MakeJson(json::object{{"time_left", 60}, {"tile_id", 20}, {"type_id", int(HOSPITAL)}, {"level", 1}});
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

    const auto soon = QDateTime::fromSecsSinceEpoch(Utils::ToUnixTime(Game::ServerNow()) + 5, Qt::UTC);
    const json::value look{{"itemId", "612"}, {"expire_at", soon.toString("yyyy-MM-ddTHH:mm:ss.zzzZ").toStdString()}};
    Game::ActiveSkin.Read(look);
    GameManager::OnRefreshCity();
    time.Advance(0.1);
    EXPECT_EQ(SpriteOf(0), "castle_winter");
    time.Advance(6);
    EXPECT_EQ(SpriteOf(0), "castle_3") << "no look outlives its time";

    Game::ResetCity();
    time.Advance(2);
    EXPECT_EQ(SpriteOf(0), "castle_3") << "it stands until a new session brings the next one";
    GameManager::buildingTiles[0] = Building{CASTLE, 1, 0};
    Game::AddBuilding({CASTLE, 1, 0});
    time.Advance(0.1);
    EXPECT_EQ(SpriteOf(0), "castle_1");
    EXPECT_TRUE(city->GetCityTileScript(20)->TileIsEmpty());
}

TEST_F(CityViewTest, OnlyNewBuildingsRaiseDust) {
    const auto finishing = [this] {
        std::vector<int> tiles;
        for (const UICityTileComponent *tile : city->CityTiles)
            if (tile->_buildingAnimator->IsFinishing()) tiles.push_back(tile->TileId());
        return tiles;
    };
    const auto logIn = [this](const std::optional<LoginParams> &account = {}) {
        time.Advance(5);
        GameManager::InitGame(account);
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(0.1);
    };
    json::array &buildings = server.world.player["buildings"].as_array();
    const json::value barracks = std::exchange(buildings[5], nullptr);
    logIn();
    EXPECT_THAT(finishing(), testing::ElementsAre());
    buildings[20] = barracks;
    logIn();
    EXPECT_THAT(finishing(), testing::ElementsAre(20)) << "finished while the player was away";
    LoginParams other;
    other.SetForEmailSignIn("mika@example.com", "practice");
    logIn(other);
    EXPECT_EQ(SpriteOf(5).section('_', 0, 0), "barracks");
    EXPECT_THAT(finishing(), testing::ElementsAre()) << "another player's city";
}

TEST_F(CityViewTest, ItChangesSidesBehindTheMap) {
    GameManager::OpenKingdomView();
    time.Advance(2);
    practice::ChangeSide(server);
    time.Advance(0.5);
    EXPECT_TRUE(std::ranges::any_of(city->_ground->childItems(), [](const QQuickItem *child) {
        const auto *piece = qobject_cast<const CityPicture *>(child);
        return piece && piece->sprite().startsWith("land_south");
    })) << "the map's buttons show the city in the same colours";
}

TEST_F(CityViewTest, TapsChooseTilesAndDragsDoNot) {
    Mouse(QEvent::MouseButtonPress, PlaceOf(0));
    Mouse(QEvent::MouseMove, PlaceOf(0) + QPointF(3, 2));
    Mouse(QEvent::MouseButtonRelease, PlaceOf(0));
    time.Advance(1);
    UIWindow::ShowClean();
    time.Advance(1);

    const QPointF before = city->_ground->position();
    Mouse(QEvent::MouseButtonPress, {200, 400});
    for (int step = 1; step <= 5; ++step) {
        time.Frame();
        Mouse(QEvent::MouseMove, {200 - 10. * step, 400 - 12. * step});
    }
    EXPECT_EQ(city->_ground->position(), before - QPointF(50, 60)) << "it stays under the finger";
    Mouse(QEvent::MouseButtonRelease, {150, 340});
    time.Advance(0.2);
    const QPointF caught = city->_ground->position();
    EXPECT_LT(caught.x(), before.x() - 60) << "it glides on";
    Mouse(QEvent::MouseButtonPress, PlaceOf(0));
    Mouse(QEvent::MouseButtonRelease, PlaceOf(0));
    time.Advance(2);
    EXPECT_EQ(city->_ground->position(), caught);
    city->CenterOnTile(52, 0.4); // shows where something is
    time.Advance(0.3);
    Tap(PlaceOf(0));
    EXPECT_EQ(server.Received("city.trackingHandler.tapOnTile").size(), 1u) << "a touch only stops it";

    // A finger that trembles opens what it came down on, but a short throw only moves the view.
    for (const double seconds : {0.1, 0.5}) {
        Mouse(QEvent::MouseButtonPress, PlaceOf(0));
        Mouse(QEvent::MouseMove, PlaceOf(0) + QPointF(14, -18));
        time.Advance(seconds);
        Mouse(QEvent::MouseButtonRelease, PlaceOf(0));
        time.Advance(1);
        EXPECT_EQ(server.Received("city.trackingHandler.tapOnTile").size(), seconds > 0.3 ? 2u : 1u);
    }
    UIWindow::ShowClean();
    time.Advance(1);

    // The city can't be dragged beyond its edge.
    for (int i = 0; i < 10; ++i) {
        Mouse(QEvent::MouseButtonPress, {10, 10});
        Mouse(QEvent::MouseMove, {200, 400});
        Mouse(QEvent::MouseMove, {440, 790});
        Mouse(QEvent::MouseButtonRelease, {440, 790});
    }
    time.Advance(2);
    EXPECT_EQ(city->_ground->position(), QPointF());
}

TEST_F(CityViewTest, ATapOpensWhatStandsThere) {
    struct Row {
        int tile;
        const char *screen, *metric;
    };
    for (const Row &row : {Row{0, "Building Details", R"({"type":1})"},
                           {26, "Drawer - Build Menu", R"({"type":"Urban"})"},
                           {52, "Drawer - Build Menu", R"({"type":"Rural"})"},
                           {2, "Building Details", R"({"type":15})"}}) {
        SCOPED_TRACE(row.tile);
        city->CenterOnTile(row.tile);
        Tap(PlaceOf(row.tile));
        EXPECT_EQ(Tapped(), row.metric);
        const BaseScreen *screen = ScreenManager::Instance()->Current;
        EXPECT_EQ(screen ? screen->objectName() : "", row.screen);
        UIWindow::ShowClean();
        time.Advance(1);
    }
    CityPlace *const market = city->UrbanShopBuilding;
    const QPointF front = market->position() + QPointF(30, 25);
    EXPECT_EQ(city->PlaceAt(city->Corner() + front * city->Zoom()), market);
}

TEST_F(CityViewTest, BadgesCallThePlayer) {
    const auto badgeOf = [this](int type) {
        time.Advance(1);
        return city->GetCityTileScript(GameManager::GetBuildingTileId(type).value())->Notification();
    };
    EXPECT_EQ(badgeOf(BARRACKS), "train_troops_notification");
    const JsonPtr training = MakeJson(json::object{{"time_left", 60}, {"type", 1}, {"tier", 1}, {"amount", 50}});
    GameManager::SetTrainTimer(std::make_shared<TrainTroopsTimer>(training));
    EXPECT_EQ(badgeOf(BARRACKS), "");
    const int barracks = GameManager::GetBuildingTileId(BARRACKS).value();
    Game::Jobs.m_TrainTimer->ExpireTimer();
    GameManager::buildingTiles[static_cast<std::size_t>(barracks)].reset();
    time.Advance(1);
    EXPECT_EQ(city->GetCityTileScript(barracks)->Notification(), "") << "it has been torn down";
    EXPECT_EQ(badgeOf(HOSPITAL), "heal_troops_notification");
    server.Push("onRefreshTroopsInjured", R"({"troopsInjured":{"1":{"1":0}}})");
    EXPECT_EQ(badgeOf(HOSPITAL), "");
    for (const int minutes : {121, 120}) {
        Game::Marches.OffensiveRallies[7].Minutes = static_cast<std::uint32_t>(minutes);
        EXPECT_EQ(badgeOf(HALL_OF_WAR), minutes == 120 ? "rally_on_notification" : "") << minutes;
    }

    const auto &market = *city->UrbanShopBuilding;
    EXPECT_EQ(market.Notification(), "black_market_indicator");
    const auto setCastleLevel = [](int level) {
        Game::City.m_Buildings[CityPlots::castle]->Level = GameManager::buildingTiles[CityPlots::castle]->Level = level;
    };
    setCastleLevel(5);
    GameManager::OnRefreshCity();
    time.Advance(1);
    EXPECT_EQ(market.Notification(), "locked_building_indicator");
    city->UrbanShopBuilding->OnTileClick();
    EXPECT_FALSE(GameManager::IsBlackMarketSeenToday());
    time.Advance(1);
    ScreenManager::Instance()->HideAll(); // the notice why it is locked
    time.Advance(1);
    setCastleLevel(6);
    city->UrbanShopBuilding->OnTileClick();
    time.Advance(1);
    EXPECT_EQ(Tapped(), R"({"type":"blackMarket"})");
    EXPECT_EQ(GameManager::IsBlackMarketSeenToday(), ScreenAsset::All().contains("Black Market Items"))
        << "seen once it could open";
}

TEST_F(CityViewTest, ArrowsShowWhatCanBeUpgradedNow) {
    const auto hasArrow = [this](int tile) {
        time.Advance(1);
        return city->GetCityTileScript(tile)->_upgradeLevelBg.IsVisible();
    };
    const auto farm = GameManager::GetBuildingTileId(FARM).value();
    city->CenterOnTile(farm);
    EXPECT_FALSE(hasArrow(farm)) << "the only builder is busy";
    Game::FreeUpgradeTimer(1);
    EXPECT_TRUE(hasArrow(farm));
    const auto resources = std::exchange(Game::Wallet.m_Resources, {});
    EXPECT_FALSE(hasArrow(farm));

    Game::Wallet.m_Resources = resources;
    json::value definitions = server.world.configuration["buildings"];
    definitions.at("6").at("levels").as_object().erase("12");
    Game::m_Requirements.BuildRequirementsData = BuildRequirementsData(Node(definitions));
    GameManager::OnRefreshCity();
    EXPECT_FALSE(hasArrow(farm)) << "castles can grow further, farms can't";
}

TEST_F(CityViewTest, LeadsThePlayerToABuilding) {
    using namespace GameManager;
    buildingTiles[20] = Building{PRISON_CAMP, 7, 20}, buildingTiles[21] = Building{PRISON_CAMP, 2, 21};
    EXPECT_EQ(GetMaxLevelBuilding(PRISON_CAMP), 7);
    OpenKingdomView();
    time.Advance(1);
    ScreenManager::Instance()->OpenScreen("Widgets");
    time.Advance(1);
    HighlightBuilding(PRISON_CAMP, 12);
    time.Advance(1);
    EXPECT_TRUE(IsCityViewActive());
    EXPECT_EQ(ScreenManager::Instance()->Current, nullptr);
    const UICityTileComponent &tile = *city->GetCityTileScript(20);
    EXPECT_TRUE(tile._highlightTileHolder->isVisible());
    EXPECT_TRUE(QRectF(0, 0, 450, 800).contains(PlaceOf(20)));
    time.Advance(5);
    EXPECT_FALSE(tile._highlightTileHolder->isVisible());

    buildingTiles[20].reset(), buildingTiles[21].reset();
    OnRefreshCity();
    time.Advance(0.1);
    EXPECT_FALSE(BuildingsMaxLevelReached());
    HighlightBuilding(PRISON_CAMP, 1);
    time.Advance(1);
    const auto &highlight = city->GetCityTileScript(city->GetEmptyTileNo(PRISON_CAMP))->_highlightTileHolder;
    EXPECT_TRUE(highlight.IsVisible());
    OpenKingdomView();
    time.Advance(1);
    OpenCityView();
    time.Advance(1);
    EXPECT_FALSE(highlight.IsVisible()) << "after a look at the map";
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
    EXPECT_EQ(Tapped(), "none");
}

TEST_F(CityViewTest, FindsTilesForBuildings) {
    EXPECT_EQ(GameManager::GetBuildingTileId(BARRACKS), 5) << "the highest of its type";
    EXPECT_EQ(GameManager::GetBuildingTileId(PRISON_CAMP), std::nullopt);
    EXPECT_EQ(city->GetEmptyTileNo(HOUSE), 16);
    EXPECT_EQ(city->GetEmptyTileNo(FARM), 36);
    for (int tile = 27; tile < 53; ++tile)
        GameManager::buildingTiles[static_cast<std::size_t>(tile)] = Building{FARM, 1, tile};
    GameManager::OnRefreshCity();
    time.Advance(0.1);
    EXPECT_EQ(city->GetEmptyTileNo(QUARRY), -1) << "free ground in the town is not for it";
    GameManager::GuideConstruction(QUARRY);
    time.Advance(1);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Quarry") << "says why it can't be built";

    for (int tile = 16; tile < 27; ++tile)
        GameManager::buildingTiles[static_cast<std::size_t>(tile)] = Building{HOUSE, 1, tile};
    GameManager::OnRefreshCity();
    time.Advance(0.1);
    GameManager::ShowNextBuilding();
    time.Advance(1);
    EXPECT_TRUE(city->GetCityTileScript(0)->_highlightTileHolder.IsVisible()) << "nothing can be built or upgraded now";

    for (auto &building : GameManager::buildingTiles)
        if (building) building->Level = Game::constructionMaxLevel;
    GameManager::ShowNextBuilding();
    time.Advance(5);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Builder is idle") << "says that nothing is left";
}

TEST_F(CityViewTest, TheBuildMenuOffersWhatMayStandThere) {
    using enum UICityTileComponent::TileType;
    using testing::ElementsAre;
    EXPECT_THAT(UIDrawerBuildMenu::BuildingsFor(Urban), ElementsAre(BARRACKS, HOSPITAL, HOUSE));
    EXPECT_THAT(UIDrawerBuildMenu::BuildingsFor(Rural), ElementsAre(FARM, LUMBER_CAMP, QUARRY, IRON_MINE));
    EXPECT_THAT(UIDrawerBuildMenu::BuildingsFor(Walls), ElementsAre());
    Game::ResetCity();
    EXPECT_THAT(UIDrawerBuildMenu::BuildingsFor(Urban), ElementsAre(BARRACKS, HOSPITAL, HOUSE, UNIVERSITY, STOREHOUSE,
                                                                    WATCHTOWER, MARKETPLACE, EMBASSY, HALL_OF_WAR));
}

struct BlackMarketDay : GameTest {};

TEST_F(BlackMarketDay, EndsAtMidnightWhereThePlayerIs) {
    // Each round begins at midnight UTC.
    for (const int zone : {9, -8, 0}) {
        time.SetZone(std::chrono::hours(zone));
        const int hoursLeft = zone < 0 ? -zone : 24 - zone;
        GameManager::MarkBlackMarketSeen();
        time.Advance(3600 * hoursLeft - 1);
        EXPECT_TRUE(GameManager::IsBlackMarketSeenToday()) << zone;
        time.Advance(2);
        EXPECT_FALSE(GameManager::IsBlackMarketSeenToday()) << zone;
        time.Advance(3600 * (24 - hoursLeft) - 1);
    }
}

TEST(CityPictures, GrowWithTheLevel) {
    for (int type = CASTLE; Exists(type); ++type)
        for (const auto &[level, look] : {std::pair(0, 1), {4, 1}, {5, 2}, {14, 3}, {19, 4}, {20, 5}, {21, 6}}) {
            const QString sprite = GameManager::GetBuildingSpriteName({type, level, 0});
            EXPECT_EQ(sprite, QString("%1_%2").arg(stringId(type)).arg(look));
            EXPECT_TRUE(CityMap::Get().sprites.contains(sprite)) << sprite.toStdString();
        }
}

TEST(CityPictures, ShowTheFeastsOfTheYear) {
    for (int season = 0; season <= static_cast<int>(EventTheme::OregonTrail); ++season) {
        GameManager::EventTheme = static_cast<EventTheme>(season);
        const QString sprite = CityFeast::Sprite();
        EXPECT_TRUE(sprite.isEmpty() || CityMap::Get().sprites.contains(sprite)) << sprite.toStdString();
    }
    GameManager::EventTheme = EventTheme::Generic;
}

// A building's level and badge are hidden where the list of running jobs would cover even a part of them.
TEST_F(CityViewTest, MarksStepAsideForTheRunningJobs) {
    const QQuickItem *marks = city->GetCityTileScript(0)->_marks;
    const auto isShown = [marks] { return !QtInternals::IsCulled(*marks); };
    EXPECT_TRUE(isShown());
    const QPointF levelPlate = PlaceOf(0) + QPointF(0, 36);
    const QPointF away = city->mapFromItem(MainUIView::Instance()->_queueDisplay, {158, 22}) - levelPlate;
    const QPointF grip(225, 600);
    const auto drag = [&](QPointF by) {
        Mouse(QEvent::MouseButtonPress, grip);
        for (int step = 1; step <= 10; ++step) Mouse(QEvent::MouseMove, grip + by * step / 10);
        time.Advance(1); // a pause, or the city would glide on
        Mouse(QEvent::MouseButtonRelease, grip + by);
        time.Advance(1);
    };
    drag(away);
    EXPECT_FALSE(isShown());
    MainUIView::Instance()->Hide();
    time.Advance(1.1);
    EXPECT_TRUE(isShown());
    MainUIView::Instance()->Show();
    drag(-away);
    EXPECT_TRUE(isShown());
}

} // namespace
