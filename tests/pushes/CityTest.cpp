#include "city/City.h"
#include "PushTest.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "marches/MarchEvents.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/tavern/TavernState.h"
#include "state/Game.h"
#include "state/Resource.h"

namespace {

std::string OwnRequest(const char *type) {
    for (const HelpRequest &request : Game::m_UserHelpRequests)
        if (request.Type == type) return ToText(request.Sent);
    return "none";
}

TEST_F(PushTest, Constructions) {
    LISTEN(UpdateSpeedupWindow), LISTEN(UpdateHelpRequestsView), LISTEN(UpdateResources);
    const std::shared_ptr<UpgradeBuildingTimer> first = Game::City.m_buildingTimers[1];
    ASSERT_TRUE(first) << "the practice world builds on tile 15";
    ASSERT_FALSE(Game::City.m_buildingTimers[2]);
    const auto job = [] {
        const auto &timer = Game::City.m_buildingTimers[1];
        return timer ? Text(timer->TimeLeft(), timer->RealTime) : "idle";
    };
    const auto tile = [](int number) {
        return [number] {
            const auto &building = GameManager::buildingTiles[static_cast<std::size_t>(number)];
            return Text(Game::GetBuilding(number)->Level, building->Level, GameManager::currentlyBuildingTileId.size());
        };
    };
    Check({
        {"onRefreshUpgradeTimer", R"({"time_left":120,"real_time":600,"helps_requested":5,"helps_received":1})", job,
         "119 600", "UpdateSpeedupWindow UpdateHelpRequestsView"},
        {"onRefreshUpgrade2Timer", R"({"time_left":120,"real_time":600})", job, "119 600"}, // that builder is idle
        {"onUpgrade2TimerFinished", R"({})", job, "119 600"},
        {"onUpgradeTimerFinished",
         R"({"resource":{"type":4,"amount":77,"updated_at":0,"production":0,"productionBonus":0,"capacity":500,"capacityBonus":0}})",
         tile(15), "4 4 0", "UpdateResources"},
        {"onUpgradeTimerFinished", R"({})", job, "idle"}, // repeated after a reconnection
        {"onRefreshBuildings", R"([[0,1,13],[14,5,8],[900,5,8],[3,99,8]])", tile(0), "13 13 0"},
        {"onRefreshBuildings", "[]", tile(3), "11 11 0"}, // ignores buildings of newer versions
        {"onRefreshBuildingsCapacities", R"({"2":70})",
         [] {
             return Text(Game::City.m_BuildingCapacities.GetBaracksSlots(),
                         Game::City.m_BuildingCapacities.GetPrisonCapacity());
         },
         "70 0"},
    });
    EXPECT_EQ(Game::ResourceAmount(4), 77u);
    EXPECT_EQ(Game::GetBuilding(14)->Level, 8);
}

TEST_F(PushTest, TheBuildersOfThePracticeWorldFinish) {
    EXPECT_EQ(Game::GetBuilding(15)->Level, 3);
    time.Advance(300);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_NEAR(Game::City.m_buildingTimers[1]->TimeLeft(), 240, 10);
    time.Advance(250);
    EXPECT_EQ(Game::GetBuilding(15)->Level, 4);
    EXPECT_FALSE(Game::IsBuilding());
}

TEST_F(PushTest, ResearchAndTroops) {
    LISTEN(UpdateSpeedupWindow), LISTEN(UpdateResearchTree), LISTEN(UpdateHelpRequestsView);
    LISTEN(OnUpdateBarracksWindow), LISTEN(UpdateHealTroopsTimer), LISTEN(UpdateLiberatedTroopsTimer);
    LISTEN(UpdateInjuredTroops), LISTEN(UpdateImprisonedTroops), LISTEN(UpdateMarchMenu);
    using namespace GameManager;
    const auto job = [](const auto &timer, auto isInProgress) {
        return [&timer, isInProgress] { return timer ? Text(timer->TimeLeft(), isInProgress()) : "none"; };
    };
    const auto research = job(Game::Jobs.m_ResearchTimer, isResearchInProgress);
    const auto training = job(Game::Jobs.m_TrainTimer, isTrainingTroopsInProgress);
    const auto healing = job(Game::Jobs.m_HealTroopsTimer, isHealingTroopsInProgress);
    const auto fieldHospital = job(Game::Jobs.AvAHealTimer, isAvAHealingTroopsInProgress);
    const auto freeing = job(Game::Jobs.LiberateTroopsTimer, isLiberatingTroopsInProgress);
    // A job from the previous session can end at the beginning of the next one.
    Check({
        {"onFinishResearchTimer", "{}", research, "none", "UpdateSpeedupWindow UpdateResearchTree"},
        {"onFinishTrainTimer", "{}", training, "none", "UpdateSpeedupWindow"},
        {"onFinishHealTroopsTimer", "{}", healing, "none", "UpdateHealTroopsTimer UpdateSpeedupWindow"},
        {"onFinishBattlefieldHealTimer", "{}", fieldHospital, "none", "UpdateHealTroopsTimer UpdateSpeedupWindow"},
        {"onFinishLiberatedTroopsTimer", "{}", freeing, "none", "UpdateLiberatedTroopsTimer"},
        {"onRefreshResearchTimer", R"({"time_left":60,"real_time":90,"type":38,"level":1})", research, "59 1",
         "UpdateSpeedupWindow UpdateHelpRequestsView"},
    });
    const std::shared_ptr<ResearchTimer> shown = Game::Jobs.m_ResearchTimer;
    Check({
        {"onRefreshResearchTimer",
         R"({"time_left":30,"real_time":90,"type":38,"level":1,"helps_requested":5,"helps_received":2})", research,
         "29 1", "UpdateSpeedupWindow UpdateHelpRequestsView"},
        {"onFinishResearchTimer", "{}", research, "0 0", "UpdateSpeedupWindow UpdateResearchTree"},
        {"onRefreshTrainTimer", R"({"time_left":60,"real_time":90,"type":1,"tier":1,"amount":50})", training, "59 1",
         "UpdateSpeedupWindow"},
        {"onRefreshTrainTimer", R"({"time_left":0})", training, "0 0", "OnUpdateBarracksWindow UpdateSpeedupWindow"},
        {"onRefreshHealTroopsTimer", R"({"time_left":60,"amount":40,"helps_requested":0})", healing, "59 1",
         "UpdateHealTroopsTimer UpdateSpeedupWindow"},
        {"onRefreshHealTroopsTimer", R"({"time_left":50,"amount":40})", healing, "49 1",
         "UpdateSpeedupWindow UpdateHelpRequestsView"},
        {"onRefreshBattlefieldHealTimer", R"({"time_left":60,"amount":40})", fieldHospital, "59 1",
         "UpdateHealTroopsTimer UpdateSpeedupWindow"},
        {"onFinishBattlefieldHealTimer", "{}", fieldHospital, "0 0", "UpdateHealTroopsTimer UpdateSpeedupWindow"},
        {"onRefreshLiberateTroopsTimer", R"({"time_left":60,"amount":40})", freeing, "59 1",
         "UpdateLiberatedTroopsTimer UpdateLiberatedTroopsTimer"},
    });
    EXPECT_EQ(Game::Jobs.m_ResearchTimer, shown) << "an open window keeps its timer";
    EXPECT_EQ(Game::Jobs.m_HealTroopsTimer->Description, "Healing troops: 40");
    EXPECT_EQ(HealTroopsTimer(Node()).Description, "Healing troops") << "of an unknown number";
    EXPECT_EQ(
        OwnRequest("research"),
        R"({"helps_requested":"5","helps_received":"2","playerName":"Ann","type":"research","userId":"4711","what":"38","level":"1"})");
    EXPECT_EQ(OwnRequest("healTroops"),
              R"({"helps_requested":"1","helps_received":"0","playerName":"Ann","type":"healTroops","userId":"4711"})");

    Game::City.m_ActiveMarchesCapacity = 0;
    const auto marchSlots = [] { return Text(Game::GetResearchLevel(38), Game::City.m_ActiveMarchesCapacity); };
    const auto troops = [](const TroopsData &kind) {
        return [&kind] { return Text(kind.Count(1, 2), kind.totalTroopsCount); };
    };
    const auto kills = [] { return Text(Game::Army.m_TotalTroopsKilled, Game::Army.m_TotalMonstersKilled); };
    Check({
        // Level 0 doesn't change the capacity.
        {"onRefreshResearches", R"({"38":0,"71":3})", marchSlots, "0 0", "UpdateResearchTree"},
        {"onRefreshResearches", R"({"38":1})", marchSlots, "1 3", "UpdateMarchMenu UpdateResearchTree"},
        {"onRefreshCounters", R"({"troopsKilled":5000000000,"monstersKilled":2})", kills, "5000000000 2"},
        {"onRefreshCounters", R"({"monstersKilled":3})", kills, "5000000000 3"},
        {"onRefreshTroops", R"({"troops":{"1":{"2":30}}})", troops(Game::UserTroops.Value()), "30 30"},
        {"onRefreshTroopsInjured", R"({"troopsInjured":{"1":{"2":3}}})", troops(Game::Army.m_UserInjuredTroops), "3 3",
         "UpdateInjuredTroops"},
        {"onRefreshTroopsInjured", R"({})", troops(Game::Army.m_UserInjuredTroops), "3 3"},
        {"onRefreshTroopsImprisoned", R"({"troops":{"1":{"2":4}}})", troops(Game::Army.UserImprisonedTroops), "4 4",
         "UpdateImprisonedTroops"},
        {"onUpdateLootCrate", R"({"type":"Mystery","availableAt":1710000000,"claimed":1,"dailyCount":3})",
         [] { return Text(Game::TavernState.Chests[2]->OpenedCount, Game::TavernState.Chests[1]->DailyCount); }, "1 5"},
    });
}

} // namespace
