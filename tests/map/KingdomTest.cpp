#include "GameScene.h"
#include "core/device/PerformanceManager.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapCommands.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "map/scene/TouchHandler.h"
#include "map/tiles/UIWindowMapModals.h"
#include "marches/own/UIModalMarchDetails.h"
#include "overlay/MapUIView.h"
#include "practice/Armies.h"
#include "practice/Mailbox.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Pictures.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include "ui/theme/Theme.h"
#include <QCoreApplication>
#include <QMouseEvent>

using enum TileSpriteType;

namespace {

struct KingdomTest : GameScene {
    KingdomTest() {
        EnterGame();
        GameManager::OpenKingdomView();
        time.Advance(0.5);
        home = Game::m_User->GridPosition();
        map = KingdomGridHandler::Instance();
    }
    // Puts something on a tile, as a push would.
    template<class Record> void Stand(GridPosition tile, json::object details) {
        details["x"] = tile.x, details["y"] = tile.y;
        auto record = std::make_shared<Record>();
        record->Read(*MakeJson(details));
        CellSubscriptionManager::AddMapCacheResource(record);
        CellSubscriptionManager::NotifyChanges();
    }
    void Slide(QPointF from, QPointF to) {
        for (const auto &[type, at] :
             {std::pair(QEvent::MouseButtonPress, from), {QEvent::MouseMove, to}, {QEvent::MouseButtonRelease, to}}) {
            if (type == QEvent::MouseButtonPress) Taps::OnTouch(at);
            QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
            QCoreApplication::sendEvent(GameController::Instance()->_kingdomView.Get(), &event);
        }
    }
    QPointF Place(GridPosition tile) const {
        return map->position()
               + GridHelperClass::GridToWorld(QPointF(tile) - map->GridAt(map->position())) * map->scale();
    }
    DisplayPosition Shown() const { // in the middle of the view
        return Game::m_Kingdoms.GetKingdomDisplayGridPosition(GridPosition::Nearest(map->currentGridRefferencePoint));
    }

    GridPosition home;
    KingdomGridHandler *map = nullptr;
};

TEST(KingdomGrid, FindsTheDiamondBelowAPlace) {
    for (const QPointF place : {QPointF(0, 0), {0.9, 0}, {0, -0.9}, {0.4, 0.5}})
        EXPECT_EQ(GridHelperClass::TileAt(place), GridPosition());
    EXPECT_EQ(GridHelperClass::TileAt({0.6, 0.5}), (GridPosition{1, 1}));
    EXPECT_EQ(GridHelperClass::WorldToGrid(GridHelperClass::GridToWorld({3, 5})), QPointF(3, 5));
}

TEST_F(KingdomTest, TheLandIsTheSameInEveryKingdomAndGivesWayToTheWarZone) {
    std::set<TileSpriteType> kinds;
    for (int x = 0; x < 40; x += 2) {
        const GridPosition tile{x, 20};
        kinds.insert(MapTerrainTile::GetSpriteTileType(tile));
        EXPECT_EQ(MapTerrainTile::GetSpriteTileType(tile),
                  MapTerrainTile::GetSpriteTileType(tile + QPoint(512 * 3, 1024 * 2)));
    }
    EXPECT_GT(kinds.size(), 4u);
    EXPECT_NO_FATAL_FAILURE(MapTerrainTile::GetSpriteTileType({7, 0}));

    const GridPosition wonder = WarZone::GetCenterGridCoordinates(12); // its size is 4, its forest reaches 50 tiles
    for (const auto &[way, area] : {std::pair(QPoint(0, 0), WarZoneArea::Wonder),
                                    {{1, 1}, WarZoneArea::WonderMargin},
                                    {{2, -1}, WarZoneArea::WonderMargin},
                                    {{2, 2}, WarZoneArea::Forest},
                                    {{0, 50}, WarZoneArea::Forest},
                                    {{40, 32}, WarZoneArea::None}})
        EXPECT_EQ(WarZone::AreaOf(wonder + way), area) << way.x() << ' ' << way.y();
}

TEST_F(KingdomTest, ACityShowsWhoseItIs) {
    const GridPosition tile = home + QPoint(2, 0);
    const auto city = [&](json::object details) {
        Stand<CastleCacheResource>(tile, std::move(details));
        return WorldTile(tile);
    };
    for (const auto &[level, look] : {std::pair(4, 1), {5, 2}, {19, 4}, {20, 5}, {21, 6}, {30, 6}})
        EXPECT_EQ(city({{"level", level}}).SpriteName, QString("map_castle_00%1").arg(look)) << level;

    const json::object southern{{"level", 8}, {"side", 2}};
    EXPECT_EQ(city(southern).SpriteName, "map_castle_002_south");

    const User &user = *Game::m_User;
    EXPECT_EQ(city({{"id", user.Id}, {"name", "Ann"}}).LabelColor, Theme::lightReady);
    const WorldTile ally =
        city({{"name", "Kim"}, {"allianceId", user.AllianceId}, {"allianceAcronym", "ABC"}, {"castleState", "shield"}});
    EXPECT_EQ(ally.LabelColor, Theme::friendly);
    EXPECT_EQ(ally.DescriptiveLabel, "<ABC> Kim");
    EXPECT_TRUE(ally.HasShield);
    EXPECT_EQ(city({{"name", "Bo"}}).LabelColor, QColor(Qt::white));

    const GameEvent war(*ParseJson(R"({"type":"killTroops","kingdoms":[12,13]})"), GameEvent::EventScope::KVKEvent),
        last(*ParseJson(R"({"type":"killTroops","kingdoms":[12,14],"finishAt":"2020-01-01T00:00:00.000Z"})"),
             GameEvent::EventScope::KVKEvent);
    Game::m_GameEvents = {last, war}; // the previous war's prizes can still be claimed
    const WorldTile guest = city({{"name", "Bo"}, {"fromKingdomId", 13}, {"level", 8}});
    EXPECT_EQ(guest.SpriteName, "map_castle_002KVK");
    EXPECT_EQ(city(southern).SpriteName, "map_castle_002") << "red roofs are the intruders' now";
    const auto picture = [](const QString &name) { return Pictures::Draw({name, {108, 92}}); };
    EXPECT_NE(picture(guest.PictureName()), picture("map_castle_002")) << "windows show it in the same colour";
    EXPECT_EQ(guest.LabelColor, QColor(255, 138, 138));
    EXPECT_TRUE(guest.DescriptiveLabel.startsWith("Bo #["));
}

TEST_F(KingdomTest, FieldsShowTheirLevelAndWhoGathersThere) {
    const GridPosition tile = home + QPoint(-2, 0);
    const auto gather = [&](int user, int alliance) {
        Stand<GatheringCacheResource>(
            tile, {{"resourceType", 1}, {"resourceLevel", 3}, {"userId", user}, {"userAllianceId", alliance}});
        return WorldTile(tile).Gatherer;
    };
    EXPECT_EQ(gather(Game::m_User->Id, Game::m_User->AllianceId), WorldTile::GathererSide::User);
    EXPECT_EQ(gather(9, Game::m_User->AllianceId), WorldTile::GathererSide::Alliance);
    EXPECT_EQ(gather(9, 0), WorldTile::GathererSide::Enemy);
    EXPECT_EQ(WorldTile(tile).Level, 3);
    for (const int level : {6, 7}) {
        Stand<GatherPointCacheResource>(tile, {{"type", 7}, {"level", level}});
        EXPECT_EQ(WorldTile(tile).Level, level == 7 ? 0 : 6);
    }
}

TEST_F(KingdomTest, TapsChooseTilesAndDragsMoveTheMap) {
    const GridPosition tile = home + QPoint(1, 1);
    Stand<CastleCacheResource>(tile, {{"name", "Kim"}});
    EXPECT_EQ(map->currentGridRefferencePoint, QPointF(home));
    const QPointF at(225 + 192 * map->scale(), map->parentItem()->height() / 2 - 96 * map->scale());
    Slide(at, at + QPointF(9, -9));
    time.Advance(1);
    auto *window = Component::FindFirst<UIWindowMapModals>();
    ASSERT_TRUE(window);
    EXPECT_EQ(Component::FindFirst<UITileHead>()->_title->text(), "Kim");
    window->Close();
    time.Advance(1);

    Slide({300, 300}, {300 - 384 * map->scale(), 300 + 192 * map->scale()});
    EXPECT_NEAR(map->currentGridRefferencePoint.x(), home.x + 2, 1e-6);
    EXPECT_NEAR(map->currentGridRefferencePoint.y(), home.y + 2, 1e-6);
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->Current);
}

TEST_F(KingdomTest, OfTwoArmiesATapChoosesTheNearer) {
    server.Schedule("marches", 1e6, [] {}); // keeps the neighbours from marching
    for (const QPoint way : {QPoint(12, 0), {12, 1}})
        practice::SendArmy(server, March::Type::Gather, home, home + way, 100, practice::Army());
    time.Advance(50);
    const auto armies = MarchManager::Marches();
    ASSERT_EQ(armies.size(), 2u);
    for (const auto &army : armies) {
        const QPointF at(225, map->parentItem()->height() / 2 - 20 * map->scale());
        const auto tapped = [&] {
            map->CenterGridPosition(army->Place());
            const BaseScreen *before = ScreenManager::Instance()->Current;
            Slide(at, at);
            time.Advance(1);
            return ScreenManager::Instance()->Current != before;
        };
        UIWindow::ShowClean();
        time.Advance(1);
        map->CenterGridPosition(home);
        EXPECT_FALSE(tapped()) << "the view has just moved there";
        EXPECT_TRUE(tapped());
        const auto *details = Component::FindFirst<UIModalMarchDetails>();
        ASSERT_TRUE(details);
        const QString place = Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(army->Way.To());
        EXPECT_TRUE(details->destinationLabel->text().endsWith(place)) << place.toStdString();
    }
}

TEST_F(KingdomTest, TapsReachWhatStandsBesideAWonderAllOfItsTowersAndNames) {
    const auto tapped = [this](QPointF way) {
        const auto tile = map->TileAt(Place(home) + GridHelperClass::GridToWorld(way) * map->scale());
        return tile ? tile->Coordinates - home : QPoint(99, 99);
    };
    for (const QPoint way : {QPoint(-2, 0), {2, 0}, {2, 2}, {-1, 1}, {1, -1}})
        Stand<CastleCacheResource>(home + way, {{"name", "Kim"}});
    Stand<WonderCacheResource>(home, {{"type", 20}}); // a small one
    for (const QPoint way : {QPoint(0, 0), {-2, 0}, {2, 0}, {2, 2}, {-1, 1}, {1, -1}}) EXPECT_EQ(tapped(way), way);
    EXPECT_EQ(tapped({0, 2.5}), QPoint());

    Stand<WonderCacheResource>(home, {{"type", 1}});
    EXPECT_EQ(tapped({0, 4.8}), QPoint());
    EXPECT_NE(tapped({2.4, 4.6}), QPoint());
    EXPECT_EQ(tapped({0, -3.4}), QPoint()) << "its name";

    for (const QPoint way : {QPoint(4, 4), {3, 5}})
        Stand<CastleCacheResource>(home + way, {{"name", "Wolfgang Magnum Wolf"}});
    EXPECT_EQ(tapped({3.8, 4.6}), QPoint(3, 5)) << "its name, beside the castle in front";
    EXPECT_EQ(tapped({4, 4.4}), QPoint(4, 4));
}

TEST_F(KingdomTest, LeadsToAnyPlaceAlsoFromTheCity) {
    GameManager::OpenCityView();
    time.Advance(0.5);
    GameManager::GoToMapCoordinates({345, 678}, Game::m_User->DisplayKingdomId());
    time.Advance(0.5);
    EXPECT_TRUE(GameManager::isKingdomViewActive());
    EXPECT_EQ(Shown(), (DisplayPosition{345, 678}));

    MapUIView &buttons = *MapUIView::Instance();
    buttons.CenterOnCastle();
    EXPECT_EQ(map->currentGridRefferencePoint, QPointF(home));
    buttons.JumpToWarZone();
    EXPECT_EQ(Shown(), (DisplayPosition{256, 512}));

    // Visits the landmarks in turn, skipping gaps in the list.
    Game::Places.KingdomLandmarks = {Landmark{1, {6200, 300}}, {}, Landmark{3, {6250, 400}}, {}};
    for (const QPointF place : {QPointF(6200, 300), {6250, 400}, {6200, 300}}) {
        buttons.JumpToLandmark();
        EXPECT_EQ(map->currentGridRefferencePoint, place);
    }
    Game::Places.KingdomLandmarks = {};
    buttons.JumpToLandmark();
    EXPECT_EQ(map->currentGridRefferencePoint, QPointF(6200, 300));
}

TEST_F(KingdomTest, StaysWhereItIsDuringALookIntoAnotherApp) {
    const QPointF place(home + QPoint(40, 80));
    for (const int minutes : {5, 500}) {
        map->CenterGridPosition(place);
        GameManager::Instance()->OnApplicationPause(true);
        PassHours(minutes * 60);
        GameManager::Instance()->OnApplicationPause(false);
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        EXPECT_EQ(GameManager::isKingdomViewActive(), minutes == 5) << "the city has news in the morning";
        EXPECT_EQ(map->currentGridRefferencePoint == place, minutes == 5);
    }
}

TEST_F(KingdomTest, LeadsToNoOtherKingdomWithTheNumberOfAnUnknownOne) {
    const auto known = std::exchange(Game::m_Kingdoms.kingdoms, {{12, 12, "Home"}, {3, 40, "Away"}});
    GameManager::GoToMapCoordinates(Game::m_Kingdoms.GetGridPositionFromRealKingdom({100, 200}, 40));
    time.Advance(1);
    EXPECT_EQ(map->currentGridRefferencePoint, QPointF(home));
    EXPECT_TRUE(ScreenManager::Instance()->Current) << "it says that there is none";
    Game::m_Kingdoms.kingdoms = known;
}

TEST_F(KingdomTest, LeadsToBattlefieldsWithHighNumbers) {
    GameManager::GoToMapCoordinates({345, 678}, 1100);
    time.Advance(0.5);
    EXPECT_EQ(Game::m_Kingdoms.GetRealKingdomId(GridPosition::Nearest(map->currentGridRefferencePoint)), 1100);
    EXPECT_EQ(Shown(), (DisplayPosition{345, 678}));
}

TEST_F(KingdomTest, AnArrivalIsNoLongerMarkedAfterALookAtTheCity) {
    map->HighlightTile(home, 3);
    time.Advance(0.3);
    EXPECT_GT(map->_highlight->opacity(), 0.5);
    GameManager::OpenCityView();
    time.Advance(5);
    GameManager::OpenKingdomView();
    time.Advance(0.5);
    EXPECT_EQ(map->_highlight->opacity(), 0);
}

TEST_F(KingdomTest, ArmiesClashWithTheMonsterThatTheyAttackUntilItIsBeaten) {
    if (!PerformanceManager::CanUseParticles()) GTEST_SKIP() << "not on slow devices";
    server.jobs.erase("marches"); // the neighbours'
    MarchManager::ClearMarches();
    const KingdomClashes &clashes = map->_scenery->clashes;
    const GridPosition place = home + QPoint(2, 2);
    const auto send = [&](March::Type type, double wait) {
        practice::ShowOnMap(server, practice::MakeMarch(server, type, json::value(server.world.user), home, place, 2));
        time.Advance(wait);
    };
    Stand<MonsterCacheResource>(place, {{"level", 3}});
    send(March::Type::Scout, 2.5);
    EXPECT_FALSE(clashes.IsAny());
    send(March::Type::AttackMonster, 1.5);
    EXPECT_FALSE(clashes.IsAny());
    practice::ClearTile(server, "monsters", place);
    time.Advance(1);
    EXPECT_TRUE(clashes.IsAny()) << "the monster was gone before the army came";
    time.Advance(2);
    EXPECT_FALSE(clashes.IsAny());
    send(March::Type::AttackMonster, 2.5);
    EXPECT_FALSE(clashes.IsAny()) << "nobody is left";
    for (const int king : {0, 9}) {
        Stand<WonderCacheResource>(place, {{"type", 27}, {"status", "contested"}, {"kingId", king}});
        send(March::Type::Attack, 2.5);
        EXPECT_EQ(clashes.IsAny(), king != 0) << "free buildings are taken without a fight";
    }
}

TEST_F(KingdomTest, TheOutcomeOfAFightWaitsWhileTheMapShowsIt) {
    if (!PerformanceManager::CanUseParticles()) GTEST_SKIP() << "not on slow devices";
    for (const bool isInSight : {true, false}) {
        UINotification::StopShowingNotifications();
        const DisplayPosition place =
            Game::m_Kingdoms.GetKingdomDisplayGridPosition(isInSight ? home : home + QPoint(100, 0));
        UINotification::Show("Quest complete", "Defeat monsters", "quests_icon"); // comes just before the report
        time.Advance(0.1);
        practice::DeliverReport(server, "monsterAttack",
                                {{"result", "victory"},
                                 {"location", {{"x", place.x}, {"y", place.y}}},
                                 {"monster", {{"level", 3}, {"type", 1}}}});
        const auto isTold = [] { return UINotification::Instance()->_notification->isVisible(); };
        time.Advance(1);
        EXPECT_EQ(isTold(), !isInSight);
        time.Advance(1);
        EXPECT_TRUE(isTold());
    }
}

TEST_F(KingdomTest, TheCompassPointsHome) {
    const auto *compass = Component::FindFirst<UIComponentMapHomeIndicator>();
    const auto from = [&](QPointF way) {
        map->CenterGridPosition(QPointF(home) + way + QPointF(0, 4)); // it measures from a point below the centre
        return compass->_button->isVisible() ? std::optional(std::lround(compass->_arrow->rotation())) : std::nullopt;
    };
    EXPECT_EQ(from({0, 6}), std::nullopt);
    EXPECT_EQ(from({0, -7}), 0);
    EXPECT_EQ(from({-7, 0}), 90);
    EXPECT_EQ(from({0, 7}), 180) << "the city lies straight below";
    EXPECT_EQ(from({7, 0}), -90);
    EXPECT_EQ(compass->_label->text(), "7 Km");
}

} // namespace
