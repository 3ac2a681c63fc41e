#include "GameScene.h"
#include "alliances/AllianceState.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/shop/ShopEvent.h"
#include "messaging/mail/Mailbox.h"
#include "platform/Preferences.h"
#include "practice/Events.h"
#include "quests/PlayerQuests.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "store/StorePack.h"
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
        midnight += days(2);
        Game::m_GameEvents.clear();
        Game::ShopEvents.clear();
        Game::OwnAlliance.PlayerAllianceGifts.clear();
        Game::Store.PlayerSubscriptions.clear();
        hasCollectedVip = true;
        Game::Quests = {};
    }

    void AddEvent(const char *type, DateTime finish) {
        GameEvent event = *std::ranges::find(events, type, &GameEvent::Type);
        event.FinishDate = finish;
        event.ClaimByDate = midnight;
        Game::m_GameEvents.push_back(event);
    }
    void AddWheel() { // open for some more days, with new spins each day
        AddEvent("wheelOfFortune", midnight + days(3));
        Game::m_GameEvents[0].ClaimByDate += days(4);
    }
    void AddShop() {
        Game::ShopEvents = {shops.front()};
        Game::ShopEvents[0].FinishDate = midnight;
    }
    void AddGift() {
        AllianceGift &gift = Game::OwnAlliance.PlayerAllianceGifts.emplace_back();
        gift.IsAvailable = true;
        gift.ExpireDate = midnight;
    }
    void AddLoot() {
        StoreSubscription &owned = Game::Store.PlayerSubscriptions[31];
        owned.PackId = 31;
        owned.ExpireDate = midnight + days(9);
    }

    void Return(TimeSpan left, TimeSpan away = hours(2)) {
        time.SetUtc(midnight - left - away);
        GameManager::BeforeSessionEnds();
        UINotification::Instance()->StopShowingNotifications();
        time.SetUtc(midnight - left);
        VIPState &vip = Game::Store.VipState;
        vip.LastCollectDay = vip.LastChestCollectDay = hasCollectedVip ? Game::Today() : DateTime();
        GameManager::GameLoadingHasFinished();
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
    bool hasCollectedVip = true; // today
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
        {"prizes that go with their event",
         [this] {
             AddEvent("tasks", midnight);
             Game::m_GameEvents[0].ClaimByDate = {};
         },
         "Events"},
        {"free spins of the wheel", [this] { AddWheel(); }, "Events"},
        {"the day's tasks", [] { Game::Quests.dailyTasks.emplace_back().IsCompleted = true; }, "Window - Missions"},
        {"the day's reward", [] { Game::Quests.m_IsDailyBonusAvailable = true; }, "Window - Store"},
        {"the day's VIP points", [this] { hasCollectedVip = false; }, "VIP"},
        {"a gift of the alliance", [this] { AddGift(); }, "Window - Alliance"},
        {"a subscription's loot", [this] { AddLoot(); }, "Window - Store"},
        {"a chest of the gold rush", [this] { AddEvent("recharge-rewards", midnight); }, "Window - Store", true}};
    const struct {
        double left, away; // hours
        bool isDue;
    } returns[] = {{13, 2, false}, {11, 2, true}, {23, 22.5, true}}; // the last one may return a little later tomorrow
    for (const auto &[name, add, screen, isPaid] : things) {
        midnight += days(4); // earlier absences don't count any more
        for (const auto &[left, away, isDue] : returns) {
            BeginDay();
            add();
            Return(FromSeconds(left * 3600), FromSeconds(away * 3600));
            ASSERT_EQ(!Told().empty(), isDue || isPaid) << name << ' ' << left << ' ' << away;
            if (!isDue) continue;
            Follow();
            EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), screen) << name;
            ScreenManager::Instance()->HideAll();
            time.Advance(1);
        }
    }
}

TEST_F(LossesTest, OneNoticeTellsOfAllAndLeadsFromOneThingToTheNext) {
    AddShop();
    AddEvent("recharge-rewards", midnight);
    Game::Quests.m_IsDailyBonusAvailable = true;
    Return(hours(5));
    EXPECT_EQ(Told(), "Gold Rush (+2)") << "what was paid for comes first";
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "Claim your rewards within 4 hours");
    Follow();
    EXPECT_EQ(Told(), "") << "the player is busy there";
    Return(hours(4), std::chrono::minutes(1));
    ScreenManager::Instance()->HideAll();
    EXPECT_THAT(Told(), testing::EndsWith(" (+1)")) << "in the next session";
    Follow();
    GameManager::BeforeSessionEnds(); // a look at another app, after which it goes on
    UINotification::Show("What was in the chest", "", "gold_l");
    ScreenManager::Instance()->HideAll();
    EXPECT_EQ(Told(), "What was in the chest");
    UINotification::Instance()->_notification->Click(); // dismisses all that wait, too
    EXPECT_NE(Told(), "");
    time.Advance(5);
    Return(hours(1));
    EXPECT_EQ(Told(), "") << "again";
}

TEST_F(LossesTest, AChestFromAPurchaseIsToldAtOnceAndBeforeItIsLost) {
    midnight += days(4);
    AddEvent("recharge-rewards", midnight);
    for (const auto &[left, isTold] : {std::pair(100, true), {70, false}, {8, true}, {5, false}}) {
        Return(hours(left));
        EXPECT_EQ(Told(), isTold ? "Gold Rush" : "") << left;
        time.Advance(5);
    }
}

TEST_F(LossesTest, GiftsThatExpireOneAfterTheOtherAreToldOnceADay) {
    for (const int left : {8, 5, 2}) {
        Game::OwnAlliance.PlayerAllianceGifts.clear();
        AddGift();
        Game::OwnAlliance.PlayerAllianceGifts[0].ExpireDate -= hours(left - 1);
        Return(hours(left));
        EXPECT_EQ(Told(), left == 8 ? "Gifts" : "") << left;
        time.Advance(5);
    }
}

TEST_F(LossesTest, WhoPlaysAtWeekendsHearsOnSundayOfTheWeek) {
    midnight += days(9);
    AddEvent("train", midnight); // on Wednesday
    Return(hours(4 * 24), days(5));
    EXPECT_NE(Told(), "") << "on Saturday";
    time.Advance(5);
    Return(hours(3 * 24 - 1), hours(9));
    EXPECT_NE(Told(), "") << "on Sunday";
}

TEST_F(LossesTest, TheMomentMayComeWhileTheyPlay) {
    AddShop();
    Return(hours(13));
    EXPECT_EQ(Told(), "");
    PassHours(3 * 3600 - 15);
    EXPECT_NE(Told(), "");
    Return(hours(9), std::chrono::minutes(1)); // nobody may have seen it
    EXPECT_NE(Told(), "");
    time.Advance(5);
    BeginDay();
    AddShop();
    Return(std::chrono::seconds(50));
    EXPECT_EQ(Told(), "") << "nobody gets there any more";
}

} // namespace
