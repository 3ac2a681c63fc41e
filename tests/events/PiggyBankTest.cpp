#include "GameScene.h"
#include "app/VideoStandIn.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/EventRewards.h"
#include "events/savings/UIWindowPiggyBankEvent.h"
#include "platform/PurchasingService.h"
#include "platform/RewardedVideo.h"
#include "ui/controls/Button.h"
#include "ui/framework/ScreenManager.h"

namespace {

using PiggyBankTest = GameScene;

TEST_F(PiggyBankTest, CanBeOpenedFromThreeQuartersOn) {
    GameEventComponent details;
    details.Rewards.resize(3);
    details.Rewards[0].PointsNeeded = 1001;
    details.PiggyBankLevel = 1;
    details.Points = 750;
    EXPECT_EQ(PiggyBankStage(details).FirstMilestone, 751);
    EXPECT_FALSE(PiggyBankStage(details).CanBeOpened());
    details.Points = 751;
    EXPECT_TRUE(PiggyBankStage(details).CanBeOpened());
    details.PiggyBankLevel = 4;
    EXPECT_TRUE(PiggyBankStage(details).IsFinishedEarly);
    EXPECT_EQ(PiggyBankStage(details).Stage, 3);
}

TEST_F(PiggyBankTest, WhoeverBuysOneOpenBeginsTheNext) {
    EnterGame();
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
    time.Advance(1);
    const auto &window = dynamic_cast<UIWindowPiggyBankEvent &>(*ScreenManager::Instance()->Current);
    EXPECT_EQ(window._title->text(), "Piggy bank 2/3");
    EXPECT_FALSE(window._openButton->dimmed());
    const Subscription counter =
        PracticeStore::ConfirmationRequested.Subscribe([](const IAPProduct &, const std::function<void(bool)> &answer) {
            FrameLoop::Post([answer] { answer(true); });
        });
    Tap(window._openButton);
    time.Advance(1);
    EXPECT_EQ(window._title->text(), "Piggy bank 3/3");
    EXPECT_TRUE(window._openButton->dimmed()) << "it is empty";
}

// The next one may be announced while the last one can still be opened.
TEST_F(PiggyBankTest, EachIsShownUntilItCanNoLongerBeOpened) {
    EnterGame();
    const auto isBank = [](const GameEvent &event) { return event.Is(EventType::PiggyBank); };
    GameEvent next = *Game::FindEvent(isBank);
    const int last = next.Id;
    next.Id = 950;
    next.SoloDetails->PiggyBankLevel = 1;
    Game::m_GameEvents.insert(Game::m_GameEvents.begin(), next);
    EventDoors::Open(last, false);
    time.Advance(1);
    const auto *window = dynamic_cast<UIWindowPiggyBankEvent *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_title->text(), "Piggy bank 2/3");

    GameEvent &bank = *Game::FindEvent(last);
    bank.FinishDate = bank.ClaimByDate = Game::ServerNow() - std::chrono::seconds(1);
    GameManager::UpdateEventPoints();
    time.Advance(1);
    EXPECT_FALSE(window->IsShown()) << "its pack would still be for sale";
}

TEST_F(PiggyBankTest, ABadgeForSeveralEndsOnceTheyAreSeen) {
    EnterGame();
    GameEvent other = *Game::FindEvent([](const GameEvent &event) { return event.Is(EventType::PiggyBank); });
    other.Id = other.ParentEventId = 950;
    other.SoloDetails->PiggyBankLevel = 1;
    Game::m_GameEvents.push_back(other);
    EXPECT_EQ(Game::CountPiggyBankRewards(), 2);
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
    time.Advance(1);
    EXPECT_EQ(Game::CountPiggyBankRewards(), 0);
}

TEST_F(PiggyBankTest, OneWithoutAnEndStaysOpen) {
    EnterGame();
    Game::m_GameEvents = {GameEvent(*ParseJson(R"({"id":950,"type":"piggyBank","startAt":"2020-01-01T00:00:00.000Z",
        "piggyBankLevel":1,"prizes":{"prize1":{"pointsNeeded":1000}}})"),
                                    GameEvent::EventScope::UserEvent)};
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
    time.Advance(1);
    const auto &window = dynamic_cast<UIWindowPiggyBankEvent &>(*ScreenManager::Instance()->Current);
    EXPECT_EQ(window._timer->text(), "Always open");
    EXPECT_TRUE(window._shakeButton->isVisible());
}

TEST_F(PiggyBankTest, WhoeverReadsItsRulesHasSeenTheEvent) {
    EnterGame();
    const GameEvent *bank = Game::FindEvent([](const GameEvent &event) { return event.Is(EventType::PiggyBank); });
    ASSERT_TRUE(bank);
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window"); // as the city's button does
    time.Advance(1);
    ASSERT_FALSE(GameManager::IsEventSeen(bank->Id));
    Tap(dynamic_cast<UIWindowPiggyBankEvent &>(*ScreenManager::Instance()->Current)._infoButton);
    EXPECT_TRUE(GameManager::IsEventSeen(bank->Id));
}

TEST_F(PiggyBankTest, WhoeverStopsAVideoCanWatchAnotherOne) {
    EnterGame();
    delete Component::FindFirst<VideoStandIn>(); // its videos always run to the end
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
    time.Advance(1);
    const auto &window = dynamic_cast<UIWindowPiggyBankEvent &>(*ScreenManager::Instance()->Current);
    Tap(window._shakeButton);
    EXPECT_FALSE(window._shakeButton->isEnabled());
    time.Advance(5);
    Tap(window._shakeButton);
    server.connector.delay = 8;
    RewardedVideo::Rewarded();
    time.Advance(7);
    GameManager::UpdateEventPoints();
    EXPECT_FALSE(window._shakeButton->isEnabled()) << "another video would bring nothing";
    EXPECT_EQ(server.Received("city.eventHandler.videoAdsReward").size(), 1);
}

} // namespace
