#include "city/construction/Requirements.h"
#include "TestMain.h"
#include "bonuses/Bonuses.h"
#include "research/Research.h"
#include "state/Forts.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"

using namespace BuildingsTypes;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct RequirementsTest : GameTest {
    RequirementsTest() { Game::constructionMaxLevel = 3; }
};

TEST_F(RequirementsTest, AnswersWhatALevelOfABuildingCostsAndGives) {
    const JsonPtr json = ParseJson(R"({
        "6":{"canDemolish":true,"levels":{"2":{"production":300,"capacity":2500,
            "buildings":{"1":2},"resources":{"2":100,"4":50},"requirements":{"items":[{"id":61,"amount":3}]},
            "rewards":{"power":20,"items":[{"1":1},{"2":4}],"resources":{"4":9},"xp":2.5},
            "bonuses":{"a":5,"b":0},"totalBonuses":{"a":10}},"4":{}}},
        "4":{"levels":{"1":{"capacity":{"1":5000}}}},
        "12":{"levels":{"1":{"capacity":1000},"2":{}}},
        "10":{"levels":{"1":{"capacity":1000}}}})");
    const BuildRequirementsData data{Node(json)};

    EXPECT_EQ(data.GetTimeNeeded(FARM, 2), -1); // defined, but without a time
    EXPECT_EQ(data.GetTimeNeeded(FARM, 3), 0);
    EXPECT_THAT(*data.GetResourcesNeeded(FARM, 2), ElementsAre(Pair(2, 100), Pair(4, 50)));
    EXPECT_THAT(*data.GetItems(FARM, 2), ElementsAre(Pair(61, 3)));
    EXPECT_THAT(*data.GetRewardItems(FARM, 2), ElementsAre(Pair(1, 1), Pair(2, 4)));
    EXPECT_THAT(*data.GetResourcesRewards(FARM, 2), ElementsAre(Pair(4, 9)));
    EXPECT_THAT(*data.GetRewards(FARM, 2), ElementsAre(Pair("xp", 2.5f)));
    EXPECT_THAT(*data.GetBonuses(FARM, 2), ElementsAre(Pair("a", 5)));
    EXPECT_EQ(data.GetTotalBonusesValue(FARM, 2, "a"), 10);
    EXPECT_EQ(data.GetResourcesNeeded(FARM, 1), nullptr);
    EXPECT_THAT(*data.GetResourcesNeeded(STOREHOUSE, 1), IsEmpty());
    EXPECT_FALSE(data.HasBuildingOfLevel(FARM, 4)); // higher than any castle
    EXPECT_EQ(data.GetMaxLevel(FARM), 2);

    const JsonPtr bonuses = ParseJson(R"({"62":15,"67":10})");
    Game::m_Bonuses = Bonuses(Node(bonuses));
    EXPECT_EQ(data.GetCapacity(HOSPITAL, 1), 1150u);
    EXPECT_EQ(data.GetCapacity(BARRACKS, 1), 1000u);
    EXPECT_EQ(data.GetCapacity(HOSPITAL, 2), 0u); // a missing capacity is 0, not the maximum
    EXPECT_EQ(data.GetVaultCapacity(1, 1), 5500u);
    EXPECT_EQ(data.GetVaultCapacity(2, 1), 0u);
}

TEST_F(RequirementsTest, AnswersWhatALevelOfAResearchGivesAndUnlocks) {
    using namespace ResearchTypes;
    const JsonPtr json = ParseJson(R"({"38":{"1":{"benefits":1,"totalBenefits":1,
            "rewards":{"commanders":[12,15],"power":300,"gold":50}},"2":{"totalBenefits":2}},
        "1":{"1":{"bonus":3,"requirements":{"buildings":{"11":5}}},"2":{"bonus":0}}})");
    const ResearchRequirementsData data{Node(json)};
    EXPECT_THAT(*data.GetCommanders(Combat_MarchSlot, 1), ElementsAre(12, 15));
    EXPECT_THAT(*data.GetRewards(Combat_MarchSlot, 1), ElementsAre(Pair("gold", 50.f)));
    EXPECT_THAT(*data.GetResourcesNeeded(Economy_Construction, 1), IsEmpty());
    EXPECT_EQ(data.GetBonuses(Economy_Construction, 1)->begin()->second, 3);
    EXPECT_FALSE(data.GetBonuses(Economy_Construction, 2));
    EXPECT_FALSE(data.HasResearchOfLevel(Economy_Construction, 0));

    Game::m_Researches = {};
    EXPECT_EQ(data.GetExtraMarchSlot(), 0);
    Game::m_Researches[Combat_MarchSlot].CurrentLevel = 2;
    EXPECT_EQ(data.GetExtraMarchSlot(), 2);
    EXPECT_FALSE(data.SuppliesSlotUnlocked(4000));

    Game::VIPLevels = {{5, {}}, {9, {}}};
    Game::VIPLevels[5].MarchSlot = Game::VIPLevels[9].MarchSlot = 1;
    Game::Store.VipState.Level = 7;
    EXPECT_EQ(data.GetVipLevelExtraMarchSlots(), 1u);
    Game::Store.VipState.Level = 10;
    EXPECT_EQ(data.GetVipLevelExtraMarchSlots(), 2u);
    Game::Store.VipState = {};
}

TEST_F(RequirementsTest, AFortThatIsNotDefinedDemandsNothing) {
    const JsonPtr json = ParseJson(R"({"1":{"staminaCost":5,"levels":{
        "1":{"recommendedTroops":{"tier":3},"rewards":[101,102,101],"monument":5},"2":{"monument":{"type":11}}}}})");
    FortsHandler forts;
    forts.Read(Node(json));
    EXPECT_THAT(forts.GetFortLevelDetails(1, 1).Rewards, ElementsAre(101, 102, 101));
    EXPECT_EQ(forts.GetFortLevelDetails(1, 1).RecommendedTroops.Amount, 0);
    EXPECT_EQ(forts.GetFortLevelDetails(1, 1).MonumentId, 0);
    EXPECT_EQ(forts.GetFortLevelDetails(1, 2).MonumentId, 11);
    EXPECT_EQ(forts.GetFortLevelDetails(4, 7).StaminaCost, 0);
}

TEST_F(RequirementsTest, StepsWithoutAPriceCountForNothing) {
    const JsonPtr json = ParseJson(R"([{"time":60,"amount":5},{"time":3600},{"time":7200,"amount":40}])");
    InstantBuildCosts costs;
    costs.Read(Node(json));
    EXPECT_THAT(costs.seconds, ElementsAre(60, 7200));
    EXPECT_THAT(costs.costs, ElementsAre(5, 40));
}

TEST_F(RequirementsTest, GoldBuysTimeInSteps) {
    const JsonPtr json = ParseJson(R"([{"time":60,"amount":10},{"time":3600,"amount":100}])");
    InstantBuildCosts costs;
    EXPECT_FALSE(costs.getGoldNeeded(60)) << "nothing is sold";
    costs.Read(Node(json));
    const std::pair<int, int> prices[] = {{-1, 10},    {60, 10},    {61, 100},   {3600, 100},  {3601, 100},
                                          {5395, 149}, {5399, 150}, {7200, 200}, {36000, 1000}};
    for (const auto &[seconds, gold] : prices) EXPECT_EQ(costs.getGoldNeeded(seconds), gold) << seconds;
}

TEST_F(RequirementsTest, AsksTheLevelsOfBuildingsOrOfResearches) {
    const JsonPtr json =
        ParseJson(R"({"11":{"levels":{"3":{"time":60,"requirements":{"items":[{"id":7,"amount":1}]}}}}})");
    const JsonPtr researches = ParseJson(R"({"11":{"3":{"timeToComplete":90,"rewards":{"power":5}}}})");
    const Requirements requirements{BuildRequirementsData(Node(json)), ResearchRequirementsData(Node(researches))};
    using enum Requirements::RequirementType;
    EXPECT_EQ(requirements.GetTimeNeeded(Construction, 11, 3), 60);
    EXPECT_EQ(requirements.GetTimeNeeded(Research, 11, 3), 90);
    EXPECT_EQ(requirements.GetRewardPower(Construction, 11, 4), 0u);
    EXPECT_TRUE(requirements.GetItemsNeeded(Construction, 11, 3));
    EXPECT_FALSE(requirements.GetItemsNeeded(Research, 11, 3));
}

} // namespace
