#include "TestMain.h"
#include "research/Research.h"
#include "research/Troop.h"
#include "research/TroopsData.h"

using testing::ElementsAre;

namespace {

using TroopsTest = GameTest;

TEST_F(TroopsTest, ATierOpensWithItsResearch) {
    using namespace ResearchTypes;
    Troop spearmen, swordsmen;
    spearmen.Tier = 1;
    swordsmen.Tier = 3;
    spearmen.Type = swordsmen.Type = TroopTypes::INFANTRY;
    GameManager::troops = {swordsmen};
    EXPECT_TRUE(spearmen.CanTrain());
    EXPECT_EQ(spearmen.MaxLevelForUpgrade(), 1u);
    Game::m_Researches[Military_ArmoredSwordsmen].CurrentLevel = 1; // the tier between is missing
    EXPECT_FALSE(spearmen.CanUpgrade());
    EXPECT_EQ(spearmen.MaxLevelForUpgrade(), 3u);
    EXPECT_EQ(Troop::GetResearchTypeForTier(5, TroopTypes::CAVALRY), Military_CavalryTier5);
    EXPECT_EQ(Troop::GetResearchTypeForTier(4, TroopTypes::SIEGE), Military_Trebuchet);
    for (const auto &[tier, type] : {std::pair(1u, 1u), {6u, 1u}, {2u, 0u}, {2u, 5u}})
        EXPECT_EQ(Troop::GetResearchTypeForTier(tier, type), None);
}

TEST_F(TroopsTest, PartsOfATotalKeepTheirShares) {
    const auto spread = [](std::vector<int> counts, int total) {
        std::vector<TroopsData::ToupleHelper> parts;
        for (const int count : counts) parts.push_back({1, count});
        std::vector<int> result;
        for (const auto &part : TroopsData::GetNewListWithCount(parts, total)) result.push_back(part.count);
        return result;
    };
    EXPECT_THAT(spread({50, 30, 20}, 10), ElementsAre(5, 3, 2));
    EXPECT_THAT(spread({1, 1, 1}, 10), ElementsAre(4, 3, 3));
    EXPECT_THAT(spread({5, 5, 5}, 2), ElementsAre(0, 1, 1));
    EXPECT_THAT(spread({}, 7), ElementsAre());
}

TEST_F(TroopsTest, TroopsAreWrittenAsTheServersReadThem) {
    TroopsData troops;
    troops.AddTroop(3, 1, 20'000'000);
    troops.AddTroop(1, 2, 150);
    troops.AddTroop(2, 1, 0);
    EXPECT_EQ(ToText(troops.ToJson()), R"({"1":{"2":"150"},"3":{"1":"20000000"}})");
}

} // namespace
