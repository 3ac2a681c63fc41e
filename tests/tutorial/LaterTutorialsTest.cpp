#include "TutorialScene.h"
#include "city/City.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "city/scene/CityGuides.h"
#include "core/GameManager.h"
#include "core/utils/Constants.h"
#include "overlay/UITavernButton.h"
#include "platform/Preferences.h"
#include "quests/QuestGuide.h"
#include "research/ResearchJobs.h"
#include "research/tavern/UIWindowTavern.h"
#include "state/Game.h"
#include "tutorial/Guides.h"
#include "tutorial/MainTutorial.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/UIManager.h"

namespace {

struct LaterTutorialsTest : TutorialScene {
    // Enters as a player who has a university but has never used it.
    void EnterAsStudent() {
        server.world.player["tutorialTypes"] = json::array{"research"};
        server.world.events["onRefreshResearches"] = json::object();
        EnterGame();
        ScreenManager::Instance()->HideAll(); // the screens shown at the start
        time.Advance(2);
    }
};

TEST_F(LaterTutorialsTest, ExplainsResearchToWhomTheServersChoose) {
    EnterAsStudent();
    EXPECT_TRUE(GameTutorial::IsActive);
    BackKey::Press();
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0) << "the hand would point at leaving the game";
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_TRUE(Game::Jobs.m_ResearchTimer);
    EXPECT_EQ(Sent("city.trackingHandler.onboarding"), "nothing");

    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(3);
    EXPECT_FALSE(GameTutorial::IsActive) << "once is enough";
}

TEST_F(LaterTutorialsTest, ThreeQuickTapsCloseAPanel) {
    EnterAsStudent();
    ASSERT_TRUE(GameTutorial::IsActive);
    for (const double pause : {0.3, 0.6, 0.3, 0.3}) {
        EXPECT_TRUE(GameTutorial::IsActive);
        TapBeside();
        time.Advance(pause);
    }
    TapBeside();
    EXPECT_FALSE(GameTutorial::IsActive);
}

TEST_F(LaterTutorialsTest, TheMainTutorialTeachesTheSame) {
    EnterAsBeginner();
    GameTutorial::IsActive.Set(false);
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    MainTutorial &tutorial = MainTutorial::Instance();
    tutorial.PlayTutorial();
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
    time.Advance(1);
    EXPECT_EQ(Preferences::Plain().GetInt("tutorial_completedModule"), 1);

    tutorial.PlayTutorial(); // again: it goes on with the next module
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::BARRACKS); });
    tutorial.SkipTutorial();
    EXPECT_TRUE(tutorial.IsTutorialCompleted());
    EXPECT_FALSE(GameTutorial::IsActive);
    tutorial.DeleteTutorialPrefKeys();
    EXPECT_FALSE(tutorial.IsTutorialCompleted());
}

TEST_F(LaterTutorialsTest, AGuideLeadsOnFromArrowToArrow) {
    EnterGame();
    GameManager::GuideConstruction(Game::City.m_buildingTimers[1]->TypeId);
    time.Advance(1);
    EXPECT_TRUE(GameManager::isGuideActive);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible());
    CityView::Instance()->GetCityTileScript(Game::City.m_buildingTimers[1]->TileId)->OnTileClick();
    UIManager::DestroyActiveGuideArrow(); // as the tap does
    time.Advance(1.5);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible()) << "at the button that hurries it";
    Tap(Component::FindFirst<UIBuildingsStatusHelper>()->_speedupButton);
    time.Advance(1);
    EXPECT_FALSE(GameManager::isGuideActive);

    ScreenManager::Instance()->HideAll();
    QuestRequirements quest;
    quest.Type = "lootCrate";
    GameManager::GuideQuest(quest);
    time.Advance(1);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible());
    Tap(Component::FindFirst<UITavernButton>()->_button);
    EXPECT_TRUE(Component::FindFirst<UIWindowTavern>());
    EXPECT_FALSE(GameManager::isGuideActive);
}

TEST_F(LaterTutorialsTest, ANeglectedArrowGoes) {
    EnterGame();
    GameManager::SetQuestGuide(GameManager::GuideType::Tavern);
    time.Advance(9);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible());
    time.Advance(3);
    EXPECT_FALSE(UIManager::IsGuideArrowVisible());
    EXPECT_FALSE(GameManager::isGuideActive);
}

} // namespace
