#include "tutorial/NewCityTutorial.h"
#include "GameScene.h"
#include "account/side/SideChoice.h"
#include "city/City.h"
#include "city/scene/CityView.h"
#include "core/GameManager.h"
#include "map/scene/KingdomGridHandler.h"
#include "research/PlayerResearch.h"
#include "state/User.h"
#include "tutorial/TutorialManager.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

namespace {

constexpr char steps[] = "city.trackingHandler.onboarding";

// Without a window nobody else does it.
void LayOutLists(QQuickItem &parent) {
    if (!parent.isVisible()) return;
    if (auto *list = qobject_cast<QQuickItemView *>(&parent)) list->forceLayout();
    for (QQuickItem *child : parent.childItems()) LayOutLists(*child);
}

struct NewCityTutorialTest : GameScene {
    void EnterAsBeginner() {
        server.world.BeginAnew();
        EnterGame();
        const auto *choice = Component::FindFirst<UIModalChoosePlayerSideFullscreen>();
        ASSERT_TRUE(choice);
        Tap(choice->southSideButton);
        tutorial = TutorialManager::Instance();
    }
    // One tap where the hand points.
    void Follow() {
        ASSERT_TRUE(PassUntil([&] {
            LayOutLists(*ScreenManager::Instance());
            return tutorial->CanTap() || !GameTutorial::IsActive;
        }));
        if (!GameTutorial::IsActive) return;
        QQuickItem *item = tutorial->TargetItem();
        if (auto *button = qobject_cast<Button *>(item)) {
            button->Click();
        } else if (auto *map = qobject_cast<KingdomGridHandler *>(item)) {
            GameManager::activeKingdomTile = map->TileAt(tutorial->Target().center());
            ScreenManager::Instance()->OpenScreen(GameManager::activeKingdomTile->ScreenName());
        } else if (item) {
            while (!qobject_cast<CityPlace *>(item)) item = item->parentItem();
            qobject_cast<CityPlace *>(item)->OnTileClick();
        } else {
            TapBeside();
        }
        time.Advance(1);
    }
    void TapBeside() {
        QMouseEvent release(QEvent::MouseButtonRelease, {}, {}, Qt::LeftButton, Qt::NoButton, Qt::NoModifier);
        QCoreApplication::sendEvent(tutorial, &release);
    }
    void FollowUntil(const std::function<bool()> &reached) {
        for (int taps = 0; taps < 40 && !reached(); ++taps) Follow();
        ASSERT_TRUE(reached());
    }
    // Those that the server was told of, in their order, each once.
    std::vector<int> Told(const char *state) {
        std::vector<int> told;
        for (const JsonPtr &body : server.Received(steps))
            if (ConvertJson::ToUtf8(Node(body)["state"]) == state)
                told.push_back(ConvertJson::ToInt32(Node(body)["onboardingStep"]));
        return told;
    }

    TutorialManager *tutorial = nullptr;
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
    EXPECT_FALSE(tutorial->contains({200, 400})) << "the game can be touched again";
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
    ASSERT_TRUE(PassUntil([&] { return tutorial->CanTap(); }));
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
