#include "tutorial/NewCityTutorial.h"
#include "TutorialScene.h"
#include "city/City.h"
#include "core/GameManager.h"
#include "research/PlayerResearch.h"
#include "research/TroopCounts.h"

namespace {

constexpr char steps[] = "city.trackingHandler.onboarding";

struct NewCityTutorialTest : TutorialScene {
    // Those that the server was told of, in their order, each once.
    std::vector<int> Told(const char *state) {
        std::vector<int> told;
        for (const JsonPtr &body : server.Received(steps))
            if (ConvertJson::ToUtf8(Node(body)["state"]) == state)
                told.push_back(ConvertJson::ToInt32(Node(body)["onboardingStep"]));
        return told;
    }
};

TEST_F(NewCityTutorialTest, LeadsANewPlayerFromTheFirstFarmToTheChapterBook) {
    EnterAsBeginner();
    EXPECT_TRUE(GameTutorial::IsActive);
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
    EXPECT_TRUE(Game::HasBuildingBuilt(BuildingsTypes::FARM));
    EXPECT_TRUE(Game::HasBuildingBuilt(BuildingsTypes::BARRACKS));
    EXPECT_GE(Game::CalculateTotalTroops(false), 10);
    std::vector<int> all(25);
    std::iota(all.begin(), all.end(), 0);
    EXPECT_EQ(Told("start"), all);
    EXPECT_EQ(Told("stop"), all);
    EXPECT_FALSE(TutorialManager::Instance()->contains({200, 400})) << "the game can be touched again";
}

TEST_F(NewCityTutorialTest, GoesOnWhereItWasAfterARestart) {
    EnterAsBeginner();
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
    Follow(); // into the menu for the barracks
    GameManager::InitGame();
    EXPECT_FALSE(GameTutorial::IsActive);
    ASSERT_TRUE(PassUntil([] { return GameTutorial::IsActive.Value(); }));
    Follow(), Follow(), Follow();
    EXPECT_TRUE(Game::HasBuildingBuilt(BuildingsTypes::BARRACKS));
}

TEST_F(NewCityTutorialTest, FindsBackWhenThePlayerCameAway) {
    EnterAsBeginner();
    Follow(), Follow();
    ASSERT_EQ(Told("start").back(), GameTutorial::BuildFarmMenu);
    ScreenManager::Instance()->HideAll();
    time.Advance(6);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
}

TEST_F(NewCityTutorialTest, CountsTapsBesideTheTarget) {
    EnterAsBeginner();
    Follow();
    ASSERT_TRUE(PassUntil([&] { return TutorialManager::Instance()->CanTap(); }));
    TapBeside();
    time.Advance(0.1);
    EXPECT_EQ(Sent(steps), R"({"onboardingType":6,"onboardingStep":2,"userId":4711,"blocker":"blocker"})");
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);
}

TEST_F(NewCityTutorialTest, IsOverForWhoIsPastIt) {
    EnterGame();
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
    EXPECT_FALSE(GameTutorial::IsActive);
    EXPECT_EQ(Sent(steps), "nothing");
}

} // namespace
