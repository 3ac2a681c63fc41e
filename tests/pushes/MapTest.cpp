// Pushes about the kingdom map and its marches.
#include "PushTest.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapEvents.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"

namespace {

using CellSubscriptionManager::CellChanged, CellSubscriptionManager::GetMapCachedResourceForGridPosition;

// The view covers the cells around 6160, 48, which are empty.
struct MapPushTest : PushTest {
    MapPushTest() {
        server.AnswerAlways("map.mapHandler.subscribe", R"({"code":200})");
        CellSubscriptionManager::FollowView({6160, 48}, {16, 32});
        time.Advance(1);
        Listen("CellChanged", CellChanged);
    }

    // Describes the object at 6160, 42.
    template<class T, class Show> static std::function<std::string()> At(Show show) {
        return [show]() -> std::string {
            const MapRecord record = GetMapCachedResourceForGridPosition({6160, 42});
            if (!record) return "nothing";
            const T *object = dynamic_cast<const T *>(record.get());
            return object ? show(*object) : "another";
        };
    }
};

TEST_F(MapPushTest, EveryKindOfObjectIsKeptAndRefreshed) {
    const auto castle = At<CastleCacheResource>([](const CastleCacheResource &c) {
        return Text(c.OwnerID, c.OwnerName.toStdString(), c.Level, c.AllianceAcronym.toStdString(), c.Power,
                    c.HasShield, c.HasFire, c.HasSmoke, c.SkinId.toStdString(), c.TitleIds.size());
    });
    const auto wonder = At<WonderCacheResource>([](const WonderCacheResource &w) {
        return Text(w.TypeId, int(w.Status), w.ExpireAt.has_value(), w.GetMapName().replace("\n", "/").toStdString());
    });
    const auto tile = At<GatherPointCacheResource>([](const GatherPointCacheResource &t) {
        return Text(int(t.MapResourceType()), t.Level, t.ResourceQuantity, t.OutpostRuins.has_value());
    });
    const auto gathering = At<GatheringCacheResource>([](const GatheringCacheResource &g) {
        return Text(int(g.MapResourceType()), g.Level, g.OwnerName.toStdString(), g.AmountLeft, g.Items.size(),
                    g.OutpostRuins.has_value(), g.UserAllianceId);
    });
    const auto monster =
        At<MonsterCacheResource>([](const MonsterCacheResource &m) { return Text(m.Level, m.Name().toStdString()); });
    const auto fort = At<MonsterFortCacheResource>([](const MonsterFortCacheResource &f) {
        return Text(int(f.Type), f.Level, f.Name().toStdString(), f.GetSpriteName().toStdString(),
                    f.GetRemainingTime() > 0);
    });
    const auto wagon =
        At<WagonCacheResource>([](const WagonCacheResource &w) { return Text(w.UserId, w.Points, w.IsNotOccupied()); });
    const auto centre = At<ResourceCenterCacheResource>([](const ResourceCenterCacheResource &c) {
        return Text(c.OwnerName.toStdString(), c.GetMapSpriteName().toStdString(), c.GetQuantity());
    });
    const auto refresh = [](const char *payload, std::function<std::string()> state, const char *expected) {
        return Row{"onRefreshTile", payload, std::move(state), expected, "CellChanged"};
    };
    Check({
        refresh(
            R"({"castle":{"x":6160,"y":42,"id":9,"name":"Kim","level":7,"allianceId":7,"allianceAcronym":"ABC","power":1200,"castleState":"shield","activeSkin":"612","titles":{"12":2}}})",
            castle, "9 Kim 7 ABC 1200 1 0 0 612 1"),
        refresh(R"({"castle":{"x":6160,"y":42,"level":8,"power":null}})", castle, "9 Kim 8 ABC 1200 1 0 0  0"),
        refresh(R"({"castle":{"x":6160,"y":42,"allianceId":0,"castleState":"fire"}})", castle,
                "9 Kim 8  1200 0 1 0  0"),
        refresh(R"({"castle":{"x":6160,"y":42,"castleState":null}})", castle, "9 Kim 8  1200 0 0 0  0"),
        refresh(R"({"castle":{"x":6160,"y":42,"allianceId":7,"allianceAcronym":"ABC"}})", castle,
                "9 Kim 8 ABC 1200 0 0 0  0"),
        refresh(R"({"castle":{"x":6160,"y":42,"level":9,"allianceId":null,"allianceAcronym":null}})", castle,
                "9 Kim 9 ABC 1200 0 0 0  0"),
        refresh(R"({"castle":{"x":6160,"y":42,"id":9,"allianceId":null,"allianceAcronym":null}})", castle,
                "9 Kim 9  1200 0 0 0  0"),
        refresh(R"({"wonder":{"x":6160,"y":42,"type":22,"status":"contested","expireAt":"2030-01-01T00:00:00.000Z"}})",
                wonder, "22 1 1 Nobody holds the Crystal Spring"),
        refresh(
            R"({"wonder":{"x":6160,"y":42,"kingId":9,"name":"Kim","allianceId":7,"allianceAcronym":"ABC","allianceName":"Abc","status":"?"}})",
            wonder, "22 1 0 Kim/<ABC> Abc"),
        refresh(R"({"wonder":{"x":6160,"y":42,"kingId":null,"name":null,"allianceName":"Abc"}})", wonder,
                "22 1 0 Kim/<ABC> Abc"),
        refresh(R"({"wonder":{"x":6160,"y":42,"kingId":null,"name":null,"status":"protected"}})", wonder,
                "22 0 0 Nobody holds the Crystal Spring"),
        refresh(R"({"wonder":{"x":6160,"y":42,"kingId":9,"name":"Kim","allianceId":null,"status":"contested"}})",
                wonder, "22 1 0 Kim"),
        refresh(R"({"wonder":{"x":6160,"y":42,"kingId":0,"name":null,"allianceId":0}})", wonder,
                "22 1 0 Nobody holds the Crystal Spring"),
        refresh(R"({"resource":{"x":6160,"y":42,"type":14,"level":2,"player":{"name":"Kim"}}})", tile, "10 2 -1 1"),
        refresh(R"({"resource":{"x":6160,"y":42,"type":3,"quantity":5000}})", tile, "3 2 5000 1"),
        refresh(
            R"({"gathering":{"x":6160,"y":42,"resourceType":4,"resourceLevel":2,"userId":9,"userName":"Kim","userAllianceId":7,"amountLeft":900,"items":[1],"player":{"name":"Kim"}}})",
            gathering, "4 2 Kim 900 1 1 7"),
        refresh(R"({"gathering":{"x":6160,"y":42,"amountLeft":800,"items":{}}})", gathering, "4 2 Kim 800 1 0 7"),
        refresh(R"({"gathering":{"x":6160,"y":42,"userId":5,"userName":"Lee","userAllianceId":null}})", gathering,
                "4 2 Lee 800 1 0 0"),
        refresh(R"({"monster":{"x":6160,"y":42,"level":4,"type":1}})", monster, "4 Ogre"),
        refresh(R"({"monster":{"x":6160,"y":42,"type":2}})", monster, "-1 Titan Monster"),
        refresh(R"({"fort":{"x":6160,"y":42,"level":3,"type":12}})", fort, "4 3 Old Watchman map_fort_guardian_12 0"),
        refresh(R"({"fort":{"x":6160,"y":42,"level":3,"type":20,"expireAt":"2024-03-06T00:00:00.000Z"}})", fort,
                "20 3 Ancient Fort map_fort_fortsassaultgeneric_3 1"),
        refresh(R"({"wagon":{"x":6160,"y":42,"userId":9,"pointsRemaining":40}})", wagon, "9 40 1"),
        refresh(
            R"({"resourceCenter":{"x":6160,"y":42,"name":"Abc","acronym":"ABC","resourceType":2,"amountLeft":100,"speed":3,"updatedAt":1709596700}})",
            centre, "<ABC> Abc map_resource_center_wood 0"),
        refresh(R"({"castle":{"x":6160,"y":42,"id":9},"emptyTile":{"x":6160,"y":42}})", castle, "nothing"),
        refresh(R"({"castle":{"x":6160,"y":42,"id":9}})", [] { return std::string("there"); }, "there"),
        refresh(R"({"emptyTile":{"x":6160,"y":42}})", castle, "nothing"),
        {"onRefreshTile", R"({"monster":{"x":10,"y":10,"level":4}})", castle, "nothing"}, // out of view
        {"onRefreshTile", R"({"monster":{"level":4}})", castle, "nothing"},
    });
}

TEST_F(MapPushTest, ACellComesAsAWhole) {
    const auto objects = [] {
        using namespace CellSubscriptionManager;
        std::string levels = Text(IsLoaded(GridToCell({6160, 42})));
        for (const int x : {6160, 6162, 6164})
            if (const MapRecord record = GetMapCachedResourceForGridPosition({x, 42}))
                levels += Text("", record->Level);
        return levels;
    };
    const auto marches = [] { return Text(MarchManager::Marches().size()); };
    Check({
        {"onMap",
         R"({"zoneSubscribe":{"castles":[{"x":6160,"y":42,"level":1},{"x":6162,"y":42,"level":2}],"resources":[{"x":6162,"y":42,"level":3}],
             "monsters":[],"marches":[{"id":5,"type":1,"time_left":40,"real_time":60}],"zoneId":4866}})",
         objects, "1 1 3", "CellChanged"},
        {"onMap", "{}", objects, "1 1 3"},
        {"onMap", R"({"refreshMarch":{"id":6,"type":1,"time_left":20}})", marches, "2"},
    });
    const std::size_t errors = ReportedErrors().size();
    server.Push("onMap", R"({"zoneSubscribe":{"castles":[{"x":6160,"y":42,"id":1e20},{"x":6164,"y":42,"level":9}]}})");
    time.Advance(0.1);
    EXPECT_EQ(objects(), "1 1 3 9") << "one that cannot be read does not hide the others";
    EXPECT_EQ(ReportedErrors().size(), errors + 1);
}

TEST_F(MapPushTest, MarchesArriveAndLeaveTheView) {
    std::vector<std::uint64_t> arrived;
    const Subscription arrivals = MarchManager::MarchArrived.Subscribe(
        [&](const MarchManager::MarchRecord &march) { arrived.push_back(march->Id); });
    const auto march = [](int id, const char *rest) {
        return R"({"refreshMarch":{"xStart":6160,"yStart":42,"real_time":60,"id":)" + std::to_string(id) + rest + "}}";
    };
    const auto left = [](std::size_t index) {
        return std::lround(MarchManager::Marches().at(index)->Timer->SecondsLeft());
    };
    server.Push("onMap", march(5, R"(,"xFinish":6170,"yFinish":42,"time_left":30,"updatedAt":"a","userId":4711)"));
    server.Push("onMap", march(6, R"(,"xFinish":6170,"yFinish":42,"time_left":40,"userAllianceId":7)"));
    server.Push("onMap", march(7, R"(,"xFinish":9000,"yFinish":42,"time_left":50,"userId":9)"));
    time.Advance(1);
    using March::MarchOwner;
    std::vector<MarchOwner> owners;
    for (const auto &known : MarchManager::Marches()) owners.push_back(known->Owner);
    EXPECT_THAT(owners, testing::ElementsAre(MarchOwner::User, MarchOwner::Alliance, MarchOwner::Enemy));

    server.Push("onMap", march(5, R"(,"time_left":3,"updatedAt":"a")")); // the same push again
    server.Push("onMap", march(6, R"(,"time_left":3)"));                 // of unknown age
    time.Advance(0);
    EXPECT_EQ(left(0), 29);
    EXPECT_EQ(left(1), 39);
    server.Push("onMap", march(5, R"(,"xFinish":6170,"yFinish":42,"time_left":10,"updatedAt":"b")")); // sped up
    time.Advance(9);
    EXPECT_EQ(left(0), 1);
    time.Advance(2);
    EXPECT_THAT(arrived, testing::ElementsAre(5));
    EXPECT_EQ(MarchManager::Marches().size(), 2u);

    CellSubscriptionManager::FollowView({8000, 48}, {16, 32}); // the longest march still crosses this view
    ASSERT_EQ(MarchManager::Marches().size(), 1u);
    EXPECT_EQ(MarchManager::Marches()[0]->Id, 7u);
    CellSubscriptionManager::Reset();
    EXPECT_TRUE(MarchManager::Marches().empty());
    time.Advance(60);
    EXPECT_EQ(arrived.size(), 1u);
}

TEST_F(PushTest, MonstersOfThePlayer) {
    LISTEN(OnRefreshLastKilledMonsterLevel);
    const auto levels = [] {
        return Text(Game::Monsters.DefaultMonsters.LastKilledMonsterLevel,
                    Game::Monsters.SuperWonderMonsters.LastKilledMonsterLevel);
    };
    const auto first = [] {
        return Text(Game::HasMonsterSpawned(), Game::Places.ClosestLowLevelMonsterPosition.x,
                    Game::Places.ClosestLowLevelMonsterPosition.y);
    };
    Check({{"onRefreshKilledMonster", R"({"level":14})", levels, "14 0", "OnRefreshLastKilledMonsterLevel"},
           {"onRefreshKilledMonster", R"({"level":3})", levels, "14 0", "OnRefreshLastKilledMonsterLevel"},
           {"onRefreshKilledMonster", "{}", levels, "14 0"},
           {"onRefreshTile", R"({"type":"monster","x":30,"y":42,"k":12})", first, "0 0 0"},
           {"onRefreshTile", R"({"type":"monster","onboarding":true,"x":30,"y":42,"k":12})", first, "1 6174 42"}});
}

TEST_F(PushTest, OwnMarchesAndGatherings) {
    using namespace GameManager;
    LISTEN(UpdateMarchCount), LISTEN(UpdateMarchMenu), LISTEN(UpdateActiveMarchesViews), LISTEN(UpdateIncomingMarches);
    const auto marches = [] {
        const std::vector<MarchingArmy> &armies = Game::Marches.Armies;
        return Text(armies.size(), armies.empty() ? 0 : armies[0].TimeLeft());
    };
    const auto gatherings = [] { return Text(Game::Marches.Gatherings.size(), m_PlayerIncomingMarches.size()); };
    Check({
        {"onRefreshMarch", R"({"id":5,"type":1,"time_left":30,"real_time":60})", marches, "1 29",
         "UpdateActiveMarchesViews UpdateMarchCount UpdateMarchMenu"},
        {"onRefreshMarch", R"({"id":5,"type":2,"time_left":30,"real_time":60})", marches, "1 29",
         "UpdateActiveMarchesViews UpdateMarchMenu"},
        {"onRefreshMarch", R"({"id":5,"type":2,"time_left":0})", marches, "0 0", "UpdateMarchCount UpdateMarchMenu"},
        {"onRefreshIncomingMarch", R"({"id":8,"type":1,"time_left":20,"targetCoordinates":{"x":30,"y":42}})",
         gatherings, "0 1", "UpdateIncomingMarches"},
        {"onStartGathering", R"({"gatheringId":6,"x":30,"y":42,"time_left":50})", gatherings, "1 1",
         "UpdateActiveMarchesViews UpdateMarchMenu"},
        {"onFinishAllianceGathering", R"({"gatheringId":6})", gatherings, "1 1", "UpdateActiveMarchesViews"},
        {"onFinishGathering", R"({"gatheringId":6})", gatherings, "0 0",
         "UpdateIncomingMarches UpdateActiveMarchesViews"},
        {"onStartAllianceGathering", R"({"gatheringId":7,"x":30,"y":42,"time_left":50})", gatherings, "1 0",
         "UpdateActiveMarchesViews UpdateMarchMenu"},
        {"onFinishAllianceGathering", R"({"gatheringId":7})", gatherings, "0 0", "UpdateActiveMarchesViews"},
    });
}

TEST_F(PushTest, IncomingMarches) {
    using namespace GameManager;
    LISTEN(UpdateIncomingMarches), LISTEN(OnUpdateReinforcements), LISTEN(OnUpdateIncomingReinforcements);
    const auto marches = [] {
        std::string names;
        for (const auto *list : {&m_PlayerIncomingMarches, &WonderIncomingMarches})
            for (const IncomingMarch &march : *list) names += march.PlayerName.toStdString();
        return Text(m_PlayerIncomingMarches.size(), WonderIncomingMarches.size(), names);
    };
    Check({
        {"onRefreshIncomingMarch", R"({"id":8,"type":1,"playerName":"Kim"})", marches, "1 0 Kim",
         "UpdateIncomingMarches"},
        {"onRefreshIncomingMarch", R"({"id":8,"type":1,"playerName":"Kay"})", marches, "1 0 Kay",
         "UpdateIncomingMarches"},
        {"onRefreshIncomingMarch", R"({"id":9,"type":1,"target":"wonder","targetOwner":3,"playerName":"Lee"})", marches,
         "1 1 KayLee", "UpdateIncomingMarches"},
        {"onRefreshIncomingMarch", R"({"id":10,"type":11,"playerName":"Max"})", marches, "2 1 KayMaxLee",
         "OnUpdateIncomingReinforcements OnUpdateReinforcements UpdateIncomingMarches"},
        {"onFinishIncomingMarch", R"({"id":10,"type":11})", marches, "1 1 KayLee",
         "OnUpdateReinforcements UpdateIncomingMarches"},
        {"onFinishIncomingMarch", R"({"id":9,"type":1})", marches, "1 0 Kay", "UpdateIncomingMarches"},
    });
}

} // namespace
