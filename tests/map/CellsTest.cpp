#include "GameScene.h"
#include "core/GameManager.h"
#include "core/RemoteConfigManager.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/MapRequests.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"

namespace {

using namespace CellSubscriptionManager;

constexpr const char *subscribe = "map.mapHandler.subscribe", *unsubscribe = "map.mapHandler.unSubscribe";

struct CellsTest : GameScene {
    CellsTest() { EnterGame(); }

    std::vector<int> Zones(const char *route, std::size_t from = 0) {
        std::vector<int> zones;
        const auto &bodies = server.Received(route);
        for (std::size_t i = from; i < bodies.size(); ++i)
            for (const json::value &zone : Node(bodies[i])["zones"].Elements())
                zones.push_back(ConvertJson::ToInt32(zone));
        return zones;
    }

    std::map<int, int> told; // notifications by cell
    Subscription listening = CellChanged.Subscribe([this](QPoint cell) { ++told[GetCellId(cell)]; });
};

TEST_F(CellsTest, CellsHaveNumbers) {
    const std::tuple<GridPosition, QPoint, int> cases[] = {
        {{7, 15}, {0, 0}, 0}, {{8, 15}, {1, 0}, 1}, {{0, 16}, {0, 1}, 2048}, {{16383, 0}, {2047, 0}, 2047}};
    for (const auto &[place, cell, id] : cases) {
        EXPECT_EQ(GridToCell(place), cell);
        EXPECT_EQ(GetCellId(cell), id);
        EXPECT_EQ(CellOfId(id), cell);
    }
    EXPECT_EQ(GridToCell({-1, -1}), QPoint(-1, -1));
}

TEST_F(CellsTest, TheViewIsFollowedCellByCell) {
    FollowView({1000, 2000}, {4, 8}); // from 988 to 1012 and from 1976 to 2024: columns 123 to 126, rows 123 to 126
    time.Advance(1);
    const auto id = [](int x, int y) { return GetCellId({x, y}); };
    EXPECT_THAT(Zones(subscribe),
                testing::ElementsAre(id(125, 125), id(124, 125), id(125, 124), id(125, 126), id(126, 125), id(124, 124),
                                     id(124, 126), id(126, 124), id(126, 126), id(123, 125), id(125, 123), id(123, 124),
                                     id(123, 126), id(124, 123), id(126, 123), id(123, 123)))
        << "from the middle outwards";
    EXPECT_EQ(ToText(*server.Received(subscribe)[0]),
              R"({"zones":[)" + std::to_string(id(125, 125)) + R"(],"firstSubscribe":true})");
    EXPECT_FALSE(Node(server.Received(subscribe)[1])["firstSubscribe"]);
    EXPECT_TRUE(IsLoaded({125, 124}));
    EXPECT_FALSE(IsLoaded({127, 124}));
    EXPECT_EQ(told.size(), 16u);
    EXPECT_EQ(told[id(125, 124)], 1) << "for all that a push brings";

    FollowView({998, 2007}, {4, 8}); // within the same cells
    time.Advance(1);
    EXPECT_EQ(server.Received(subscribe).size(), 16u);

    server.AnswerOnce(subscribe, R"({"code":500})");
    FollowView({1008, 2000}, {4, 8});
    time.Advance(1);
    EXPECT_THAT(Zones(subscribe, 16), testing::ElementsAre(id(127, 125), id(127, 124), id(127, 126), id(127, 123)));
    EXPECT_THAT(Zones(unsubscribe), testing::ElementsAre(id(123, 123), id(123, 124), id(123, 125), id(123, 126)));
    EXPECT_FALSE(IsLoaded({123, 123}));
    EXPECT_TRUE(IsLoaded({127, 123}));
    EXPECT_FALSE(IsLoaded({127, 125}));

    LeaveView(); // for a look into the city
    time.Advance(50);
    FollowView({1008, 2000}, {4, 8});
    time.Advance(50);
    EXPECT_THAT(Zones(subscribe, 20), testing::ElementsAre(id(127, 125))) << "only what has failed to load";
    EXPECT_TRUE(IsLoaded({127, 125}));
    LeaveView();
    time.Advance(61);
    EXPECT_EQ(Zones(unsubscribe).size(), 4u + 16u);
    EXPECT_TRUE(Node(server.Received(unsubscribe).back())["lastUnsubscribe"]);
    EXPECT_FALSE(IsLoaded({125, 124}));
    EXPECT_EQ(GameManager::BottomLoaders, 0);
}

TEST_F(CellsTest, WhoMovesOnDoesNotWaitForWhatWasLeftBehind) {
    RemoteConfigManager::ParallelMapSubscribeRequests = 3;
    server.AnswerAlways(subscribe, ""); // a slow server
    FollowView({1000, 2000}, {4, 8});
    time.Advance(1);
    EXPECT_EQ(server.Received(subscribe).size(), 3u);
    FollowView({3000, 2000}, {4, 8});
    time.Advance(1);
    const std::vector<int> zones = Zones(subscribe, 3);
    EXPECT_EQ(zones.size(), 3u);
    for (const int zone : zones) EXPECT_GT(CellOfId(zone).x(), 300);
    server.AnswerAlways(subscribe, R"({"code":200})");
    time.Advance(10);
    EXPECT_EQ(server.Received(subscribe).size(), 3u + 16u);
    EXPECT_EQ(GameManager::BottomLoaders, 0);
}

TEST_F(CellsTest, TheWorldEndsAtItsEdge) {
    FollowView({2, 3}, {4, 8});
    time.Advance(1);
    EXPECT_THAT(Zones(subscribe), testing::UnorderedElementsAre(0, 1, 2048, 2049));
}

TEST_F(CellsTest, ANewSessionSubscribesAnew) {
    FollowView({1000, 2000}, {4, 8});
    time.Advance(1);
    GameManager::InitGame();
    EXPECT_FALSE(IsLoaded({125, 124}));
    FollowView({1000, 2000}, {4, 8}); // too early
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(server.Received(subscribe).size(), 16u);
    FollowView({1000, 2000}, {4, 8});
    time.Advance(1);
    EXPECT_EQ(server.Received(subscribe).size(), 32u);
    EXPECT_TRUE(Node(server.Received(subscribe)[16])["firstSubscribe"]);
}

TEST_F(CellsTest, ThePracticeWorldIsInhabited) {
    const User &user = *Game::m_User;
    FollowView(QPointF(user.GridPosition()), {30, 40});
    time.Advance(20);
    const MapRecord home = GetMapCachedResourceForGridPosition(user.GridPosition());
    ASSERT_TRUE(home);
    EXPECT_EQ(home->OwnerID, user.Id);
    EXPECT_EQ(home->DistanceToPlayer(), 0);
    EXPECT_FALSE(MarchManager::Marches().empty());
    using Type = MapCacheResource::ResourceType;
    for (const Type type : {Type::Stone, Type::Silver, Type::Monster, Type::Fort}) {
        const std::vector<MapRecord> found = GetAllResourcesOfType(type, 0, 0);
        ASSERT_GT(found.size(), 5u) << int(type);
        EXPECT_LE(found.front()->DistanceToPlayer(), found.back()->DistanceToPlayer());
        for (const MapRecord &record : found) EXPECT_EQ((record->GridPosition.x + record->GridPosition.y) % 2, 0);
        const int level = found.back()->Level;
        for (const MapRecord &record : GetAllResourcesOfType(type, level, user.KingdomId))
            EXPECT_EQ(record->Level, level);
    }
    EXPECT_TRUE(GetAllResourcesOfType(Type::Monster, 0, user.KingdomId + 1).empty());
}

} // namespace
