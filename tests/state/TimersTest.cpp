#include "bonuses/Booster.h"
#include "localization/ScriptLocalization.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "research/ResearchJobs.h"
#include "state/PlayerTest.h"
#include "state/Resource.h"

namespace {

struct TimersTest : PlayerTest {};

TEST_F(TimersTest, CountDownWhateverHappensToTheClock) {
    const QueueTimer timer(ParseJson(R"({"time_left":60,"timeLeft":90,"real_time":100})").get());
    EXPECT_EQ(timer.TimeLeft(), 90);
    EXPECT_EQ(timer.RealTime, 100);
    time.SetZone(std::chrono::hours(2));
    time.SetUtc(FrameLoop::UtcNow() + std::chrono::hours(5));
    time.Advance(89.1);
    EXPECT_EQ(timer.TimeLeft(), 0);
    time.Advance(5);
    EXPECT_EQ(timer.TimeLeft(), -4);
    EXPECT_LT(QueueTimer(ParseJson("{}").get()).TimeLeft(), -1000);
}

TEST_F(TimersTest, SayWhatTheyWaitFor) {
    const auto march = [](const char *json) {
        MarchingArmy army;
        army.Read(ParseJson(json).get());
        return army.Timer->Description;
    };
    const QString place = "[X:88  Y:6]";
    EXPECT_EQ(march(R"({"type":5,"xFinish":600,"yFinish":1030})"), ScriptLocalization::Returning());
    EXPECT_EQ(march(R"({"type":1,"xFinish":600,"yFinish":1030})"), ScriptLocalization::MarchingTo() + " " + place);
    EXPECT_EQ(march(R"({"type":14,"xFinish":600,"yFinish":1030})"), ScriptLocalization::MarchingTo() + " " + place);

    const auto gathering = [](const char *json) {
        PlayerGathering gathering;
        gathering.Read(ParseJson(json).get());
        return gathering.Timer->Description;
    };
    EXPECT_EQ(gathering(R"({"resource_type":4,"x":600,"y":1030})"), ScriptLocalization::FoodResource() + ": " + place);
    EXPECT_EQ(gathering("{}"), ScriptLocalization::Resources() + ": [X:0  Y:0]");

    EXPECT_FALSE(HealTroopsTimer(ParseJson("{}").get()).Description.contains("{"));
    EXPECT_TRUE(
        TrainTroopsTimer(ParseJson(R"({"amount":1200,"type":1,"upgradeFrom":1})").get()).Description.contains("1,200"));
}

TEST_F(TimersTest, ARefreshedArmyKeepsItsTimerUntilItEnds) {
    GameManager::SetArmy(ParseJson(R"({"id":5,"time_left":60})").get());
    const auto timer = Game::Marches.Armies.at(0).Timer; // a window may hold it
    GameManager::SetArmy(ParseJson(R"({"id":5,"time_left":20,"type":2})").get());
    EXPECT_EQ(Game::Marches.Armies.size(), 1u);
    EXPECT_EQ(timer->TimeLeft(), 20);
    GameManager::EndArmy(5);
    EXPECT_TRUE(Game::Marches.Armies.empty());
    EXPECT_EQ(timer->TimeLeft(), 0);
}

TEST_F(TimersTest, ARepeatingTimerCallsOnceMoreAfterItsStop) {
    int calls = 0;
    Timer timer(1, true, [&calls] { ++calls; });
    StartRoutine(timer.Start());
    time.Advance(2.5);
    timer.Stop();
    time.Advance(5);
    EXPECT_EQ(calls, 3);
    StartRoutine(Timer::Start(1, [&calls] { ++calls; }));
    time.Advance(5);
    EXPECT_EQ(calls, 4);
}

TEST_F(TimersTest, BoostsExtendStartAgainAndReplaceOneAnother) {
    Booster boost(300, 5, "x", false);
    boost.SetupBooster(600, 7);
    EXPECT_EQ(boost.TimeLeft(), 900);
    time.Advance(1000);
    EXPECT_TRUE(boost.Expired());
    boost.SetupBooster(600, 7);
    EXPECT_EQ(boost.TimeLeft(), 600);
    EXPECT_EQ(Booster("x", 0, FrameLoop::UtcNow() + std::chrono::hours(9000)).TimeLeft(), 9'999'999);
    EXPECT_TRUE(Booster(ParseJson(R"({"finishAt":"soon"})").get(), "x").Expired());
    EXPECT_FALSE(Booster(0, "x").Expired());

    const auto names = [] {
        QString all;
        for (const Booster &active : Game::ActiveBoosts) all += active.BoosterName + " ";
        return all;
    };
    Game::AddActiveBoost(Booster(60, 0, Booster::peaceShield, false));
    Game::AddActiveBoostWarFrenzy(Booster(60, 0, Booster::warFrenzyBooster, false));
    EXPECT_EQ(names(), "warFrenzyBooster ") << "war ends the peace";
    Game::AddActiveBoost(Booster(60, 0, Booster::peaceShield, false));
    Game::AddActiveBoostWarFrenzy(Booster(60, 0, Booster::warFrenzyBooster, false));
    EXPECT_EQ(names(), "peaceShield warFrenzyBooster ");
}

TEST_F(TimersTest, ResourcesGrowToTheirCapacityAndStarveToNothing) {
    const auto resource = [](int type, int amount, double production, double bonus, int upkeep, int reduction) {
        return Resource(MakeJson(json::object{{"type", type},
                                              {"amount", amount},
                                              {"updated_at", "x"},
                                              {"production", production},
                                              {"productionBonus", bonus},
                                              {"capacityBonus", 0},
                                              {"capacity", 1000},
                                              {"upkeep", upkeep},
                                              {"upkeepReductionBonus", reduction}})
                            .get());
    };
    const Resource iron = resource(3, 100, 3600, 0, 50, 0), full = resource(3, 1500, 3600, 0, 0, 0),
                   food = resource(4, 10, 100, 0, 3700, 0);
    EXPECT_EQ(iron.Upkeep, 0u);
    EXPECT_EQ(resource(1, 0, 800, 12.5, 0, 0).OverallHourlyIncome, 900u);
    EXPECT_EQ(resource(1, 0, 800, 12.5, 0, 0).Capacity, 1000u) << "which has a bonus of its own";
    EXPECT_EQ(resource(4, 0, 0, -5, 100, 150).Upkeep, 0u);
    time.Advance(1);
    EXPECT_EQ(iron.Amount(), 101u);
    time.Advance(35);
    EXPECT_EQ(food.Amount(), 0u);
    time.Advance(3600);
    EXPECT_EQ(iron.Amount(), 1000u);
    EXPECT_EQ(full.Amount(), 1500u);
    time.SetUtc(FrameLoop::UtcNow() - std::chrono::hours(24));
    EXPECT_EQ(iron.Amount(), 100u);

    Game::setResource(resource(4000, 5, 0, 0, 0, 0));
    EXPECT_EQ(Game::getResource(4000), nullptr);
    EXPECT_EQ(Resource(ParseJson(R"({"type":1,"amount":5})").get()).Type, 0);
    EXPECT_EQ(ResourcesTypes::GetMapGatherResourceType(15), ResourcesTypes::MONUMENT);
    EXPECT_EQ(ResourcesTypes::GetLocalizedTileName(8), "Not Localized Tile Name");
}

} // namespace
