#include "tutorial/NewCityTutorial.h"
#include "Fingers.h"
#include "TutorialScene.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "core/GameManager.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "overlay/SideButtons.h"
#include "platform/Scenes.h"
#include "practice/Routes.h"
#include "quests/chapters/UIModalChapterBook.h"
#include "research/PlayerTroops.h"
#include "research/ResearchJobs.h"
#include "research/TroopCounts.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"
#include <QQuickWindow>

namespace {

constexpr char steps[] = "city.trackingHandler.onboarding";

struct NewCityTutorialTest : TutorialScene {
    // The steps that the server has received with this state, in order.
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
    EXPECT_FALSE(Component::FindFirst<UIComponentMarchMenuButton>()->_button->isVisible()) << "there is no army yet";
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
    EXPECT_TRUE(Game::HasBuildingBuilt(BuildingsTypes::FARM));
    EXPECT_TRUE(Game::HasBuildingBuilt(BuildingsTypes::BARRACKS));
    EXPECT_GE(Game::CalculateTotalTroops(false), 10);
    const json::value &fight = server.world.mail["threads"].at(0);
    EXPECT_EQ(ConvertJson::ToUtf8(Node(fight)["details"]["result"]), "victory") << "the first troops are enough";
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

TEST_F(NewCityTutorialTest, PointsAtAPlaceWhenTheCityHasMovedThere) {
    EnterAsBeginner();
    const TutorialManager &tutorial = *TutorialManager::Instance();
    ASSERT_TRUE(PassUntil([&] { return tutorial.CanTap(); }));
    TapBeside();
    ASSERT_TRUE(PassUntil([&] { return tutorial.TargetItem(); }));
    const QRectF plot = tutorial.Target();
    time.Advance(10);
    EXPECT_EQ(tutorial.Target(), plot);
    EXPECT_FALSE(tutorial.contains(plot.center())) << "a tap reaches it";
}

TEST_F(NewCityTutorialTest, PointsAtNothingThatTakesNoTap) {
    EnterAsBeginner();
    const TutorialManager &tutorial = *TutorialManager::Instance();
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnTrainButton; });
    server.connector.delay = 2;
    Follow();
    EXPECT_FALSE(tutorial.CanTap()) << "the button waits for the reply";
    server.connector.delay = 0;

    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnChapterBook; });
    ASSERT_TRUE(PassUntil([&] { return tutorial.TargetItem(); }));
    qobject_cast<Button *>(tutorial.TargetItem())->Click();
    for (int i = 0; i < 20; ++i, time.Advance(0.05)) {
        const auto *book = Component::FindFirst<UIModalChapterBook>();
        const QQuickItem *target = tutorial.TargetItem();
        EXPECT_TRUE(!target || (book && book->isAncestorOf(target))) << i;
    }
}

TEST_F(NewCityTutorialTest, FindsBackWhenThePlayerCameAway) {
    EnterAsBeginner();
    Follow(), Follow();
    ASSERT_EQ(Told("start").back(), GameTutorial::BuildFarmMenu);
    const TutorialManager &tutorial = *TutorialManager::Instance();
    ASSERT_TRUE(PassUntil([&] {
        LayOutLists(*ScreenManager::Instance());
        return tutorial.TargetItem();
    }));
    const QPointF entry = tutorial.Target().center();
    EXPECT_FALSE(tutorial.contains(entry));
    const BaseScreen &menu = *ScreenManager::Instance()->Current;
    ScreenManager::Instance()->HideAll();
    for (int i = 0; i < 20 && menu.isVisible(); ++i) time.Advance(0.01);
    EXPECT_TRUE(tutorial.contains(entry)) << "a tap would hit what was behind the menu";
    time.Advance(6);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);
    CityDoors::OpenBuildMenu(CityView::Instance()->GetEmptyTileNo(BuildingsTypes::BARRACKS)); // which offers no farm
    time.Advance(1);
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
}

TEST_F(NewCityTutorialTest, LeadsOnAfterATapOnTheWords) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    EnterAsBeginner();
    ASSERT_TRUE(PassUntil([] { return TutorialManager::Instance()->CanTap(); }));
    time.Advance(1);
    const Label &words = *Component::FindFirst<TutorialView>()->_chatBubbleBody;
    Fingers fingers(window);
    fingers.Tap(words.mapToScene(words.boundingRect().center()));
    time.Advance(1);
    EXPECT_EQ(Told("stop").back(), GameTutorial::AdvisorFirstMessage);

    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
    EXPECT_TRUE(PassUntil([&] {
        fingers.Tap({225, 400}); // where the next plot comes to rest
        time.Advance(0.1);
        return Told("start").back() == GameTutorial::BuildBarrackMenu;
    })) << "players who tap quickly needn't pause";
    Scenes::Stage()->setParentItem(nullptr);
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

// ---- Nobody gets stuck in the tutorial

TEST_F(NewCityTutorialTest, BeginsAnewForTheNextPlayerOnTheDevice) {
    Preferences &preferences = Preferences::Plain();
    preferences.Set("lastUserId", "815");
    for (const char *mark : {"GameTutorialBuildFarm", "GameTutorialBuildBarrack", "GameTutorialTrainTroops",
                             "OnboardingMonsterSpanedX", "OnboardingMonsterSpanedY", "OnboardingMonsterSpanedK"})
        preferences.Set(mark, 1);
    EnterAsBeginner();
    EXPECT_FALSE(Game::HasMonsterSpawned());
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::FARM); });
}

TEST_F(NewCityTutorialTest, GoesOnInTheBarracksWhenTheFirstTroopsAreStillTraining) {
    EnterAsBeginner();
    FollowUntil([] { return GameManager::isTrainingTroopsInProgress(); });
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return GameTutorial::IsActive.Value(); }));
    FollowUntil([&] { return Told("start").back() == GameTutorial::AttackMonsterMessage; });
    EXPECT_GE(Game::CalculateTotalTroops(false), 10);
}

TEST_F(NewCityTutorialTest, SellsNoSpeedUpForTheFirstTroops) {
    EnterAsBeginner();
    server.Push("onRefreshItems", {{"items", {{"101", 0}, {"102", 0}}}});
    const auto gold = Game::Wallet.m_GoldAmount;
    FollowUntil([] { return GameManager::isTrainingTroopsInProgress(); });
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    for (const int step : {GameTutorial::SpeedUpTrainMessage, GameTutorial::TapOnFree10MinutesSpeedUp})
        EXPECT_EQ(std::ranges::count(Told("stop"), step), 0) << step;
}

TEST_F(NewCityTutorialTest, FindsTheTasksOfALongChapter) {
    json::array &tasks = server.world.configuration["chapters"].at("1").at("tasks").as_array();
    for (int place = 7; place <= 15; ++place) {
        json::value task = tasks[place == 15 ? 0 : 5]; // the first and the last one can be collected
        task.at("id") = place;
        task.at("counter") = 100 + place;
        tasks.push_back(std::move(task));
    }
    EnterAsBeginner();
    FollowUntil([] { return !GameTutorial::IsActive; });
    const std::vector<int> ended = Told("stop");
    EXPECT_EQ(std::ranges::count(ended, GameTutorial::TapOnCollect), 1);
    EXPECT_EQ(std::ranges::count(ended, GameTutorial::TapOnLumbercampGo), 1);
}

TEST_F(NewCityTutorialTest, HurriesTheFirstBarracksWhereTheyTakeLong) {
    json::value &barracks = server.world.configuration["buildings"].at("10");
    barracks.at("levels").at("1").at("time") = 400; // longer than can be finished for free
    EnterAsBeginner();
    FollowUntil([] { return Game::IsBuildingType(BuildingsTypes::BARRACKS) != nullptr; });
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return GameTutorial::IsActive.Value(); }));
    FollowUntil([] { return Game::HasBuildingBuilt(BuildingsTypes::BARRACKS); });
    EXPECT_EQ(server.Received("city.cityHandler.startUpgrade").size(), 1U) << "one is enough";
    EXPECT_TRUE(PassUntil([&] { return Told("start").back() == GameTutorial::SelectTroop; }));
}

TEST_F(NewCityTutorialTest, AsksForNoSecondFightAfterARestart) {
    EnterAsBeginner();
    FollowUntil([] { return !Game::Marches.Armies.empty(); });
    time.Advance(10); // the monster has been beaten
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return GameTutorial::IsActive.Value(); }));
    EXPECT_EQ(Told("start").back(), GameTutorial::NextInstructions);
}

TEST_F(NewCityTutorialTest, LeadsToTheMapAgainAfterALoginThere) {
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnMonster; });
    GameManager::CleanView();
    GameTutorial::StartGameTutorial(); // in the same frame, as when the servers are fast
    time.Advance(1);
    EXPECT_EQ(Told("start").back(), GameTutorial::AttackMonsterMessage);
}

TEST_F(NewCityTutorialTest, TakesTheFightAsDoneWhereSomebodyElseStands) {
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnMonster; });
    const DisplayPosition castle = Game::m_User->DisplayCoordinates(); // for instance the player's own
    Game::SetSpawnedMonster(castle, Game::m_User->KingdomId);
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
}

TEST_F(NewCityTutorialTest, WaitsForAMonsterThatIsLongInComing) {
    server.AnswerAlways(steps, R"({"code":200})"); // without placing a monster
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnMonster; });
    time.Advance(15);
    EXPECT_EQ(std::ranges::count(Told("start"), GameTutorial::NextInstructions), 0);
    server.AnswerAlways(steps, practice::Server::Answer());
    FollowUntil([] { return !Game::Marches.Armies.empty(); });
    EXPECT_EQ(std::ranges::count(Told("start"), GameTutorial::TapOnMonster), 1);
}

TEST_F(NewCityTutorialTest, GoesOnWithoutAMonsterThatNeverComes) {
    server.AnswerAlways(steps, R"({"code":200})");
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnMonster; });
    const double since = FrameLoop::Now();
    ASSERT_TRUE(PassUntil([&] { return Told("start").back() == GameTutorial::NextInstructions; }, 60));
    EXPECT_NEAR(FrameLoop::Now() - since, 30, 3);
}

TEST_F(NewCityTutorialTest, GoesOnWhenTheArmysReturnGotLost) {
    EnterAsBeginner();
    constexpr char startMarch[] = "city.cityHandler.startMarch";
    server.AnswerOnce(startMarch, [&](Node body) {
        const json::value reply = practice::Routes::Find(startMarch)->answer(server, body);
        std::erase_if(server.jobs, [](const auto &job) { return job.first.starts_with("army"); }); // no more news of it
        return ToText(reply);
    });
    FollowUntil([] { return !Game::Marches.Armies.empty(); });
    ASSERT_TRUE(PassUntil([&] { return Told("start").back() == GameTutorial::TapOnTownButton; }, 60));
    FollowUntil([] { return !GameTutorial::IsActive; });
}

TEST_F(NewCityTutorialTest, BidsFarewellOnceWhenTheBookHasNothingToShow) {
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::FinalMessage2; });
    Component::FindFirst<UIModalChapterBook>()->_scroller->Fill<UIChapterBookMissionListing>(0, [](auto &, int) {});
    Follow();
    EXPECT_TRUE(PassUntil([] { return !GameTutorial::IsActive; }, 6));
}

TEST_F(NewCityTutorialTest, EndsWithTheQuestsWhereThereIsNoChapterBook) {
    server.world.configuration["chapters"] = json::object();
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::FinalMessage1; });
    EXPECT_NE(Sent("city.cityHandler.collectQuest"), "nothing");
    Follow();
    EXPECT_FALSE(GameTutorial::IsActive);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
}

TEST_F(NewCityTutorialTest, TellsRefusalsAndLetsGoAfterThree) {
    EnterAsBeginner();
    for (int i = 0; i < 5; ++i, time.Advance(1)) UINotification::FailureShown(); // of other commands
    server.AnswerAlways("city.cityHandler.startTrain", R"({"code":500})");
    FollowUntil([&] { return Told("start").back() == GameTutorial::TapOnTrainButton; });
    Follow();
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_EQ(server.Received("city.cityHandler.startTrain").size(), 3U);
    const std::vector<int> told = Told("start");
    EXPECT_EQ(std::ranges::count(told, GameTutorial::AttackMonsterMessage), 0) << "without an army";
    EXPECT_TRUE(std::ranges::is_sorted(told));
}

TEST_F(NewCityTutorialTest, PointsAtAPlotInSightAfterALateRefusal) {
    EnterAsBeginner();
    FollowUntil([&] { return Told("start").back() == GameTutorial::BuildFarmFreeButton; });
    server.AnswerAlways("city.cityHandler.instantBuild", R"({"code":500})");
    server.connector.delay = 6; // meanwhile, the tutorial turns to the next free plot
    Follow();
    time.Advance(10);
    const TutorialManager &tutorial = *TutorialManager::Instance();
    ASSERT_TRUE(PassUntil([&] { return tutorial.TargetItem(); }));
    EXPECT_TRUE(tutorial.boundingRect().contains(tutorial.Target()));
}

TEST_F(NewCityTutorialTest, IsOverForWhoIsPastIt) {
    EnterGame();
    EXPECT_FALSE(GameTutorial::IsGameTutorialActive());
    EXPECT_FALSE(GameTutorial::IsActive);
    EXPECT_EQ(Sent(steps), "nothing");
}

} // namespace
