#include "GameScene.h"
#include "core/ServerClock.h"
#include "platform/PurchasingService.h"
#include "platform/Scenes.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/StoreOffers.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "store/window/UIConversionPathStoreSection.h"
#include "store/window/UIPermanentEventStoreSection.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QQmlComponent>

namespace {

struct StoreSectionsTest : GameScene {
    StoreSectionsTest() { EnterGame(); }

    template<class Section> std::unique_ptr<Section> Show(const char *file) {
        QQmlComponent component(Scenes::Engine(), QUrl(QString("qrc:/Client/Store/%1.qml").arg(file)));
        std::unique_ptr<Section> section(qobject_cast<Section *>(component.create()));
        section->setSize({386, 600});
        section->setParentItem(Scenes::Stage());
        time.Advance(1);
        return section;
    }
};

TEST_F(StoreSectionsTest, AFundGivesGoldForTheLevelsThatWereReached) {
    const auto section = Show<UIPermanentEventStoreSection>("UIPermanentEventStoreSection");
    const auto row = [&](int i) {
        section->_scroller->forceLayout();
        return dynamic_cast<UIComponentPermanentEventRewardRow *>(section->_scroller->itemAtIndex(i));
    };
    EXPECT_TRUE(row(0)->_claimButton->dimmed()) << "the fund is not bought yet";
    const Subscription counter = PracticeStore::ConfirmationRequested.Subscribe(
        [](const IAPProduct &, const auto &answer) { FrameLoop::Post([answer] { answer(true); }); });
    Tap(section->_buyButton);
    EXPECT_EQ(server.world.player["growthFund"], true) << "the next session must not sell it again";
    EXPECT_FALSE(section->_buyButton->isVisible());
    EXPECT_TRUE(row(5)->_claimButton->dimmed()) << "the castle is too small";
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(row(0)->_claimButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + Game::GrowthFundLevelDefinition.begin()->second);
    EXPECT_TRUE(row(0)->_checkmark->isVisible());
    server.Push("onRefreshStorePacks", "[]");
    time.Advance(1);
    EXPECT_TRUE(GameManager::IsStoreTabFilled(StoreTab::PermanentEvents)) << "the other levels' gold is paid for";
}

TEST_F(StoreSectionsTest, WhatADealOfTheChainBringsIsToldOnceAndEverywhere) {
    const GameEvent *chain = StoreGameEvents::Find(EventType::ChainPromo);
    const auto isTold = [&](std::int64_t points) {
        server.Push("onRefreshEvent", {{"id", chain->Id}, {"points", points}});
        time.Advance(1);
        const bool isShown = UINotification::Instance()->_notification.IsVisible();
        time.Advance(5);
        return isShown;
    };
    const std::int64_t points = chain->SoloDetails->Points;
    EXPECT_TRUE(isTold(points + 1)) << "with the store closed";
    EXPECT_FALSE(isTold(points + 1));
}

TEST_F(StoreSectionsTest, ASubscriptionOutlivesItsPack) {
    StoreSubscription owned;
    owned.Read(*ParseJson(R"({"packId":99999,"rewards":{"items":[{"id":"101","amount":2}],"perks":["secondBuilder"],
                              "bonuses":{"1":{"value":5}}}})"));
    const IAPStoreProduct pack = owned.AsPack();
    EXPECT_EQ(Subscriptions::DailyLoot(pack).size(), 1u);
    EXPECT_EQ(Subscriptions::BaseBonuses(pack).size(), 2u);
}

TEST_F(StoreSectionsTest, TheConversionPathAsksForWhatIsMissing) {
    const auto section = Show<UIConversionPathStoreSection>("UIConversionPathStoreSection");
    const auto setStep = [](int amount, bool isCompleted) {
        Game::ConversionPathSteps = {{.Step = 1,
                                      .StepType = ConversionPathStep::ConversionPathStepType::BuyGold,
                                      .GoldValue = 900,
                                      .Amount = 5000,
                                      .Rewards = {{"103", 2}}}};
        auto &step = Game::Store.CurrentConversionPathStep.emplace();
        step.Step = 1;
        step.Amount = amount;
        step.Completed = isCompleted;
        GameManager::OnRefreshConversionPath();
    };
    const auto setAmount = [](int amount) {
        Game::Store.CurrentConversionPathStep->Amount = amount;
        GameManager::OnRefreshConversionPath();
    };
    setStep(1200, false);
    EXPECT_EQ(section->_taskTitle->text(), "Buy 3,800 more Gold to claim this reward");
    EXPECT_FALSE(section->_claimButton->isVisible());
    EXPECT_EQ(section->_rewards->RowCount(), 1);
    setStep(5000, false);
    EXPECT_FALSE(section->_taskTitle->isVisible());
    Tap(section->_claimButton);
    EXPECT_EQ(Sent("city.paymentsHandler.collectConversionPathRewards"), "{}");
    auto &step = Game::ConversionPathSteps.front();
    step.StepType = ConversionPathStep::ConversionPathStepType::Purchase;
    step.Amount = 3;
    setAmount(1);
    EXPECT_EQ(section->_taskTitle->text(), "Buy any pack to claim this reward (1/3)");
    for (const bool isTreasureSold : {true, false}) {
        if (!isTreasureSold) Game::VIPLevels[1].StorePackId = 0;
        Tap(section->_rechargeButton);
        EXPECT_EQ(ScreenManager::Instance()->Current->objectName() == "VIP", isTreasureSold);
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
    setStep(0, true);
    EXPECT_FALSE(section->_rewardTitle->isVisible());
}

TEST(SubscriptionStatus, AStreakSurvivesAShortBreak) {
    using enum Subscriptions::Status;
    const struct {
        int streak, daysAgo, extension;
        Subscriptions::Status status;
        int months;
    } cases[] = {{0, 0, 0, New, 0}, {2, 10, 30, InBreak, 2}, {2, 10, 5, Over, 0}};
    for (const auto &[streak, daysAgo, extension, status, months] : cases) {
        IAPStoreProduct pack;
        pack.Streak = streak;
        pack.StreakExtension = extension * 86400;
        if (daysAgo) pack.LastSubscriptionDate = Game::ServerNow() - std::chrono::days(daysAgo);
        EXPECT_EQ(Subscriptions::StatusOf(pack), status) << extension;
        EXPECT_EQ(Subscriptions::MonthOf(pack), months) << extension;
    }
}

} // namespace
