#include "GameScene.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/shop/ShopEvent.h"
#include "messaging/mail/Mailbox.h"
#include "platform/Preferences.h"
#include "practice/Events.h"
#include "quests/PlayerQuests.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "store/StorePack.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

using std::chrono::hours, std::chrono::days;

// Nothing waits for the player but what a test adds. All of it is lost at midnight.
struct LossesTest : GameScene {
    LossesTest() {
        (*practice::FindEvent(server, json::value(802)))["claimablePrizes"].at("prize1").at("claimed") = 0;
        EnterGame();
        Preferences::Plain().Set("PROMO_PACK_SEEN", 14); // else the store opens with this offer
        Game::m_InAppPurchaseStoreItems.clear();
        Game::Mail.MailsThreadUnreadCounter.clear();
        server.jobs.clear(); // no news of its own
        events = Game::m_GameEvents;
        shops = Game::ShopEvents;
        midnight = Game::NextDay();
        BeginDay();
    }

    void BeginDay() {
        midnight += days(1);
        Game::m_GameEvents.clear();
        Game::ShopEvents.clear();
        Game::Store.PlayerSubscriptions.clear();
        Game::Quests = {};
    }

    void AddEvent(const char *type, DateTime finish) {
        GameEvent event = *std::ranges::find(events, type, &GameEvent::Type);
        event.FinishDate = finish;
        event.ClaimByDate = midnight;
        Game::m_GameEvents.push_back(event);
    }
    void AddShop() {
        Game::ShopEvents = {shops.front()};
        Game::ShopEvents[0].FinishDate = midnight;
    }
    void AddLoot() {
        StoreSubscription &owned = Game::Store.PlayerSubscriptions[31];
        owned.PackId = 31;
        owned.ExpireDate = midnight + days(9);
    }

    void Return(TimeSpan left, TimeSpan away) {
        time.SetUtc(midnight - left);
        Absence::Ended(away);
    }

    // The title of the notice that comes once the player rests.
    std::string Told() {
        const auto &notice = UINotification::Instance()->_notification;
        for (int moment = 0; moment < 40; ++moment) {
            time.Advance(0.5);
            if (notice.IsVisible()) return notice->Title().toStdString();
        }
        return "";
    }

    void Follow() {
        UINotification::Instance()->_notification->_door->Click();
        ASSERT_TRUE(PassUntil([] { return ScreenManager::Instance()->Current; }));
        time.Advance(5);
    }

    DateTime midnight;
    std::vector<GameEvent> events;
    std::vector<ShopEvent> shops;
};

TEST_F(LossesTest, PlayersHearInTimeOfWhatTheyWouldLose) {
    const struct {
        std::string name;
        std::function<void()> add;
        QString screen;
        bool isPaid = false;
    } things[] = {
        {"tokens of a shop", [this] { AddShop(); }, "ShopEvent Window"},
        {"tokens of a collection", [this] { AddEvent("grind", midnight - days(1)); }, "Events"},
        {"finished tasks of an event", [this] { AddEvent("tasks", midnight - days(1)); }, "Events"},
        {"the day's tasks", [] { Game::Quests.dailyTasks.emplace_back().IsCompleted = true; }, "Window - Missions"},
        {"the day's reward", [] { Game::Quests.m_IsDailyBonusAvailable = true; }, "Window - Store"},
        {"a subscription's loot", [this] { AddLoot(); }, "Window - Store", true},
        {"a chest of the gold rush", [this] { AddEvent("recharge-rewards", midnight); }, "Window - Store", true}};
    const struct {
        hours left, away;
        bool isDue;
    } returns[] = {{hours(13), hours(2), false}, {hours(13), hours(14), true}, {hours(11), hours(2), true}};
    for (const auto &[name, add, screen, isPaid] : things)
        for (const auto &[left, away, isDue] : returns) {
            BeginDay();
            add();
            Return(left, away);
            ASSERT_EQ(!Told().empty(), isDue || isPaid) << name << ' ' << left.count() << ' ' << away.count();
            if (!isDue) continue;
            Follow();
            EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), screen) << name;
            ScreenManager::Instance()->HideAll();
            time.Advance(1);
        }
}

TEST_F(LossesTest, OneNoticeTellsOfAllAndLeadsFromOneThingToTheNext) {
    AddShop();
    AddEvent("recharge-rewards", midnight);
    Game::Quests.m_IsDailyBonusAvailable = true;
    Return(hours(5), hours(9));
    EXPECT_EQ(Told(), "Gold Rush (+2)") << "what was paid for comes first";
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "Claim your rewards within 4 hours");
    Follow();
    EXPECT_EQ(Told(), "") << "the player is busy there";
    GameManager::BeforeSessionEnds();
    ScreenManager::Instance()->HideAll();
    GameManager::UpdateEventPoints();
    EXPECT_THAT(Told(), testing::EndsWith(" (+1)")) << "in the next session";
    Follow();
    ScreenManager::Instance()->HideAll();
    EXPECT_NE(Told(), "");
    time.Advance(5);
    EXPECT_EQ(Told(), "") << "nobody has followed";
    Return(hours(3), hours(2));
    EXPECT_EQ(Told(), "") << "again";
    AddLoot();
    GameManager::UpdateEventPoints();
    EXPECT_NE(Told(), "");
}

TEST_F(LossesTest, WhatIsLostFirstIsNamedWithItsOwnTime) {
    AddEvent("recharge-rewards", midnight);
    Game::m_GameEvents[0].ClaimByDate += days(5);
    AddShop();
    Return(hours(5), hours(9));
    EXPECT_EQ(Told(), "Event Market (+1)");
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "Claim your rewards within 4 hours");
}

TEST_F(LossesTest, TheMomentMayComeWhileTheyPlay) {
    AddShop();
    Return(hours(13), hours(2));
    EXPECT_EQ(Told(), "");
    PassHours(3580);
    EXPECT_NE(Told(), "");
    GameManager::BeforeSessionEnds(); // nobody may have seen it
    time.Advance(5);
    GameManager::UpdateEventPoints();
    EXPECT_NE(Told(), "");
    time.Advance(5);
    BeginDay();
    AddShop();
    Return(std::chrono::seconds(50), hours(2));
    EXPECT_EQ(Told(), "") << "nobody gets there any more";
}

TEST_F(LossesTest, APurchaseIsToldOnceAmongOtherNotices) {
    const auto &notice = UINotification::Instance()->_notification;
    AddShop();
    Return(hours(5), hours(9));
    EXPECT_EQ(Told(), "Event Market");
    AddEvent("recharge-rewards", midnight);
    GameManager::CompletePurchase("1"); // confirmed late
    ASSERT_TRUE(PassUntil([&] { return notice->Title().startsWith("Gold Rush"); }));
    EXPECT_EQ(notice->Title(), "Gold Rush") << "the shop has been told";
    time.Advance(5);
    BeginDay();
    AddEvent("recharge-rewards", midnight);
    GameManager::CompletePurchase("1");
    UINotification::Show("Other news", "", "gold_l");
    ASSERT_TRUE(PassUntil([&] { return notice->Title() == "Other news"; }));
    time.Advance(1);
    notice->Click(); // dismisses all that wait, too
    EXPECT_EQ(Told(), "Gold Rush");
}

} // namespace
