#include "GameScene.h"
#include "bonuses/Bonuses.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "research/Research.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "ui/framework/ScreenManager.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct UpgradeStatsTest : GameTest {
    UpgradeStatsTest() {
        Game::constructionMaxLevel = 30;
        Game::m_Bonuses = {};
    }
    ~UpgradeStatsTest() override { Game::m_Requirements = {}; }

    // Each row as "name: increase > total".
    static QStringList Stats(int building, int level) {
        QStringList rows;
        for (const UpgradeStatRowData &row : UIUpgradeStatsHelper::Collect(Requirements::Construction, building, level))
            rows.append(QString("%1: %2 > %3").arg(row.Text).arg(row.UpgradeValue).arg(row.TotalValue));
        return rows;
    }
};

TEST_F(UpgradeStatsTest, TellsWhatALevelOfABuildingBrings) {
    const JsonPtr json = ParseJson(R"({
        "1":{"levels":{"8":{"activeMarchesCapacity":2,"rewards":{"marchesCapacity":1,"power":40,"xp":5,"newKey":2}}}},
        "3":{"levels":{"1":{"capacity":10},
                       "2":{"capacity":10,"imprisonedKilledPercentage":40,"reviveTime":50},
                       "3":{"capacity":30,"imprisonedKilledPercentage":38,"reviveTime":40}}},
        "4":{"levels":{"1":{"capacity":{"1":500,"4":700},"rewards":{"resources":{"1":500}}}}},
        "10":{"levels":{"1":{"capacity":20},
                        "2":{"capacity":50,"bonuses":{"troopDefense":1,"unheardOf":7},"totalBonuses":{"troopDefense":3}}}},
        "15":{"levels":{"5":{"totalCollectionLimit":5,"rewards":{"collectionLimit":0}},
                        "6":{"totalCollectionLimit":6,"rewards":{"collectionLimit":1}}}}})");
    Game::m_Requirements.BuildRequirementsData = BuildRequirementsData(Node(json));
    using namespace BuildingsTypes;
    EXPECT_THAT(Stats(CASTLE, 8), ElementsAre("Marches at once: 1 > 2", "New key: 2 > 0"));
    EXPECT_THAT(Stats(BARRACKS, 2), ElementsAre("Troop Defense: 1 > 3", "Capacity: 30 > 50"));
    EXPECT_THAT(Stats(STOREHOUSE, 1), ElementsAre("Protected resources: 0 > 0", "Stone: 500 > 500"));
    EXPECT_THAT(Stats(PRISON_CAMP, 2), ElementsAre("Time to free them: 0 > 50")) << "the capacity stays the same";
    EXPECT_THAT(Stats(PRISON_CAMP, 3), ElementsAre("Fallen troops taken prisoner: -2 > 38", "Prisoners: 20 > 30",
                                                   "Time to free them: 50 > 40"));
    EXPECT_THAT(Stats(GOLD_MINE, 5), IsEmpty()) << "as many as before";
    EXPECT_THAT(Stats(GOLD_MINE, 6), ElementsAre("Gold gifts a day: 1 > 6"));
    EXPECT_THAT(Stats(WATCHTOWER, 11), ElementsAre("Tells you roughly how many they are: 0 > 0"));
    EXPECT_THAT(Stats(WATCHTOWER, 12), IsEmpty());
    EXPECT_THAT(Stats(CASTLE, 9), IsEmpty());
}

TEST_F(UpgradeStatsTest, DescribesAResearchWithoutFigures) {
    const JsonPtr json = ParseJson(R"({"18":{"1":{"rewards":{"power":44}}}})");
    Game::m_Requirements.ResearchRequirementsData = ResearchRequirementsData(Node(json));
    const auto stats = UIUpgradeStatsHelper::Collect(Requirements::Research, ResearchTypes::Military_Pikemen, 1);
    ASSERT_EQ(stats.size(), 1);
    EXPECT_EQ(stats[0].Text, "Lets you train Pikemen, infantry of tier 2.");
}

struct ResearchRequirementsTest : GameScene {
    UIWindowUpgradeRequirements *Open(int research) {
        ScreenManager::Instance()->OpenScreen<UIWindowUpgradeRequirements>(
            "Upgrade Requirements", [research](auto &window) { window.ShowResearchRequirements(research); });
        time.Advance(1);
        return Component::FindFirst<UIWindowUpgradeRequirements>();
    }
};

TEST_F(ResearchRequirementsTest, LeadsToWhatIsNeededFirst) {
    EnterGame();
    using namespace ResearchTypes;
    Game::m_Researches[Combat_EquipmentSlot].CurrentLevel = 0;
    auto *window = Open(Combat_AttackRallyCapacity);
    RowRepeater &rows = *window->_uiUpgradeRequirementsHelper->_requirements;
    const auto *missing = qobject_cast<UIComponentDynamicValuesRow *>(rows.itemAt(0));
    ASSERT_TRUE(missing->_actionArea->isVisible());
    missing->_actionArea->Click();
    time.Advance(1);
    EXPECT_EQ(window->_windowTitleLabel->text(), "Equipment Slot");

    Game::m_Researches[Combat_EquipmentSlot].CurrentLevel = 1; // its only level
    window = Open(Combat_EquipmentSlot);
    GameManager::UpdateResearchTree();
    time.Advance(1);
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    EXPECT_TRUE(buttons._maxLevelText->isVisible());
    EXPECT_FALSE(buttons._actionButton->isVisible());
    EXPECT_FALSE(window->_uiUpgradeStatsHelper->isVisible());
}

TEST_F(ResearchRequirementsTest, OffersToSpeedUpTheOneThatRuns) {
    EnterGame();
    auto *window = Open(ResearchTypes::Economy_Construction);
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    ASSERT_FALSE(buttons._actionButton->dimmed());
    buttons._actionButton->Click();
    time.Advance(1);
    EXPECT_EQ(server.Received("city.researchHandler.start").size(), 1);
    ASSERT_TRUE(GameManager::isResearchInProgress());

    Open(ResearchTypes::Economy_Construction);
    EXPECT_TRUE(buttons._speedUpButton->isVisible());
    EXPECT_FALSE(buttons._actionButton->isVisible());
    Open(ResearchTypes::Economy_FoodProduction); // another research, which can't start yet
    EXPECT_FALSE(buttons._speedUpButton->isVisible());
    EXPECT_TRUE(buttons._actionButton->isVisible());
    buttons._actionButton->Click();
    time.Advance(1);
    EXPECT_EQ(server.Received("city.researchHandler.start").size(), 1);
}

} // namespace
