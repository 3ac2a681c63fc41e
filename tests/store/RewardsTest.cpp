#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "core/GameManager.h"
#include "events/wheel/WheelCommands.h"
#include "items/ItemsHandler.h"
#include "platform/Scenes.h"
#include "quests/PlayerQuests.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/purchase/Coupons.h"
#include "store/window/UIDailyRewards.h"
#include "ui/notices/UINotification.h"
#include <QQmlComponent>

namespace {

struct RewardsTest : GameScene {
    RewardsTest() { EnterGame(); }
    static int Owned(int id) { return Game::m_Items.GetItemsNoOwned(id); }
    static std::unique_ptr<UIDailyRewards> ShowCard() {
        QQmlComponent file(Scenes::Engine(), QUrl("qrc:/Client/Store/DailyRewards.qml"));
        std::unique_ptr<UIDailyRewards> card(&dynamic_cast<UIDailyRewards &>(*file.create()));
        card->setParentItem(Scenes::Stage());
        return card;
    }
};

TEST_F(RewardsTest, ARewardThatTheServersDoNotNameIsNotAnnounced) {
    Game::Quests.m_DailyReward = nullptr;
    Tap(ShowCard()->_collectButton);
    EXPECT_FALSE(Game::Quests.m_IsDailyBonusAvailable);
    EXPECT_FALSE(UINotification::Instance()->_notification.IsVisible());
}

TEST_F(RewardsTest, TheDaysRewardWaitsInTheStoreUntilItIsCollected) {
    const auto reward = StoreDoors::UnclaimedReward();
    ASSERT_THAT(reward, testing::SizeIs(1));
    reward[0].open();
    time.Advance(1);
    Tap(Component::FindFirst<UIDailyRewards>()->_collectButton);
    EXPECT_THAT(StoreDoors::UnclaimedReward(), testing::IsEmpty());
}

TEST_F(RewardsTest, TheDaysRewardIsDoubledByAVideo) {
    const auto card = ShowCard();
    const int owned = Owned(262); // the reward of the sixth day
    Tap(card->_watchAdButton);
    EXPECT_EQ(Owned(262), owned) << "it is still playing";
    time.Advance(3);
    EXPECT_EQ(Owned(262), owned + 2);
    EXPECT_FALSE(Game::Quests.m_IsDailyBonusAvailable);
    EXPECT_TRUE(card->_itemDisplay->claimed());
    EXPECT_FALSE(card->_collectButton->isVisible());
}

TEST_F(RewardsTest, EachDayBringsTheNextOneUnlessOneIsMissed) {
    const json::value &bonus = server.world.player["dailyBonus"];
    std::uint32_t days = Game::Store.VipState.DaysInARow, inARow = 6;
    for (const auto &[isCollected, next] : {std::pair(true, 7), {true, 1}, {true, 2}, {false, 1}}) {
        if (isCollected)
            GameManager::CollectDailyBonus([](bool wasThere) { EXPECT_TRUE(wasThere); }, false, false, false);
        time.Advance(1);
        server.FinishJob("new day");
        EXPECT_EQ(bonus.at("rewardId"), next);
        EXPECT_EQ(bonus.at("daysInARow"), isCollected ? ++inARow : 1);
        time.Advance(1);
        EXPECT_EQ(Game::Store.VipState.DaysInARow, ++days);
    }
}

// Both in a game that is open at midnight and in the next session.
TEST_F(RewardsTest, WhatIsCountedByTheDayOrTheWeekBeginsAnew) {
    const auto wheel = [] {
        return Game::FindEvent([](const GameEvent &event) { return event.Type == "wheelOfFortune"; });
    };
    const auto expect = [&](int spins, int gifts, int bought) {
        for (const bool isNextSession : {false, true}) {
            if (isNextSession) GameManager::InitGame();
            ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
            if (wheel()) EXPECT_EQ(wheel()->WheelOfFortuneData->Spins.AmountOfSpinsForToday, spins);
            EXPECT_EQ(Game::Account.FBGoldCollectedCount, gifts);
            EXPECT_EQ(Game::Inventory.playerVipShopItemsDict.Get(1), bought);
        }
    };
    StartRoutine(GameManager::SpinWheel(wheel()->Id, RequestManager::SpinType::FiveSpin));
    server.world.player["fbGoldCollected"] = 5;
    time.Advance(1);
    GameManager::InitGame();
    expect(55, 5, 2);
    PassHours(86400);
    expect(60, 0, 2);
    time.SetUtc(std::chrono::sys_days(std::chrono::year(2024) / 3 / 11)); // the computer has slept until Monday
    time.Advance(61);
    expect(60, 0, 0);
}

TEST_F(RewardsTest, ACouponGivesOnceAndSaysWhyNot) {
    std::vector<std::string> answers;
    const auto redeem = [&](const char *code) {
        GameManager::ValidateCoupon(code, nullptr, [&](const std::vector<ItemModel> &rewards, const QString &error) {
            answers.push_back(std::to_string(rewards.size()) + error.toStdString());
        });
        time.Advance(1);
    };
    const int owned = Owned(103);
    redeem("OAK2024");
    redeem("OAK2024");
    redeem("oak");
    EXPECT_EQ(Owned(103), owned + 5);
    EXPECT_THAT(answers, testing::ElementsAre("2", "0Already redeemed", "0Invalid coupon code"));
}

} // namespace
