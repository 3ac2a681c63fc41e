// Wars against the practice server: their results on both sides, and what the client shows of them after a new login.
#include "GameScene.h"
#include "alliances/AllianceRequests.h"
#include "ava/AvARequests.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/scene/CityView.h"
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "items/ItemsHandler.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCommands.h"
#include "marches/MarchCounts.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRequests.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "marches/own/UIModalMarchDetails.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Fights.h"
#include "practice/Land.h"
#include "practice/Rallies.h"
#include "practice/Routes.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"
#include <random>

namespace {

using practice::Fighter, practice::Fighters, practice::Target;

struct WarTest : GameScene {
    WarTest() { EnterGame(); }

    // Puts an object on the map beside the player's city.
    GridPosition Put(const std::string &kind, json::object object) {
        const GridPosition place = practice::Home(server) + QPoint(8, 0);
        object["x"] = place.x, object["y"] = place.y;
        for (const char *list : {"castles", "monsters", "forts", "resources", "gatherings"})
            practice::RemoveObject(server, list, place);
        practice::AddObject(server, kind, object);
        return place;
    }
    Fighter Attack(GridPosition place, json::value troops) {
        json::object camp{{"troops", std::move(troops)}};
        Fighters own{practice::FighterOf(server, server.world.user, practice::Home(server), camp, 1)};
        practice::Fight(server, "attack", own, place);
        EXPECT_EQ(practice::SizeOf(camp.at("troops")), own[0].Left().totalTroopsCount) << "who has fallen is gone";
        return own[0];
    }
    Node LatestReport() { return Node(server.world.mail["threads"].as_array().back())["details"]; }
    int TroopsAt(GridPosition place) {
        int sum = 0;
        for (const Fighter &defender : practice::DefendersOf(server, practice::TargetAt(server, place)))
            sum += defender.sent.totalTroopsCount;
        return sum;
    }
    void Reconnect() {
        const char *last = "city.cityHandler.postInitGame";
        const std::size_t before = server.Received(last).size();
        server.Drop();
        ASSERT_TRUE(PassUntil([&] { return server.Received(last).size() > before && Game::GameLoaded; }, 60));
        time.Advance(1);
    }
};

double Sum(const json::object &amounts) {
    double sum = 0;
    for (const auto &amount : amounts) sum += ConvertJson::ToDouble(amount.value());
    return sum;
}

TEST_F(WarTest, WhatIsWonIsGoneAtTheEnemys) {
    const GridPosition city = Put("castle", {{"id", 77}, {"name", "Ottokar"}, {"level", 10}, {"power", 190'000}});
    const int kills = Game::Army.m_TotalTroopsKilled;
    const json::value army{{"2", {{"1", 1000}, {"3", 300}}}};
    for (int attack = 0; attack < 3; ++attack) {
        const json::object stores = practice::StoresOf(server, practice::TargetAt(server, city));
        const int troops = TroopsAt(city);
        const Fighter own = Attack(city, army);
        EXPECT_GT(Sum(own.resources), 0);
        EXPECT_LE(Sum(own.resources), practice::LoadOf(server, army, 1));
        const json::object left = practice::StoresOf(server, practice::TargetAt(server, city));
        for (const auto &[resource, before] : stores)
            EXPECT_EQ(ConvertJson::ToInt64(left.at(resource)),
                      ConvertJson::ToInt64(before) - ConvertJson::ToInt64(Node(own.resources.if_contains(resource))));
        const Node defender = LatestReport()["defender"];
        EXPECT_EQ(ConvertJson::ToInt32(defender["initialTroopsAmount"]), troops);
        EXPECT_EQ(TroopsAt(city), troops - ConvertJson::ToInt32(defender["troopsLostAmount"]));
    }
    const Node castle(*practice::ObjectAt(server, "castles", city));
    EXPECT_LT(ConvertJson::ToInt32(castle["power"]), 190'000);
    EXPECT_EQ(ConvertJson::ToUtf8(castle["castleState"]), "fire");
    time.Advance(1);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Victory! Battle against Ottokar");
    EXPECT_GT(Game::Army.m_TotalTroopsKilled, kills);
}

TEST_F(WarTest, OnlyWhoIsStrongEnoughWins) {
    const json::object gathering{{"resourceType", 2},   {"resourceLevel", 3},
                                 {"userId", 12},        {"userName", "Odo"},
                                 {"amountLeft", 9000},  {"totalAmount", 7000},
                                 {"gatheringSpeed", 1}, {"startedAt", practice::SecondsSince1970() - 400}};
    const struct {
        const char *name, *kind;
        json::object there;
        int troops;
        bool falls;
    } cases[] = {{"a fort with fewer than it says", "fort", {{"type", 1}, {"level", 8}}, 1421, false},
                 {"a fort with as many as it says", "fort", {{"type", 1}, {"level", 1}}, 5000, true},
                 {"gatherers", "gathering", gathering, 2000, true},
                 {"a monster", "monster", {{"type", 1}, {"level", 1}}, 2000, true},
                 {"a monster that is too strong", "monster", {{"type", 1}, {"level", 25}}, 2000, false}};
    for (const auto &[name, kind, there, troops, falls] : cases) {
        SCOPED_TRACE(name);
        const GridPosition place = Put(kind, there);
        const Fighter own = Attack(place, {{"1", {{"1", troops}}}});
        EXPECT_EQ(practice::TargetAt(server, place).kind == nullptr, falls);
        EXPECT_EQ(own.items.empty() && own.resources.empty(), !falls);
        EXPECT_EQ(own.Left().totalTroopsCount > troops * 2 / 3, falls);
    }
}

TEST_F(WarTest, AfterTheStrongestMonsterAStrongerOneComes) {
    const auto monsters = [this](int level) {
        std::ptrdiff_t sum = 0;
        for (const auto &[id, cell] : server.world.cells)
            sum += std::ranges::count(Node(cell.if_contains("monsters")).Elements(), level,
                                      [](Node monster) { return ConvertJson::ToInt32(monster["level"]); });
        return sum;
    };
    for (const auto &[level, next] : {std::pair(29, 30), {29, 29}, {30, 30}}) {
        const auto before = monsters(next);
        Attack(Put("monster", {{"type", 1}, {"level", level}}), {{"4", {{"1", 900'000}}}});
        time.Advance(61);
        EXPECT_EQ(monsters(next), before + 1) << level;
    }
}

TEST_F(WarTest, AWonderGoesToTheVictor) {
    const GridPosition place =
        Put("wonder", {{"type", 21}, {"status", "contested"}, {"kingId", 9001}, {"allianceId", 22}});
    const json::value army{{"4", {{"1", 3000}}}};
    EXPECT_GT(Attack(place, army).killed.totalTroopsCount, 0);
    EXPECT_EQ(practice::ObjectAt(server, "wonders", place)->at("kingId"), server.world.user.at("id"));
    EXPECT_EQ(Attack(place, army).killed.totalTroopsCount, 0) << "nobody storms the own wonder";
}

TEST_F(WarTest, ARallyThatIsCalledOffCostsNoStamina) {
    const GridPosition fort = Put("fort", {{"type", 1}, {"level", 1}});
    const auto stamina = [this] { return ConvertJson::ToInt64(Node(server.world.player["stamina"])["amount"]); };
    const auto before = stamina();
    const json::value order{
        {"minutes", 5}, {"x", fort.x}, {"y", fort.y}, {"useCommander", 1}, {"troops", {{"1", {{"1", 5}}}}}};
    practice::Routes::Find("city.cityHandler.startRally")->answer(server, Node(order));
    EXPECT_LT(stamina(), before);
    practice::Routes::Find("city.cityHandler.cancelRally")->answer(server, {});
    EXPECT_GE(stamina(), before);
}

TEST_F(WarTest, WhoFindsNoBedDies) {
    const GridPosition city = Put("castle", {{"id", 77}, {"name", "Ottokar"}, {"level", 30}});
    const int beds = practice::FreeBeds(server);
    const Fighter own = Attack(city, {{"1", {{"1", 9000}}}});
    EXPECT_EQ(own.injured.totalTroopsCount, beds);
    EXPECT_EQ(own.killed.totalTroopsCount + beds, 3600);
    EXPECT_EQ(practice::FreeBeds(server), 0);
    EXPECT_EQ(Attack(city, {{"1", {{"1", 100}}}}).injured.totalTroopsCount, 0);
}

TEST_F(WarTest, ThePrisonCampSavesSomeOfTheFallenUntilItIsFull) {
    const GridPosition city = Put("castle", {{"id", 77}, {"name", "Ottokar"}, {"level", 30}});
    const auto prisoners = [this] {
        time.Advance(1);
        return Game::Army.UserImprisonedTroops.totalTroopsCount;
    };
    const int before = prisoners();
    const Fighter own = Attack(city, {{"1", {{"1", 1000}}}});
    EXPECT_NEAR(own.imprisoned.totalTroopsCount, own.killed.totalTroopsCount * 0.21, 1) << "as the camp says";
    EXPECT_EQ(prisoners(), before + own.imprisoned.totalTroopsCount);
    EXPECT_EQ(LatestReport()["attacker"]["troopsImprisonedAmount"]->as_int64(), own.imprisoned.totalTroopsCount);
    Attack(city, {{"1", {{"1", 9000}}}});
    EXPECT_NEAR(prisoners(), 530, 1);
}

TEST_F(WarTest, TheCityIsDefendedByWhomTheCastleNames) {
    for (const int appointed : {1, 0}) {
        server.world.player["commanderRoles"] = {{"2", appointed}};
        Game::Commanders.DefenderCommanderId = static_cast<std::uint32_t>(appointed);
        const auto own = practice::DefendersOf(server, practice::TargetAt(server, practice::Home(server)));
        EXPECT_EQ(own[0].commander.at("id"), Game::CommandersHandler.GetDefender()->CommanderID);
    }
}

TEST_F(WarTest, FriendsDefendTheCityWithThePlayer) {
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}};
    practice::ScheduleWarActions(server);
    time.Advance(245); // four minutes: friends have come, and the enemy is on the way
    ASSERT_EQ(Game::Reinforcements.ReinforcementsReceived.size(), 1u);
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    time.Advance(60);
    const Node defender = LatestReport()["defender"];
    EXPECT_EQ(ConvertJson::ToInt32(defender["initialTroopsAmount"]), 400);
    EXPECT_EQ(defender["members"].Size(), 2u);
    const int left = 400 - ConvertJson::ToInt32(defender["troopsLostAmount"]);
    EXPECT_LT(left, 400);
    EXPECT_EQ(Game::Reinforcements.ReinforcementsReceived.front().TroopsCount, left);
}

TEST_F(WarTest, TheOutcomeOfAnAttackReplacesTheNoticeThatTheDangerHasPassed) {
    practice::ScheduleWarActions(server);
    time.Advance(245);
    ASSERT_TRUE(GameManager::IsUnderAttack());
    ASSERT_TRUE(PassUntil([] { return !GameManager::IsUnderAttack(); }, 60));
    time.Advance(1);
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    EXPECT_TRUE(notice.isVisible());
    EXPECT_EQ(notice.Title(), "Victory! Your walls have held!");
}

TEST_F(WarTest, EachIsRaidedOnceADayAndKeepsWhatTheStorehouseHolds) {
    practice::ScheduleWarActions(server);
    server.world.user["allianceId"] = 22; // the Ravens, which is Kim's alliance
    EXPECT_NE(practice::Enemy(server).at("name"), "Kim");
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}};
    server.world.player["embassy"] = json::object();
    practice::AddResource(server, "1", 50'000 - practice::AmountOf(server, "1"));
    time.Advance(305);
    EXPECT_EQ(ConvertJson::ToUtf8(LatestReport()["winner"]), "attacker") << ToText(*LatestReport());
    EXPECT_TRUE(CityView::Instance()->CityTiles[CityPlots::castle]->_buildingAnimator->isOnFire);
    const Node lost = LatestReport()["defender"]["resourcesLost"];
    EXPECT_FALSE(lost["1"]) << "there was less than is safe";
    EXPECT_GT(ConvertJson::ToInt32(lost["4"]), 0);
    for (int minute = 0; minute < 10; ++minute) {
        time.Advance(60);
        EXPECT_FALSE(GameManager::IsUnderAttack());
    }
    practice::Enemy(server)["troops"] = json::object(); // as if the player had beaten them
    server.world.protectedUntil = 0;                    // as on the next day
    time.Advance(300);
    EXPECT_GT(ConvertJson::ToInt32(LatestReport()["attacker"]["initialTroopsAmount"]), 100) << "others have come";
}

TEST_F(WarTest, AlliesGetWhatTheTaxLeavesAndTheWayBackIsAsLong) {
    practice::Army load;
    load.resources["2"] = 10'000;
    const GridPosition ally = practice::CityOf(json::value(practice::AllianceMember(server, 2)));
    practice::SendArmy(server, March::Type::Trade, practice::Home(server), ally, 15, std::move(load));
    time.Advance(16);
    const auto &threads = server.world.mail["threads"].as_array();
    const Node reports(std::ranges::find(threads, "Trade", [](Node it) { return ConvertJson::ToUtf8(it["itemId"]); }));
    EXPECT_NEAR(ConvertJson::ToInt32(reports["details"].At(0)["details"]["resources"]["2"]),
                10'000 * (100 - Game::City.m_MarketplaceTax) / 100, 1);
    EXPECT_EQ(server.world.armies.begin()->second.march.at("real_time"), 15);
}

TEST_F(WarTest, AnArmyThatMeetsNobodyOrAShieldTurnsBack) {
    practice::ScheduleWarActions(server);
    time.Advance(5);
    for (const bool flees : {true, false}) {
        const GridPosition city = practice::Home(server);
        time.Advance(240);
        ASSERT_TRUE(GameManager::IsUnderAttack());
        if (flees)
            practice::MoveCity(server, json::value(practice::FindFreeTile(server, 60)));
        else
            server.world.player["boosts"] = {{"peaceShield", {{"finishAt", practice::ServerTime(3600)}}}};
        time.Advance(60);
        EXPECT_EQ(server.world.protectedUntil, 0) << "there was no raid";
        EXPECT_TRUE(std::ranges::any_of(server.world.marchesOnMap, [city](const auto &entry) {
            const json::object &march = entry.second;
            return march.at("type") == static_cast<int>(March::Type::ReturningAttack) && march.at("xStart") == city.x;
        }));
    }
}

TEST_F(WarTest, ALostConnectionEndsNoWar) {
    practice::ScheduleWarActions(server);
    time.Advance(245);
    practice::StartWarFrenzy(server);
    const auto food = Game::ResourceAmount(ResourcesTypes::FOOD);
    Reconnect();
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    EXPECT_LT(GameManager::m_PlayerIncomingMarches.front().TimeLeft(), 60);
    EXPECT_TRUE(GameManager::IsUnderAttack());
    EXPECT_TRUE(std::ranges::any_of(Game::ActiveBoosts,
                                    [](const Booster &boost) { return boost.Is(Booster::warFrenzyBooster); }));
    EXPECT_GE(Game::ResourceAmount(ResourcesTypes::FOOD), food);
}

TEST_F(WarTest, AnArmyIsOnTheMapUntilItArrivesOrTurnsBack) {
    const GridPosition home = practice::Home(server);
    const auto look = [this](GridPosition place) {
        CellSubscriptionManager::FollowView(QPointF(place), {4, 4});
        time.Advance(3);
        std::vector<MarchManager::MarchRecord> own;
        for (const auto &march : MarchManager::Marches())
            if (march->UserId == Game::m_User->Id) own.push_back(march);
        return own;
    };
    look(home);
    practice::SendArmy(server, March::Type::Gather, home, home + QPoint(40, 0), 100, practice::Army());
    EXPECT_EQ(look(home).size(), 1u);
    EXPECT_TRUE(look(home + QPoint(0, 200)).empty());
    const auto seen = look(home);
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_GT(seen[0]->Place().x(), home.x + 2) << "it has marched on meanwhile";
    practice::RecallMarch(server, server.world.armies.begin()->first);
    const auto returning = look(home);
    ASSERT_EQ(returning.size(), 1u) << "there is no ghost";
    EXPECT_EQ(returning[0]->Type, March::Type::Return);
}

TEST_F(WarTest, TheArmyThatWasTappedLastIsShown) {
    GameManager::OpenKingdomView();
    time.Advance(3);
    const GridPosition home = practice::Home(server);
    for (const int distance : {40, 80})
        practice::SendArmy(server, March::Type::Gather, home, home + QPoint(distance, 0), 100, practice::Army());
    time.Advance(3);
    auto own = MarchManager::Marches();
    std::erase_if(own, [](const auto &march) { return march->UserId != Game::m_User->Id; });
    ASSERT_EQ(own.size(), 2u);
    MarchDoors::OpenMarch(own[0]);
    time.Advance(1);
    const auto *details = Component::FindFirst<UIModalMarchDetails>();
    const QString first = details->destinationLabel->text();
    MarchDoors::OpenMarch(own[1]); // on the map, which stays usable behind the panel
    EXPECT_NE(details->destinationLabel->text(), first);
}

// Several armies at once: in the end, all of them are home, and the client agrees with the servers.
struct ArmiesTest : WarTest {
    const int troops = Game::UserTroops.Value().totalTroopsCount;

    void Send(March::Type type, GridPosition to, bool isAllowed = true) {
        const auto &commanders = Game::CommandersHandler.commanders;
        const auto free = std::ranges::find_if(commanders, [this](const Commander &commander) {
            return practice::IsHome(server, static_cast<int>(commander.CommanderID));
        });
        ASSERT_NE(free, commanders.end());
        const std::size_t before = Game::Marches.Armies.size();
        StartRoutine(IAsk(RequestManager::StartMarch({{"troops", {{"1", {{"1", 50}}}}},
                                                      {"finishCoordinateX", to.x},
                                                      {"finishCoordinateY", to.y},
                                                      {"type", static_cast<int>(type)},
                                                      {"useCommander", free->CommanderID}}),
                          isAllowed));
        time.Advance(1);
        EXPECT_EQ(Game::Marches.Armies.size(), before + isAllowed);
    }
    static Routine<> IAsk(Routine<Response> request, bool isAllowed = true) {
        EXPECT_EQ((co_await std::move(request)).IsOk(), isAllowed);
    }

    void ExpectAllHome() {
        time.Advance(120);
        for (int session = 1; session <= 2; ++session) {
            SCOPED_TRACE(session);
            EXPECT_EQ(Game::UserTroops.Value().totalTroopsCount, troops);
            EXPECT_EQ(MarchManager::NrOfActiveMarches(), 0);
            EXPECT_FALSE(MarchManager::HasActiveMarches());
            EXPECT_TRUE(Game::Marches.m_StartRallyTimers.empty());
            Reconnect();
        }
    }
};

TEST_F(ArmiesTest, ARallyWaitsForThoseWhoAreLate) {
    practice::StartAllysRally(server);
    time.Advance(299);
    const Rally &rally = Game::Marches.OffensiveRallies.begin()->second;
    Send(March::Type::RallyJoin, rally.Owner.Coordinates);
    time.Advance(1);
    EXPECT_TRUE(rally.WaitingForMembers());
    Reconnect();
    ASSERT_TRUE(PassUntil([] { return Game::Marches.OffensiveRallies.begin()->second.IsMarching(); }, 5));
    EXPECT_EQ(MarchManager::NrOfActiveMarches(), 1);
    ASSERT_TRUE(PassUntil([] { return Game::Marches.OffensiveRallies.empty(); }, 60));
    EXPECT_EQ(MarchManager::NrOfActiveMarches(), 1) << "on the way home";
    time.Advance(60);
    EXPECT_EQ(MarchManager::NrOfActiveMarches(), 0);
}

TEST_F(ArmiesTest, RalliesAlsoCallAlliesWhoComeWhileTheyGather) {
    const GridPosition allysCity = practice::Home(server) + QPoint(8, 0);
    server.Drop();
    practice::StartAllysRally(server);
    const json::object againstAlly{
        {"owner", {{"id", 60}, {"allianceId", 8}}},
        {"startAt", practice::ServerTime(600)},
        {"troopsCapacity", 5000},
        {"target", {{"name", "Bo"}, {"coordinates3D", practice::DisplayedPlace(allysCity)}}}};
    server.world.player["defensiveRallies"] = json::array{againstAlly};
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    for (const char *text : {"Send reinforcements!", "Join in!"})
        EXPECT_TRUE(PassUntil([&] { return notice.isVisible() && notice.Description().contains(text); })) << text;
}

TEST_F(ArmiesTest, ARallyEndsWithTheAlliance) {
    for (const bool isLeaderSentAway : {true, false}) { // otherwise the player leaves
        practice::StartAllysRally(server);
        time.Advance(1);
        Send(March::Type::RallyJoin, Game::Marches.OffensiveRallies.begin()->second.Owner.Coordinates);
        time.Advance(30);
        const int leader = server.world.rallies.begin()->first;
        StartRoutine(
            IAsk(isLeaderSentAway ? RequestManager::KickAllianceMember(leader) : RequestManager::LeaveAlliance()));
        time.Advance(1);
        EXPECT_TRUE(Game::Marches.OffensiveRallies.empty());
        ASSERT_EQ(Game::Marches.Armies.size(), 1u);
        EXPECT_EQ(Game::Marches.Armies.front().Type, March::Type::ReturningAttack);
        ExpectAllHome();
    }
}

TEST_F(ArmiesTest, NobodyStaysOnTheBattlefield) {
    practice::BeginBattleStage(server, "battle");
    time.Advance(1);
    StartRoutine(IAsk(RequestManager::EnterBattlefield()));
    time.Advance(3);
    const std::vector<practice::WonderPlace> buildings = practice::BuildingsOf(server.world);
    Send(March::Type::Gather, practice::WagonsOf(server.world).front());
    Send(March::Type::Reinforce, buildings[1].place);
    time.Advance(60);
    EXPECT_EQ(Game::Marches.Gatherings.size(), 1u);
    EXPECT_EQ(Game::Reinforcements.ReinforcementsSent.size(), 1u);
    Send(March::Type::Attack, buildings[2].place);
    StartRoutine(IAsk(RequestManager::LeaveBattlefield()));
    ExpectAllHome();
}

TEST_F(ArmiesTest, WhoFallsOnTheBattlefieldIsHealedThereOrAtHome) {
    practice::BeginBattleStage(server, "battle");
    time.Advance(1);
    StartRoutine(IAsk(RequestManager::EnterBattlefield()));
    time.Advance(3);
    const int wounded = Game::Army.m_UserInjuredTroops.totalTroopsCount;
    const Fighter own = Attack(practice::FightersOf(server.world)[1].place, {{"1", {{"1", 100}}}});
    EXPECT_EQ(own.killed.totalTroopsCount, 0) << "as the event says";
    time.Advance(1);
    EXPECT_EQ(Game::Army.UserAvAInjuredTroops.totalTroopsCount, 40);
    EXPECT_EQ(practice::BattleOf(server.world)["opponent"].at("alliancePoints"), 4) << "100 for 1,000";
    StartRoutine(IAsk(RequestManager::LeaveBattlefield()));
    time.Advance(3);
    EXPECT_TRUE(Game::Army.UserAvAInjuredTroops.troops.empty());
    EXPECT_EQ(Game::Army.m_UserInjuredTroops.totalTroopsCount, wounded + 40);
}

TEST_F(ArmiesTest, TheStaminaForAMonsterComesBackWhenAnotherArmyWasFaster) {
    const GridPosition monster = Put("monster", {{"type", 1}, {"level", 1}});
    server.world.player["stamina"].as_object()["production"] = 0;
    const auto stamina = [this] { return ConvertJson::ToInt32(server.world.player["stamina"].at("amount")); };
    const int before = stamina();
    Send(March::Type::AttackMonster, monster);
    const int cost = before - stamina();
    ASSERT_GT(cost, 0);
    Send(March::Type::AttackMonster, monster);
    time.Advance(60);
    EXPECT_EQ(stamina(), before - cost);
    ExpectAllHome();
}

TEST_F(ArmiesTest, AnItemThatComesTooLateIsKept) {
    constexpr int recall = 153;
    practice::AddItems(server, std::to_string(recall), 2);
    time.Advance(1);
    const int items = Game::m_Items.GetItemsNoOwned(recall);
    Send(March::Type::Attack, practice::Home(server) + QPoint(60, 0));
    const std::uint64_t army = Game::Marches.Armies.front().Id;
    const Item item = *Game::m_Items.FindItem("marchRecall");
    for (int tap = 0; tap < 2; ++tap) { // the window stays open
        GameManager::StartMarchRecall(item, army, false, false);
        time.Advance(1);
        EXPECT_EQ(Game::m_Items.GetItemsNoOwned(recall), items - 1);
    }
    ExpectAllHome();
}

TEST_F(ArmiesTest, OneArmyStandsByEachAlly) {
    const GridPosition ally = practice::CityOf(json::value(practice::AllianceMember(server, 3)));
    Send(March::Type::Reinforce, ally);
    Send(March::Type::Reinforce, ally, false); // the first is still on the way
    time.Advance(60);
    Send(March::Type::Reinforce, ally, false);
    EXPECT_EQ(Game::Reinforcements.ReinforcementsSent.size(), 1u);
}

TEST_F(ArmiesTest, WhoIsSentAwayFromTheAllianceIsNoAllyAnyMore) {
    const json::object ally = practice::AllianceMember(server, 2);
    const GridPosition city = practice::CityOf(json::value(ally));
    Send(March::Type::Reinforce, city);
    time.Advance(60);
    ASSERT_EQ(Game::Reinforcements.ReinforcementsSent.size(), 1u);
    StartRoutine(IAsk(RequestManager::KickAllianceMember(ConvertJson::ToInt32(ally.at("id")))));
    time.Advance(1);
    EXPECT_TRUE(Game::Reinforcements.ReinforcementsSent.empty());
    EXPECT_EQ(practice::ObjectAt(server, "castles", city)->at("allianceId"), 0);
    ExpectAllHome();
}

TEST_F(ArmiesTest, NobodyIsLostWhateverIsDone) {
    std::minstd_rand chance;
    const auto any = [&chance](std::size_t count) { return chance() % count; };
    for (int deed = 0; deed < 80; ++deed) {
        const auto &armies = server.world.armies;
        const int army = armies.empty() ? 0 : std::next(armies.begin(), static_cast<int>(any(armies.size())))->first;
        const GridPosition ally = practice::CityOf(json::value(practice::AllianceMember(server, 1 + any(5))));
        const auto march = [&](March::Type type, GridPosition to) { // the servers may refuse it
            StartRoutine(RequestManager::StartMarch({{"troops", {{"1", {{"1", 50}}}}},
                                                     {"finishCoordinateX", to.x},
                                                     {"finishCoordinateY", to.y},
                                                     {"type", static_cast<int>(type)},
                                                     {"useCommander", 1 + any(2)}}));
        };
        const std::function<void()> deeds[] = {
            [&] { march(March::Type::Reinforce, ally); },
            [&] { march(March::Type::Gather, practice::Home(server) + QPoint(20, 0)); },
            [&] { practice::RecallMarch(server, army); },
            [&] { practice::SpeedUpMarch(server, army, 0.5); },
            [&] { practice::MoveCity(server, json::value(practice::FindFreeTile(server, 60))); },
            [&] { practice::WithdrawFromAllies(server); },
            [&] { Reconnect(); }};
        deeds[any(std::size(deeds))]();
        time.Advance(static_cast<double>(any(60)));
    }
    practice::RecallAllTroops(server);
    time.Advance(300); // some are far away
    ExpectAllHome();
}

TEST_F(ArmiesTest, AFriendOnTheWayIsSentHome) {
    practice::ScheduleWarActions(server);
    time.Advance(185);
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    const std::uint64_t friendly = GameManager::m_PlayerIncomingMarches.front().Id;
    ASSERT_TRUE(practice::SpeedUpMarch(server, static_cast<int>(friendly), 0.5));
    time.Advance(1);
    EXPECT_LT(GameManager::m_PlayerIncomingMarches.front().TimeLeft(), 30);
    ASSERT_TRUE(practice::RecallMarch(server, static_cast<int>(friendly)));
    time.Advance(55);
    EXPECT_TRUE(Game::Reinforcements.ReinforcementsReceived.empty());
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u) << "an enemy's";
    EXPECT_FALSE(practice::RecallMarch(server, static_cast<int>(GameManager::m_PlayerIncomingMarches.front().Id)));
}

} // namespace
