#include "GameScene.h"
#include "bonuses/Booster.h"
#include "map/KingdomTile.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "map/MapEvents.h"
#include "map/MapObjects.h"
#include "map/Minimap.h"
#include "map/PlayerMap.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"

namespace {

struct MapCommandsTest : GameScene {
    MapCommandsTest() { EnterGame(); }

    template<class T> static Routine<> Store(Routine<T> routine, std::optional<T> *result) {
        result->emplace(co_await routine);
    }
    template<class T> std::optional<T> Await(Routine<T> routine, double seconds = 1) {
        std::optional<T> result;
        const Routine<> storing = Store(std::move(routine), &result);
        time.Advance(seconds);
        return result;
    }
    static std::string Holders(bool isSuper) {
        std::string holders;
        for (const auto &[id, title] : Game::GetWonderTitles(isSuper))
            if (title.AssignedPlayer) holders += std::to_string(id) + title.AssignedPlayer->UserName.toStdString();
        return holders;
    }
};

TEST_F(MapCommandsTest, TitlesHaveHolders) {
    int told = 0;
    const Subscription updates = GameManager::UpdateWonderTitles.Subscribe([&told] { ++told; });
    const auto ask = [this](const char *reply) {
        server.AnswerOnce("city.wonderHandler.getAssignableTitles", reply);
        Await(GameManager::GetWonderTitles(12));
    };
    ask(R"({"code":200,"msg":{"titles":[{"titleId":2,"kingdomId":12,"userId":9,"userName":"Kim"},{"titleId":88,"userName":"Lee"},
            {"titleId":3,"kingdomId":500,"userName":"Max"},{"titleId":4,"kingdomId":12,"userId":0,"userName":""}]}})");
    EXPECT_EQ(Holders(false) + "/" + Holders(true), "2Kim/3Max");
    ask(R"({"code":500})");
    ask(R"({"code":200,"msg":{}})");
    EXPECT_EQ(Holders(false) + "/" + Holders(true), "2Kim/3Max") << "a refusal says nothing of them";
    EXPECT_EQ(told, 1);
    ask(R"({"code":200,"msg":{"titles":[]}})");
    EXPECT_EQ(Holders(false) + Holders(true), "");
    EXPECT_EQ(told, 2);

    std::vector<bool> results;
    GameManager::AssignTitle(12, 4712, 4, [&](bool isAssigned) { results.push_back(isAssigned); });
    time.Advance(1);
    server.AnswerOnce("city.wonderHandler.assignTitle", R"({"code":500})");
    GameManager::AssignTitle(12, 4713, 4, [&](bool isAssigned) { results.push_back(isAssigned); });
    time.Advance(1);
    EXPECT_THAT(results, testing::ElementsAre(true, false));
    Await(GameManager::GetWonderTitles(12));
    EXPECT_EQ(Holders(false), "4Bertram");
}

TEST_F(MapCommandsTest, MockingTitlesWeakenTheirHolders) {
    const WonderTitle *buffoon = Game::GetWonderTitles(false).Find(10);
    ASSERT_TRUE(buffoon);
    EXPECT_EQ(UIComponentWonderTitle::BonusesText(*buffoon, ", "), "Troop Attack -5%");
}

TEST_F(MapCommandsTest, BookmarksAreKeptOnceTheServersHaveThem) {
    const auto names = [] {
        QString all;
        for (const Bookmark &bookmark : Game::Places.m_Bookmarks)
            all += bookmark.Name + QString::number(bookmark.Slot) + " ";
        return all;
    };
    Game::Places.m_Bookmarks = {{1, Bookmark::AvatarType::Friend, 5, "Kim"},
                                {2, Bookmark::AvatarType::Enemy, 6, "Lee"}};
    server.AnswerOnce("city.bookmarkHandler.save", R"({"code":500})");
    GameManager::SaveBookmark(7, 1, "Max", 0);
    time.Advance(1);
    EXPECT_EQ(names(), "Kim1 Lee2 ");
    server.AnswerOnce("city.bookmarkHandler.save", R"({"code":200,"msg":{"slot":4}})");
    GameManager::SaveBookmark(7, 1, "Max", 0);
    time.Advance(1);
    EXPECT_EQ(names(), "Kim1 Lee2 Max4 ");
    EXPECT_FALSE(Node(server.Received("city.bookmarkHandler.save").back())["slot"]);
    server.AnswerOnce("city.bookmarkHandler.save", R"({"code":200,"msg":{}})");
    GameManager::SaveBookmark(5, 2, "Ann", 1);
    time.Advance(1);
    EXPECT_EQ(names(), "Lee2 Max4 Ann1 ");
    GameManager::SaveBookmark(5, 2, "Eve", 1);
    time.Advance(1);
    EXPECT_EQ(names(), "Lee2 Max4 Eve1 ") << "also if the reply repeats the slot";
    GameManager::DeleteBookmark(2);
    time.Advance(1);
    EXPECT_EQ(names(), "Max4 Eve1 ");
}

TEST_F(MapCommandsTest, ATeleportMovesTheCityOnlyWhenTheServersDo) {
    const GridPosition home = Game::m_User->GridPosition();
    const GridPosition place = home + QPoint(2, 512);
    Game::ActiveBoosts.clear();
    Game::AddActiveBoost(Booster(900, 0, Booster::peaceShield, false));
    Game::m_Items.RefreshOwnedItem(155, 1);
    const Item teleport = *Game::m_Items.GetItem(155);
    for (const char *reply : {R"({"code":500,"msg":{"errorMessage":"active marches"}})", R"({"code":1004})"}) {
        server.AnswerOnce("city.cityHandler.useItem", reply);
        GameManager::StartTeleport(place, teleport, false);
        time.Advance(1);
        EXPECT_EQ(Game::m_User->GridPosition(), home);
        EXPECT_EQ(Game::ActiveBoosts.size(), 1u);
    }
    server.world.player["items"].as_object()["155"] = 1;
    GameManager::StartTeleport(place, teleport, false);
    time.Advance(1);
    EXPECT_EQ(Game::m_User->GridPosition(), place);
}

TEST_F(MapCommandsTest, TheMinimapKnowsWondersAndTheBattlefield) {
    server.world.LeaveAlliance(); // works without an alliance, too
    EXPECT_TRUE(Await(GameManager::GetMinimapWonders(12))->IsOk());
    ASSERT_EQ(Game::MiniMapWonders.size(), 9u);
    EXPECT_EQ(Game::MiniMapWonders[0].TypeId, 1);
    EXPECT_EQ(Game::MiniMapWonders[0].Coordinates, (DisplayPosition{256, 512}));
    server.AnswerOnce("city.wonderHandler.getWonders", R"({"code":500})");
    EXPECT_FALSE(Await(GameManager::GetMinimapWonders(12))->IsOk());
    EXPECT_EQ(Game::MiniMapWonders.size(), 9u);

    server.AnswerOnce("city.battlefieldHandler.getMiniMap",
                      R"({"code":200,"msg":{"allianceMembers":[{"id":9,"x":30,"y":42}],"battlefieldBuildings":{
                          "wonders":[{"type":27,"allianceId":7,"timeLeft":9,"occupyingStartedAt":"2024-03-05T00:00:00.000Z"}],
                          "resources":[{"allianceId":7}],"gatherings":[{"coordinates":{"x":5,"y":7}}]}}})");
    EXPECT_TRUE(Await(GameManager::GetMiniMapBuildings(600))->IsOk());
    std::string buildings;
    for (const MiniMapBuilding &building : Game::MiniMapBuildings)
        buildings += std::to_string(int(building.Type)) + (building.IsOccupied() ? "+" : "-")
                     + (building.OwnedByUserAlliance() ? "own" : "") + (building.HasTimer() ? "timer" : "") + " ";
    EXPECT_EQ(buildings, "1+ 2- 0+owntimer 3- ");
    EXPECT_EQ(Game::MiniMapBuildings[3].Coordinates, (DisplayPosition{30, 42}));
    server.AnswerOnce("city.battlefieldHandler.getMiniMap", R"({"code":500})");
    EXPECT_FALSE(Await(GameManager::GetMiniMapBuildings(600))->IsOk());
    EXPECT_TRUE(Game::MiniMapBuildings.empty());
}

TEST_F(MapCommandsTest, TheServersPushTheMapUntilAMinuteAfterItWasShown) {
    GameManager::OpenKingdomView();
    ASSERT_TRUE(PassUntil([this] { return !server.Received("map.mapHandler.subscribe").empty(); }));
    time.Advance(1);
    EXPECT_TRUE(server.Received("map.mapHandler.unSubscribe").empty());
    GameManager::OpenCityView();
    time.Advance(62);
    const auto &left = server.Received("map.mapHandler.unSubscribe");
    ASSERT_EQ(left.size(), 1u);
    EXPECT_TRUE(ConvertJson::ToBoolean(Node(left[0])["lastUnsubscribe"]));
    EXPECT_TRUE(server.world.watchedCells.empty());
    EXPECT_EQ(GameManager::BottomLoaders, 0);
}

TEST(Kingdoms, PlacesHaveNamesForPlayersAndForTheServers) {
    KingdomsHandler kingdoms;
    kingdoms.kingdoms = {{33, 107, "Ashford"}};
    EXPECT_EQ(kingdoms.GetDisplayCoordinatesWithKingdomString(GridPosition{600, 1030}), "[S:107  X:88  Y:6]");
    EXPECT_EQ(kingdoms.Get3DCoordinatesForChat({600, 1030}), "~#107:88:6~");
    EXPECT_EQ(kingdoms.GetGridPosition({88, 6}, 107), (GridPosition{600, 1030}));
    EXPECT_EQ(kingdoms.GetGridPosition({88, 6}, 108), GridPosition());
    EXPECT_EQ(kingdoms.GetRealKingdomId({511, 1023}), 0);
    EXPECT_EQ(KingdomsHandler::GetGridPositionAsInt({5, 3}), 49157);
    EXPECT_EQ(KingdomsHandler::GetGridPostionAsVector2(49157), (GridPosition{5, 3}));
    EXPECT_EQ(kingdoms.GetDisplayKingdomName(33) + kingdoms.GetDisplayKingdomName(34), "Ashford34");
    EXPECT_EQ(kingdoms.GetDisplayKingdomName(600), "Duel Town*");
    EXPECT_TRUE(kingdoms.IsKingdomDefined(600) && kingdoms.IsKingdomDefined(33) && !kingdoms.IsKingdomDefined(34));
}

TEST(Forts, DressForTheSeason) {
    using Fort = MonsterFortCacheResource;
    using Type = FortDetails::Type;
    const std::tuple<Type, int, EventTheme, int, const char *, const char *> cases[] = {
        {Type::Normal, 3, EventTheme::Generic, 1, "map_fort", "fort_icon"},
        {Type::Normal, 3, EventTheme::stPatrick, 1, "map_fort_stpatrick", "stpatrick_fort_icon"},
        {Type::Normal, 3, EventTheme::Chinese, 1, "map_fort", "chinese_fort_icon"},
        {Type::SuperWonder, 3, EventTheme::Halloween, 2, "map_fort_super", "fort_icon_super"},
        {Type::FortsAssaultGeneric, 3, EventTheme::Generic, 20, "map_fort_fortsassaultgeneric_3",
         "fort_icon_fortsassaultgeneric3"},
        {Type::Guardian, 3, EventTheme::Generic, 12, "map_fort_guardian_12", "fort_icon_guardian"}};
    for (const auto &[type, level, theme, id, picture, icon] : cases) {
        EXPECT_EQ(Fort::GetFortMapSpriteName(type, level, theme, id), picture);
        EXPECT_EQ(Fort::GetFortUISpriteName(type, level, theme), icon);
    }
    EXPECT_EQ(Fort::GetFortType(12), Type::Guardian);
    EXPECT_EQ(Fort::GetFortType(21), Type::Guardian);
    EXPECT_EQ(Fort::GetFortType(20), Type::FortsAssaultGeneric);
}

} // namespace
