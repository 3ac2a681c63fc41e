#include "GameScene.h"
#include "city/City.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "city/scene/CityGuides.h"
#include "localization/ScriptLocalization.h"
#include "practice/Routes.h"
#include "research/Research.h"
#include "research/ResearchJobs.h"
#include "research/university/UIWindowCollege.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

using namespace ResearchTypes;

namespace {

struct UniversityTest : GameScene {
    UIWindowCollege *Open() {
        GameManager::OpenBuilding(BuildingsTypes::UNIVERSITY);
        time.Advance(1);
        return Component::FindFirst<UIWindowCollege>();
    }
    QString Notice() { return UINotification::Instance()->_notification->Title(); }
};

TEST_F(UniversityTest, AResearchBeginsRunsAndRaisesItsLevel) {
    EnterGame();
    UIWindowCollege *college = Open();
    UITreeItemListing *stone = college->_tree->Find(Economy_StoneProduction);
    ASSERT_TRUE(stone);
    EXPECT_EQ(stone->_progressText->text(), "5/30");
    EXPECT_TRUE(stone->_statusNew->isVisible());
    Tap(stone->_button);
    auto *requirements = Component::FindFirst<UIWindowUpgradeRequirements>();
    ASSERT_TRUE(requirements && requirements->isVisible());

    server.AnswerOnce("city.researchHandler.start", R"({"code":500,"msg":{}})");
    const std::uint64_t wood = Game::ResourceAmount(ResourcesTypes::WOOD);
    Tap(requirements->_uiUpgradeRequirementsStatusHelper->_actionButton);
    EXPECT_EQ(Notice(), ScriptLocalization::Error());
    EXPECT_FALSE(GameManager::isResearchInProgress());

    time.Advance(5);
    Tap(requirements->_uiUpgradeRequirementsStatusHelper->_actionButton);
    EXPECT_TRUE(GameManager::isResearchInProgress());
    EXPECT_EQ(ScreenManager::Instance()->Breadcrumbs().size(), 1u) << "the way back from the university is short";
    EXPECT_LT(Game::ResourceAmount(ResourcesTypes::WOOD), wood);
    stone = college->_tree->Find(Economy_StoneProduction);
    EXPECT_TRUE(stone->_statusInProgress->isVisible());
    EXPECT_TRUE(college->_timerProgress->isVisible());
    EXPECT_FALSE(college->_tree->Find(Economy_FoodProduction)->_statusNew->isVisible()) << "the university is busy";

    time.Advance(Game::Jobs.m_ResearchTimer->TimeLeft() + 2);
    EXPECT_FALSE(GameManager::isResearchInProgress());
    EXPECT_EQ(Game::GetResearchLevel(Economy_StoneProduction), 6);
    EXPECT_EQ(college->_tree->Find(Economy_StoneProduction)->_progressText->text(), "6/30");
    EXPECT_FALSE(college->_timerProgress->isVisible());
    practice::GrantResearch(server, std::to_string(Economy_StoneProduction), 7); // at once
    time.Advance(1);
    EXPECT_EQ(college->_tree->Find(Economy_StoneProduction)->_progressText->text(), "7/30");
}

TEST_F(UniversityTest, LinesLeadOnFromWhatIsOpen) {
    EnterGame();
    UIWindowCollege *college = Open();
    EXPECT_TRUE(college->_tree->property("darkLines").toList().isEmpty());
    college->SetTab(Category::Military);
    EXPECT_FALSE(college->_tree->Find(Military_RangedDefense)->_statusLocked->isVisible());
    EXPECT_TRUE(college->_tree->Find(Military_RoyalGuard)->_statusLocked->isVisible());
    EXPECT_FALSE(college->_tree->property("darkLines").toList().isEmpty());
    EXPECT_FALSE(college->_tree->property("litLines").toList().isEmpty());
}

TEST(ResearchTypesTest, TheServersKeysAndTheShortNamesMeanTheSame) {
    const std::pair<const char *, Type> keys[] = {{"constructionSpeed", Economy_Construction},
                                                  {"Construction", Economy_Construction},
                                                  {"scouting", Military_Scout},
                                                  {"TROOPATTACK", Combat_TroopAttack},
                                                  {"troopAttack2", Supply_TroopAttack2},
                                                  {"marchslot", Combat_MarchSlot},
                                                  {"", None},
                                                  {"no such", None}};
    for (const auto &[key, type] : keys) EXPECT_EQ(GetResearchType(key), type) << key;
    EXPECT_EQ(GetCategory(Military_CavalryHealth), Category::Military);
    EXPECT_EQ(GetCategory(Supply_UnlockSupplySlot), Category::Supply);
    for (const int type : {0, 71, -1}) EXPECT_EQ(GetCategory(type), Category::None);
}

} // namespace
