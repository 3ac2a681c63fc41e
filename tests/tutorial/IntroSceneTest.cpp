#include "Fingers.h"
#include "TutorialScene.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/framework/ScreenManager.h"
#include <private/qquickwindow_p.h>

namespace {

struct IntroSceneTest : TutorialScene {
    std::vector<NativeDialog::Message> dialogs;
    Subscription listening =
        NativeDialog::Requested.Subscribe([this](const auto &message) { dialogs.push_back(message); });

    IntroSceneTest() { server.world.BecomeNewPlayer(); }

    GameIntroManager *BeginIntro() {
        Begin();
        EXPECT_TRUE(PassUntil([] { return GameIntroManager::Instance() != nullptr; }));
        time.Advance(3);
        return GameIntroManager::Instance();
    }
    void ChooseWithoutAnswer() {
        GameIntroManager *intro = BeginIntro();
        ASSERT_TRUE(intro);
        server.AnswerOnce("city.cityHandler.setSide", [this](Node) {
            server.world.user["side"] = 1;
            return std::string();
        });
        Tap(intro->chooseSideWindow->sides->northSideButton);
    }
    static bool IsInGame() { return StartSceneManager::Instance()->IsInMainScene && Game::GameLoaded; }
};

TEST_F(IntroSceneTest, ANewPlayerWinsACastleWhileTheGameLoads) {
    GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    EXPECT_FALSE(StartSceneManager::Instance()->_splashScreen->isVisible());
    EXPECT_EQ(Sent("city.trackingHandler.loadingScreen"), R"({"state":"Scene Intro loaded"})") << "but not the game";
    intro->chooseSideWindow->sides->southSideButton->Click();
    intro->chooseSideWindow->sides->northSideButton->Click(); // too late
    time.Advance(1);
    EXPECT_FALSE(intro->chooseSideWindow->isVisible());
    EXPECT_EQ(server.Received("city.cityHandler.setSide").size(), 1U);
    time.Advance(1);
    EXPECT_FALSE(TutorialManager::Instance()->CanTap()) << "the armies come first";
    TapBeside();
    TapBeside();
    EXPECT_TRUE(PassUntil([] { return TutorialManager::Instance()->CanTap(); }, 2.5)) << "but nobody has to wait";
    EXPECT_EQ(Sent("city.trackingHandler.onboarding").find("blocker"), std::string::npos) << "it has helped";
    for (Button *button : {intro->_castleTile, intro->tileDetails->attackButton}) {
        ASSERT_TRUE(PassUntil([] { return TutorialManager::Instance()->CanTap(); }));
        EXPECT_EQ(TutorialManager::Instance()->TargetItem(), button);
        Tap(button);
    }
    EXPECT_FALSE(intro->tileDetails->isVisible());
    time.Advance(5);
    server.Drop(); // the new connection must not end the battle
    ASSERT_TRUE(PassUntil([intro] { return intro->CastleHealth() <= 0; }, 60));
    EXPECT_EQ(intro->Ruin(), 3);
    EXPECT_FALSE(StartSceneManager::Instance()->IsInMainScene);
    ASSERT_TRUE(PassUntil(IsInGame));
    time.Advance(1);
    EXPECT_FALSE(GameIntroManager::Instance());
    EXPECT_EQ(Game::m_User->PlayerSide, PlayerSide::South);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "the side is chosen";
    EXPECT_FALSE(StartSceneManager::IsIntroTutorialActive());
    EXPECT_TRUE(GameTutorial::IsActive) << "and leads on through the city";
}

TEST_F(IntroSceneTest, WhoTapsAgainAndAgainSeesTheSidesSoon) {
    Begin();
    ASSERT_TRUE(PassUntil([] { return GameIntroManager::Instance() != nullptr; }));
    const auto &choice = *GameIntroManager::Instance()->chooseSideWindow;
    for (int tap = 0; tap < 8; ++tap) {
        choice.outsideButton->Click();
        time.Advance(0.1);
    }
    EXPECT_EQ(choice.opacity(), 1);
}

TEST_F(IntroSceneTest, TheFirstTouchOfAllCounts) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    const GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    QQuickWindowPrivate::get(&window)->polishItems();
    time.Advance(1);
    const Button &card = *intro->chooseSideWindow->sides->southSideButton;
    Fingers(window).Tap(card.mapToScene(card.boundingRect().center()));
    time.Advance(1);
    EXPECT_FALSE(intro->chooseSideWindow->isVisible());
    Scenes::Stage()->setParentItem(nullptr);
}

TEST_F(IntroSceneTest, TheGameWaitsBehindTheBattle) {
    GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    Tap(intro->chooseSideWindow->sides->northSideButton);
    intro->ContinueTutorial();
    const auto &bar = *StartSceneManager::Instance()->_progressSprite;
    ASSERT_TRUE(PassUntil([&bar] { return bar.fillAmount() == 1; }, 60));
    EXPECT_FALSE(StartSceneManager::Instance()->IsInMainScene);
}

TEST_F(IntroSceneTest, TheArmiesAttackEvenIfAFrameLastsLongerThanTheCameraMovement) {
    GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    Tap(intro->chooseSideWindow->sides->northSideButton);
    const auto stall = FrameLoop::OnNextFrame([this] { time.Advance(20); });
    intro->ContinueTutorial();
    EXPECT_TRUE(PassUntil([intro] { return intro->CastleHealth() <= 0; }, 60));
}

TEST_F(IntroSceneTest, ARefusedSideIsToldAndCanBeChosenAgain) {
    GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    server.AnswerOnce("city.cityHandler.setSide", R"({"code":500})");
    Tap(intro->chooseSideWindow->sides->northSideButton);
    EXPECT_EQ(dialogs.size(), 1U);
    EXPECT_TRUE(intro->chooseSideWindow->isVisible());
    Tap(intro->chooseSideWindow->sides->northSideButton);
    EXPECT_FALSE(intro->chooseSideWindow->isVisible());
}

// The servers have stored the side, and would refuse further taps.
TEST_F(IntroSceneTest, AChoiceWhoseAnswerIsLostLeadsOnWithTheNextLogin) {
    ChooseWithoutAnswer();
    server.Drop();
    time.Advance(1);
    EXPECT_TRUE(NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible());
    ASSERT_EQ(dialogs.size(), 1U);
    EXPECT_EQ(dialogs.back().text, ScriptLocalization::NoInternetConnectionDescription()) << "there is no city yet";
    EXPECT_TRUE(PassUntil([] { return GameManager::IntroPlayerSide == PlayerSide::North; }, 60));
}

TEST_F(IntroSceneTest, ALostAnswerLeadsToTheNextLogin) {
    ChooseWithoutAnswer();
    EXPECT_TRUE(PassUntil([] { return GameManager::IntroPlayerSide == PlayerSide::North; }, 130));
}

TEST_F(IntroSceneTest, WhoReconnectsHasOneNewSession) {
    ASSERT_TRUE(BeginIntro());
    server.Kick();
    time.Advance(1);
    ASSERT_EQ(dialogs.size(), 1U);
    dialogs.back().onClosed();
    time.Advance(50);
    EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), 2U);
}

TEST_F(IntroSceneTest, WhoLeftTheBattleSeesItAgainWithHisSide) {
    server.world.user["side"] = 2;
    Preferences::Plain().Set("playerSideSelectionDisplayed", "true");
    const GameIntroManager *intro = BeginIntro();
    ASSERT_TRUE(intro);
    EXPECT_FALSE(intro->chooseSideWindow->isVisible());
    EXPECT_EQ(GameManager::IntroPlayerSide, PlayerSide::South);
}

TEST_F(IntroSceneTest, WhoPlayedElsewhereGoesOnAtOnce) {
    server.world.user["side"] = 2;
    EnterGame();
    EXPECT_FALSE(GameIntroManager::Instance());
}

} // namespace
