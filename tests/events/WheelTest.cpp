#include "GameScene.h"
#include "events/EventChangeEvents.h"
#include "events/EventContent.h"
#include "events/EventDoors.h"
#include "events/UIModalHowItWorks.h"
#include "events/wheel/UIWofCustomActions.h"
#include "events/wheel/WheelCommands.h"
#include "items/ItemsHandler.h"
#include "items/UIWindowRewards.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopupTimer.h"
#include <numeric>

namespace {

struct WheelTest : GameScene {
    WheelTest() {
        EnterGame();
        ScreenManager::Instance()->OpenScreen("Events");
        time.Advance(1);
        Open(Event());
        following = GameManager::UpdateEventPoints.Subscribe([this] { wheel->Set(Event()); });
    }
    ~WheelTest() override { panels.Hide(); }

    void Open(const GameEvent &event) {
        panels.Hide();
        wheel = panels.Show<UIWofCustomActions>(*ScreenManager::Instance()->Current,
                                                EventContent::FileOf(EventType::WheelOfFortune));
        wheel->Set(event);
    }

    static GameEvent &Event() {
        return *Game::FindEvent([](const GameEvent &event) { return event.Type == "wheelOfFortune"; });
    }
    static const WheelOfFortuneSpins &Spins() { return Event().WheelOfFortuneData->Spins; }

    Panels panels;
    UIWofCustomActions *wheel = nullptr;
    Subscription following;
};

// Free spins are used first, then discounted ones.
TEST_F(WheelTest, TurnsToWhatTheServersHaveDrawn) {
    ASSERT_EQ(Spins().FreeSpins, 2);
    server.AnswerOnce("city.eventHandler.spinWheelOfFortune",
                      R"({"code":200,"msg":{"rewards":[{"item":{"id":262,"amount":1},"slotId":7}],
                          "wheel":{"spins":{"free":0,"discount":1,"discountValue":0.5,"normal":5,
                                            "cost":{"normal":{"gold":5},"fiveSpin":{"gold":20}}}}}})");
    Tap(wheel->_spinButton);
    EXPECT_EQ(Sent("city.eventHandler.spinWheelOfFortune"),
              R"({"eventId":)" + std::to_string(Event().Id) + R"(,"free":true})");
    EXPECT_FALSE(wheel->_spinButton->isEnabled());
    time.Advance(5.5);
    EXPECT_NEAR(std::fmod(wheel->_wheel->rotation() + 6 * 45, 360), 0, 0.01) << "the seventh field is above";
    EXPECT_TRUE(dynamic_cast<UIWindowRewards *>(ScreenManager::Instance()->Current));

    EXPECT_EQ(wheel->_spinCost->text(), "2") << "half of 5, to the even number";
    EXPECT_TRUE(wheel->_spin5XButton->isEnabled());
    const int gold = static_cast<int>(Game::Wallet.m_GoldAmount);
    wheel->_skipAnimationToggle->setIsOn(true);
    wheel->_spinButton->Click(); // the practice server still has free and discounted spins
    EXPECT_TRUE(wheel->_spinButton->loading()) << "a second tap would pay for another one";
    time.Advance(1);
    EXPECT_EQ(static_cast<int>(Game::Wallet.m_GoldAmount), gold - 25);
    EXPECT_TRUE(wheel->_spinButton->isEnabled());
}

// In a quarter of a turn, the fields and their prizes flash three times. More in a second can cause a seizure.
TEST_F(WheelTest, NeverFlashesMoreThanThreeTimesASecond) {
    constexpr std::size_t rate = 60;
    std::array<double, rate> turned{}; // by the visible fields, in each frame of the last second
    Tap(wheel->_spinButton);
    for (std::size_t frame = 0; frame < 6 * rate; ++frame) {
        const double before = wheel->_wheel->rotation();
        time.Advance(1. / rate);
        const bool isVisible = wheel->_whirl->opacity() < 0.9;
        turned[frame % rate] = isVisible ? wheel->_wheel->rotation() - before : 0;
        ASSERT_LE(std::accumulate(turned.begin(), turned.end(), 0.), 90);
    }
}

TEST_F(WheelTest, WhoeverLeavesIsToldThePrize) {
    Tap(wheel->_spin5XButton);
    EXPECT_EQ(Spins().AmountOfSpinsForToday, 55);
    panels.Hide();
    time.Advance(0.5);
    EXPECT_EQ(UINotification::Instance()->_notification->RewardRows().size(), 5);
    Open(Event());
    EXPECT_FALSE(wheel->_endSpinsButton->isVisible()) << "it would take the first tap on a prize";
}

TEST_F(WheelTest, ThePrizeCoversNoWindowOpenedMeanwhile) {
    Tap(wheel->_spinButton);
    EventDoors::OpenHowItWorks(Event());
    time.Advance(7);
    EXPECT_TRUE(dynamic_cast<UIModalHowItWorks *>(ScreenManager::Instance()->Current));
    EXPECT_EQ(UINotification::Instance()->_notification->RewardRows().size(), 1);
}

TEST_F(WheelTest, ATapOnTheWheelShowsAllPrizesAtOnce) {
    Tap(wheel->_spin5XButton);
    time.Advance(1);
    Tap(wheel->_endSpinsButton);
    const auto *rewards = dynamic_cast<UIWindowRewards *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(rewards);
    EXPECT_EQ(rewards->_rewards->count(), 5);
    EXPECT_TRUE(wheel->_spinButton->isEnabled());
}

TEST_F(WheelTest, WhoeverLeavesBeforeTheAnswerIsToldToo) {
    server.AnswerOnce("city.eventHandler.spinWheelOfFortune", [this](Node) {
        panels.Hide();
        return R"({"code":200,"msg":{"rewards":[{"item":{"id":262,"amount":1},"slotId":7}],
                   "wheel":{"spins":{"free":1,"normal":59}}}})";
    });
    Tap(wheel->_spinButton);
    EXPECT_EQ(Spins().FreeSpins, 1);
    EXPECT_EQ(UINotification::Instance()->_notification->RewardRows().size(), 1);
}

TEST_F(WheelTest, AsksAnewForOtherPrizesAtAnotherPrice) {
    for (const int cost : {100, 0}) { // midnight makes the first ones free
        Event().WheelOfFortuneData->RefreshCost = cost;
        Tap(wheel->_refreshWheelButton);
        EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopupTimer>());
        GameManager::UpdateEventPoints();
        time.Advance(1);
        EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopupTimer>()) << "the price is the same";
        Event().WheelOfFortuneData->RefreshCost = 100 - cost;
        GameManager::UpdateEventPoints();
        time.Advance(1);
        EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopupTimer>());
    }
    EXPECT_TRUE(server.Received("city.eventHandler.refreshWheel").empty());
}

// Until the reply comes, the next change of the prizes still seems to be free.
TEST_F(WheelTest, WhoeverComesBackWaitsForTheOtherPrizes) {
    server.connector.delay = 2;
    Tap(wheel->_refreshWheelButton);
    Tap(Component::FindFirst<UIWindowGeneralPopupTimer>()->okButton);
    Open(Event());
    EXPECT_TRUE(wheel->_refreshWheelButton->loading());
    time.Advance(4);
    EXPECT_FALSE(wheel->_refreshWheelButton->loading());
    EXPECT_EQ(Event().WheelOfFortuneData->RefreshCost, 100);
}

TEST_F(WheelTest, TurnsOnlyToItsOwnPrize) {
    GameEvent other = Event();
    other.Id = other.ParentEventId = 950;
    Game::m_GameEvents.push_back(other);
    following.End();
    server.connector.delay = 2;
    Tap(wheel->_spinButton);
    Open(other);
    Tap(wheel->_spinButton);
    time.Advance(0.5);
    EXPECT_EQ(wheel->_wheel->rotation(), 0) << "only the prize of the first wheel has arrived";
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
}

TEST_F(WheelTest, TakesTheServersWheelWhenItIsAnother) {
    server.AnswerOnce("city.eventHandler.refreshWheel",
                      R"({"code":409,"msg":{"wheel":{"items":[{"item":{"id":103,"amount":9},"slotId":2}]}}})");
    bool isRefused = false;
    StartRoutine([](bool *refused) -> Routine<> {
        *refused = !(co_await GameManager::RefreshWheel(Event().Id)).IsOk();
    }(&isRefused));
    time.Advance(1);
    EXPECT_TRUE(isRefused);
    ASSERT_EQ(Event().WheelOfFortuneData->WheelOfFortuneItems.size(), 1u);
    EXPECT_TRUE(Event().WheelOfFortuneData->WheelOfFortuneChances.empty());
    EXPECT_EQ(Spins().FreeSpins, 2) << "nothing was said of them";
    EXPECT_TRUE(UINotification::Instance()->_notification->IsFailure());

    EventDoors::OpenHowItWorks(Event());
    time.Advance(1);
    const QString rules = Component::FindFirst<UIModalHowItWorks>()->_content->text();
    EXPECT_TRUE(rules.contains("9 × ") && !rules.contains('%')) << "the chances are unknown: " << rules.toStdString();
}

} // namespace
