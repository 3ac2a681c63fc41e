#include "GameScene.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapDoors.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/places/UIModalBookmarks.h"
#include "map/places/UISearchMapPopup.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/OwnMarches.h"
#include "practice/Armies.h"
#include "practice/Land.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

TEST(Coordinates, OnlyAWholePlaceCanBePasted) {
    using Form = UIComponentGoToCoordinates;
    EXPECT_THAT(Form::IsCoords("~#12:100:200~").value(), testing::ElementsAre(12, 100, 200));
    EXPECT_TRUE(Form::IsCoords("#12:0:1023"));
    EXPECT_THAT(Form::IsCoords("Help at [K:12  X:100  Y:200]!").value(), testing::ElementsAre(12, 100, 200));
    EXPECT_THAT(Form::IsCoords("集合#12：１００：۲۰۰").value(), testing::ElementsAre(12, 100, 200));
    for (const char *text :
         {"", "~~", "12:100:200", "~#12:100~", "~#12:abc:200~", "#12:600:20", "#12:1:99999999999", "#12:-1:2"})
        EXPECT_FALSE(Form::IsCoords(text)) << text;
}

struct SearchTest : GameScene {
    SearchTest() {
        EnterGame();
        server.Schedule("marches", 1e6, [] {}); // keeps the neighbours from hunting
        GameManager::OpenKingdomView();
        time.Advance(3);
        ScreenManager::Instance()->OpenScreen<UISearchMapPopup>("Popup - Search Map",
                                                                [this](UISearchMapPopup &opened) { popup = &opened; });
        time.Advance(1);
    }
    GridPosition Search() {
        popup->_search->Click();
        time.Advance(1);
        return GridPosition::Nearest(KingdomGridHandler::Instance()->currentGridRefferencePoint);
    }
    UISearchMapPopup *popup = nullptr;
};

TEST_F(SearchTest, OpensOverTheMapFromTheCityEveryTime) {
    for (const int level : {3, 4}) {
        GameManager::OpenCityView();
        time.Advance(1);
        ASSERT_FALSE(popup->IsShown());
        MapDoors::OpenSearch(MapCacheResource::ResourceType::Food, level);
        time.Advance(1);
        EXPECT_TRUE(popup->IsShown() && GameManager::isKingdomViewActive());
        EXPECT_EQ(popup->_level->Value(), level);
    }
}

TEST_F(SearchTest, BeginsAtTheLevelThatThePlayerHasChosenAndNotAtAQuests) {
    using Type = MapCacheResource::ResourceType;
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 8;
    const auto levelAt = [this](Type type, int quest = 0) {
        popup->Close();
        time.Advance(1);
        MapDoors::OpenSearch(type, quest);
        time.Advance(1);
        return popup->_level->Value();
    };
    EXPECT_EQ(levelAt(Type::Monster, 2), 2);
    EXPECT_EQ(levelAt(Type::Monster), 8) << "the strongest one defeated";
    popup->_level->addButton->Click();
    EXPECT_EQ(levelAt(Type::Food, 3), 3);
    popup->_level->addButton->Click();
    EXPECT_EQ(levelAt(Type::Monster, 1), 1);
    EXPECT_EQ(levelAt(Type::Wood), 4);
    EXPECT_EQ(levelAt(Type::Monster), 9);
    GameManager::PlayerChanged();
    EXPECT_EQ(levelAt(Type::Monster), 8);
}

TEST_F(SearchTest, BeginsWithTheStrongestFortThatThePlayersRallyCanBeat) {
    const auto hall = static_cast<std::size_t>(*GameManager::GetBuildingTileId(BuildingsTypes::HALL_OF_WAR));
    for (const auto &[hallLevel, fortLevel] : {std::pair(5, 1), {10, 3}, {30, 4}}) {
        Game::City.m_Buildings[hall]->Level = hallLevel;
        popup->Select(MapCacheResource::ResourceType::Food);
        popup->Select(MapCacheResource::ResourceType::Fort);
        EXPECT_EQ(popup->_level->Value(), fortLevel) << hallLevel;
    }
}

TEST_F(SearchTest, LeadsOnlyToAPlaceThatExists) {
    popup->Close();
    time.Advance(1);
    MapDoors::OpenCoordinates();
    time.Advance(1);
    auto *form = Component::FindFirst<UIComponentGoToCoordinates>();
    ASSERT_TRUE(form);
    form->xInput->setText("600");
    form->yInput->setText("20");
    Tap(form->goButton);
    EXPECT_TRUE(form->errorOutput->text().contains("511")) << form->errorOutput->text().toStdString();
    form->xInput->setText("[K:112  X:30  Y:40]"); // pasted as a whole
    form->xInput->editingFinished();
    EXPECT_EQ(form->errorOutput->text(), "") << "it was about the former place";
    Tap(form->goButton);
    EXPECT_FALSE(form->isVisible());
    EXPECT_EQ(GridPosition::Nearest(KingdomGridHandler::Instance()->currentGridRefferencePoint),
              Game::m_Kingdoms.GetGridPosition({30, 40}, 112));
}

TEST_F(SearchTest, ABookmarksNameStaysUntilItIsSaved) {
    popup->Close();
    time.Advance(1);
    UIModalBookmarks::OpenFor({20, 30}, "Kim", Bookmark::AvatarType::Friend, false);
    time.Advance(1);
    auto *window = Component::FindFirst<UIModalBookmarks>();
    ASSERT_TRUE(window);
    window->nameInput->setText("Old mill");
    server.AnswerOnce("city.bookmarkHandler.save", R"({"code":500})");
    for (const bool isRefused : {true, false}) {
        Tap(window->confirmButton);
        time.Advance(1);
        EXPECT_EQ(window->IsShown(), isRefused);
    }
    EXPECT_EQ(Game::Places.m_Bookmarks.back().Name, "Old mill");
}

TEST_F(SearchTest, ABookmarkShowsThatItsNameWasCut) {
    popup->Close();
    for (const auto &[name, proposal] :
         {std::pair("Hanging Gardens", "Hanging Gar…"), {"Town of the South", "Town of the…"}, {"塔", "塔 20:30"}}) {
        UIModalBookmarks::OpenFor({20, 30}, name, Bookmark::AvatarType::Favorites, false);
        time.Advance(1);
        EXPECT_EQ(Component::FindFirst<UIModalBookmarks>()->nameInput->text(), proposal);
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
}

TEST_F(SearchTest, FindsWhatIsNearTheCityFromAnyPlaceAndOnASlowLine) {
    const GridPosition field = Game::m_User->GridPosition() + QPoint(14, -52); // gold is found nowhere else
    practice::ListOf(server.world, practice::CellAt(field), "resources")
        .push_back({{"x", field.x}, {"y", field.y}, {"type", 6}, {"level", 3}, {"quantity", 900}});
    for (const auto &[kingdom, level] : {std::pair(112, 3), {113, 2}}) {
        popup->Select(MapCacheResource::ResourceType::GoldKvK, level);
        server.connector.delay = 0;
        KingdomGridHandler::Instance()->CenterGridPosition({40, 60}, kingdom);
        time.Advance(2);
        server.connector.delay = 0.4;
        popup->_search->Click();
        time.Advance(5);
        EXPECT_EQ(GridPosition::Nearest(KingdomGridHandler::Instance()->currentGridRefferencePoint), field) << kingdom;
    }
}

TEST_F(SearchTest, TheMapMovesOnlyWhereThePlayerSeesIt) {
    KingdomGridHandler &map = *KingdomGridHandler::Instance();
    map.CenterGridPosition({40, 60}, 112); // not loaded yet
    server.connector.delay = 1;
    const QPointF before = map.currentGridRefferencePoint;
    popup->_search->Click();
    ScreenManager::Instance()->OpenScreen("Inventory");
    time.Advance(8);
    EXPECT_EQ(map.currentGridRefferencePoint, before);
    ScreenManager::Instance()->Hide();
    time.Advance(8);
    EXPECT_NE(map.currentGridRefferencePoint, before) << "the result is still wanted";
}

TEST_F(SearchTest, NoMonsterIsDeniedBeforeTheServersHaveLooked) {
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 60;
    Game::SearchMapConfig.Level = 60;
    Game::SearchMapConfig.Distance = 0; // all that is loaded is too far away
    popup->Select(MapCacheResource::ResourceType::Monster, 5);
    server.connector.work = 15;
    UINotification::StopShowingNotifications();
    Search();
    time.Advance(9);
    const auto *notice = UINotification::Instance()->_notification.Get();
    EXPECT_FALSE(notice->isVisible()) << notice->Description().toStdString();
    EXPECT_TRUE(popup->_search->loading());
    time.Advance(10);
    EXPECT_FALSE(popup->_search->loading());
}

TEST_F(SearchTest, EachTapLeadsToTheNextAndNeverToWhatIsGone) {
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 20;
    popup->Select(MapCacheResource::ResourceType::Monster, 9);
    const auto level = [](GridPosition place) {
        const MapRecord found = CellSubscriptionManager::GetMapCachedResourceForGridPosition(place);
        return found && dynamic_cast<const MonsterCacheResource *>(found.get()) ? found->Level : 0;
    };
    const GridPosition first = Search();
    EXPECT_EQ(level(first), 9);
    const GridPosition second = Search();
    EXPECT_EQ(level(second), 9);
    EXPECT_NE(first, second);
    int others = 0;
    while (others < 99 && Search() != first) ++others;
    EXPECT_EQ(Search(), second) << "round again";

    server.Push("onRefreshTile", QString(R"({"emptyTile":{"x":%1,"y":%2}})").arg(second.x).arg(second.y).toStdString());
    time.Advance(0.1);
    EXPECT_EQ(level(second), 0);
    int left = 1;
    while (left < 99 && Search() != first) ++left;
    EXPECT_EQ(left, others + 1);

    Game::Marches.Armies.emplace_back().Way = {Game::m_User->GridPosition(), first};
    for (int i = 0; i < left + 2; ++i) EXPECT_NE(Search(), first) << "for the next army";
}

TEST_F(SearchTest, TheNextTapLeadsPastAMonsterThatOthersAreAboutToAttack) {
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 20;
    const auto search = [this](int level) {
        popup->Select(MapCacheResource::ResourceType::Monster, level);
        return Search();
    };
    const GridPosition first = search(9), next = Search();
    search(10);
    EXPECT_EQ(search(9), first);
    const json::object march{{"id", 1}, {"userId", 2}, {"xFinish", next.x}, {"yFinish", next.y}, {"time_left", 60}};
    server.Push("onMap", {{"refreshMarch", march}});
    time.Advance(0.1);
    EXPECT_NE(Search(), next);

    popup->Select(MapCacheResource::ResourceType::Fort);
    const GridPosition fort = Search();
    const json::object target{{"type", "Fort"}, {"coordinates3D", practice::DisplayedPlace(fort)}};
    server.Push("onRefreshRally", {{"owner", {{"id", 9}, {"allianceId", 7}}}, {"target", target}});
    time.Advance(0.1);
    EXPECT_NE(Search(), fort) << "a rally is preparing for it";
}

TEST_F(SearchTest, GatherersComeToFullFieldsFirst) {
    const auto search = [this] {
        popup->Close();
        time.Advance(1);
        MapDoors::OpenSearch(MapCacheResource::ResourceType::Food, 1);
        time.Advance(1);
        return Search();
    };
    const GridPosition field = search();
    EXPECT_EQ(search(), field);
    const int level = CellSubscriptionManager::GetMapCachedResourceForGridPosition(field)->Level;
    server.Push("onRefreshTile",
                {{"resource", {{"x", field.x}, {"y", field.y}, {"type", 4}, {"level", level}, {"quantity", 1000}}}});
    const TroopsData all = Game::UserTroops.Value();
    TroopsData few;
    few.AddTroop(1, 1, 10);
    Game::UserTroops.Set(few);
    EXPECT_EQ(search(), field) << "it still has enough for them";
    Game::UserTroops.Set(all);
    EXPECT_NE(search(), field);
    int others = 0;
    while (others < 99 && Search() != field) ++others;
    EXPECT_LT(others, 99) << "it comes last";
}

} // namespace
