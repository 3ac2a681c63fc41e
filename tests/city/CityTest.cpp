#include "city/City.h"
#include "account/AccountManager.h"
#include "city/Embassy.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "research/Research.h"
#include "research/ResearchTypes.h"
#include "state/PlayerTest.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"

using namespace BuildingsTypes;

namespace {

struct CityTest : PlayerTest {
    static void Build(int type, int level, int tile) { Game::AddBuilding({type, level, tile}); }
    static std::shared_ptr<UpgradeBuildingTimer> Job(int slot, int seconds, int tile = 3) {
        const JsonPtr json =
            MakeJson(json::object{{"time_left", seconds}, {"tile_id", tile}, {"type_id", int(FARM)}, {"level", 2}});
        const auto job = std::make_shared<UpgradeBuildingTimer>(json, slot);
        GameManager::SetUpgradeTimer(job);
        return job;
    }
};

TEST_F(CityTest, CapacitiesFollowTheBuildings) {
    Game::City.m_TrainCapacity = 10;
    Build(BARRACKS, 3, 7);
    Build(BARRACKS, 5, 7);
    EXPECT_EQ(Game::City.m_TrainCapacity, 60u);
    Game::DemolishBuilding(7);
    Game::DemolishBuilding(7);
    EXPECT_EQ(Game::City.m_TrainCapacity, 10u);

    Build(MARKETPLACE, 1, 8);
    EXPECT_EQ(Game::City.m_MarketplaceTax, 32.5f);
    Build(MARKETPLACE, 2, 8);
    EXPECT_EQ(Game::City.m_MarketplaceCapacity, 0u) << "a level that names no capacity holds nothing";
    EXPECT_EQ(Game::City.m_MarketplaceTax, 0);
    Game::DemolishBuilding(8);
    EXPECT_FALSE(Game::HasBuilding(MARKETPLACE));

    Game::EmbassyDetails.TotalReinforcementsReceived = 5;
    Build(EMBASSY, 1, 9);
    EXPECT_EQ(Game::EmbassyDetails.TroopCapacity, 1000u);
    EXPECT_TRUE(Game::EmbassyDetails.AreReinforcementsPresent());
    Game::DemolishBuilding(9);
    EXPECT_TRUE(Game::HasBuilding(EMBASSY)) << "it may not be demolished";

    Build(CASTLE, 2, 300);
    EXPECT_FALSE(Game::HasBuildingBuilt(CASTLE));
}

TEST_F(CityTest, MarchesCountWhatCastleResearchAndVipAllow) {
    Game::Store.VipState = {};
    Build(CASTLE, 2, 0);
    EXPECT_EQ(Game::City.m_MarchSize, 800u);
    EXPECT_EQ(Game::City.m_ActiveMarchesCapacity, 3);
    Game::m_Researches[ResearchTypes::Combat_MarchSlot].CurrentLevel = 1;
    Game::Store.VipState = VIPState(ParseJson(R"({"level":4})").get());
    Game::UpdateMarchesCapacity();
    EXPECT_EQ(Game::City.m_ActiveMarchesCapacity, 4);
    Game::Store.VipState.IsActive = true;
    Game::UpdateMarchesCapacity();
    EXPECT_EQ(Game::City.m_ActiveMarchesCapacity, 5);
}

TEST_F(CityTest, TheHighestLevelOfATypeSurvivesAllButItsBuilding) {
    Build(FARM, 4, 5);
    Build(FARM, 2, 6);
    EXPECT_EQ(Game::City.m_BuildingsMaxLevel.Get(FARM), 4);
    Game::DemolishBuilding(5);
    EXPECT_EQ(Game::City.m_BuildingsMaxLevel.Get(FARM), 2);
    Game::DemolishBuilding(6);
    ASSERT_TRUE(Game::City.m_BuildingsMaxLevel.Contains(FARM));
    EXPECT_EQ(Game::City.m_BuildingsMaxLevel.Get(FARM), 0);
}

TEST_F(CityTest, EveryRequirementMustBeMet) {
    const auto isMet = [] { return Game::areConstructionRequirementsMet(CASTLE, 2); };
    Game::Wallet.m_Resources = {};
    Game::m_Items.SetPlayerItems({});
    EXPECT_FALSE(isMet());
    Build(FARM, 2, 5);
    EXPECT_FALSE(isMet()) << "resources that the servers have not told of are none";
    Game::setResource(Resource(ParseJson(R"({"type":4,"amount":100,"updated_at":0,"production":0,"productionBonus":0,
        "capacityBonus":0,"capacity":500})")
                                   .get()));
    EXPECT_FALSE(isMet());
    Game::m_Items.SetPlayerItems(ParseJson(R"({"5":1})").get());
    EXPECT_TRUE(isMet());

    AccountManager::IsFbAuthenticated = false;
    EXPECT_FALSE(Game::areConstructionRequirementsMet(GOLD_MINE, 1));
    AccountManager::IsFbAuthenticated = true;
    EXPECT_TRUE(Game::areConstructionRequirementsMet(GOLD_MINE, 1));
}

TEST_F(CityTest, TheSecondBuilderNeedsItsPerk) {
    const auto first = Job(1, 120, 3), second = Job(2, 120, 4);
    EXPECT_EQ(Game::GetFreeBuilder(), 0);
    EXPECT_EQ(Game::IsBuildingOnTile(4), second) << "it works on all the same";
    EXPECT_EQ(Game::GetFastestBuildTimer(), first);
    Job(2, 60);
    EXPECT_EQ(second->TimeLeft(), 0) << "whoever shows the replaced job sees it end";
    EXPECT_EQ(Game::GetFastestBuildTimer(), first) << "the end of the other job frees no builder";
    Game::FreeUpgradeTimer(2);
    EXPECT_EQ(Game::GetFreeBuilder(), 0);
    // Two subscriptions grant the perk, one of which has expired.
    for (const int pack : {1, 2}) {
        StoreSubscription &subscription = Game::Store.PlayerSubscriptions[pack];
        subscription.Perks = {"unheardOf", "secondBuilder"};
        subscription.ExpireDate = Game::ServerNow() + std::chrono::hours(pack == 1 ? 1 : -1);
    }
    EXPECT_EQ(Game::GetFreeBuilder(), 2);
    Game::FreeUpgradeTimer(1);
    Game::FreeUpgradeTimer(3);
    EXPECT_EQ(Game::GetFreeBuilder(), 1);
}

TEST_F(CityTest, TheGoldMineCountsFromItsFirstLevel) {
    EXPECT_EQ(Game::GoldCollectLimit(), 0u);
    Build(GOLD_MINE, 1, 5);
    EXPECT_EQ(Game::GoldCollectLimit(), 40u);
}

} // namespace
