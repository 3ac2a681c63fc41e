#include "GameScene.h"
#include "account/AccountDefinitions.h"
#include "account/AccountManager.h"
#include "account/services/UIModalRateApp.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "platform/AppShortcuts.h"
#include "platform/DeepLink.h"
#include "platform/Preferences.h"
#include "platform/PushMessages.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/StoreOffers.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

struct ServicesTest : GameScene {
    ServicesTest() {
        RateMyAppActive = false;
        EnterGame();
    }
};

TEST_F(ServicesTest, TheDayAndTheOccasionDecideHowToAskForARating) {
    Game::RateMyAppVersion = RateMyAppVersion::Dynamic;
    Game::RateMyAppDynamicTriggers.clear();
    const auto of = [](RateMyAppTrigger trigger, int level) {
        return static_cast<int>(GetRateMyAppVersion(trigger, level));
    };
    EXPECT_EQ(of(RateMyAppTrigger::MoreMenu, 0), 0) << "there is no day at all";
    for (int day = 0; day < 7; ++day) Game::RateMyAppDynamicTriggers[day].MoreMenu = day;
    RateMyAppDayTriggers &last = Game::RateMyAppDynamicTriggers[6];
    last.Castle[19] = 3;
    last.MonsterReports[2] = 12;
    Game::m_User->CreatedAt = Game::ServerNow() - std::chrono::days(10);
    EXPECT_EQ(of(RateMyAppTrigger::MoreMenu, 0), 6);
    EXPECT_EQ(of(RateMyAppTrigger::CastleLevel, 19), 3);
    EXPECT_EQ(of(RateMyAppTrigger::CastleLevel, 20), 0);
    EXPECT_EQ(of(RateMyAppTrigger::ReadFirstMonsterLevel, 2), 4) << "an unknown one is a plain question";
    EXPECT_EQ(of(RateMyAppTrigger::ReadFirstEventPrize, 2), 0);
}

TEST_F(ServicesTest, ALargerCastleLeadsToARatingAndThatToAGift) {
    Game::RateMyAppVersion = RateMyAppVersion::StoreIntrusiveButton;
    const auto ask = [this] {
        server.Push("onQuestCompleted", R"({"id":578,"what":"castle","type":"building","level":19})");
        time.Advance(0.5);
        RateMyAppAfterQuest(659); // for the next level
        for (const char *title : {"Castle", "VIP level"}) UITriumph::Show({title, "text", "crest"});
        time.Advance(7);
        EXPECT_FALSE(ScreenManager::Instance()->Current) << "the player looks at the successes first";
        time.Advance(6);
        return Component::FindFirst<UIModalRateApp>();
    };
    UIModalRateApp *prompt = ask();
    ASSERT_TRUE(prompt);
    Tap(prompt->_maybeLaterButton);
    time.Advance(8);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "once for both levels";
    EXPECT_FALSE(Preferences::Plain().Has(rateMyAppRewardKey));
    ASSERT_TRUE(ask());
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(prompt->_rateButton);
    EXPECT_EQ(Sent("city.trackingHandler.rateMyApp"), R"({"rated":"YES","trigger":"CastleLevel19"})");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 500);
    EXPECT_TRUE(Preferences::Plain().Has(rateMyAppRewardKey));
    EXPECT_FALSE(ask()) << "once is enough";

    TryShowRateMyAppForce();
    time.Advance(2);
    auto *thanks = Component::FindFirst<UIModalRateAppClaimReward>();
    ASSERT_TRUE(thanks);
    Tap(thanks->_claimButton);
    EXPECT_FALSE(Preferences::Plain().Has(rateMyAppRewardKey));
}

TEST_F(ServicesTest, LinksFromOutsideOpenWhatTheyNameAndNothingElse) {
    const struct {
        const char *link, *screen, *metric;
    } cases[] = {{"game://window?Modal - Support", "Modal - Support", "window"},
                 {"game://window?Modal%20-%20Support", "Modal - Support", "window"},
                 {"game://window?Window - Alliance", "Window - Alliance", "window"},
                 {"game://window?Vip Shop Inventory", "Vip Shop Inventory", "window"},
                 {"game://window?User Profile", "Window - Player Profile", "window"},
                 {"game://store?Subscriptions", "Window - Store", "store"},
                 {"game://store?Nothing", "", "store"},
                 {"game://window?Nothing", "", "window"},
                 {"game://window?Modal - Item Information", "", "window"}, // names no item
                 {"game://quest?12", "", "quest"},
                 {"game://store", "", ""},
                 {"nonsense", "", ""}};
    for (const auto &[link, screen, metric] : cases) {
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        const std::size_t before = server.Received("city.trackingHandler.deepLink").size();
        DeepLink::Activated(link);
        time.Advance(2);
        const BaseScreen *shown = ScreenManager::Instance()->Current;
        EXPECT_EQ(shown != nullptr, *screen != '\0') << link;
        if (metric == std::string("store") && *screen) EXPECT_EQ(CurrentStoreTab, StoreTab::Subscriptions);
        if (*screen) EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown(screen)) << link;
        EXPECT_EQ(server.Received("city.trackingHandler.deepLink").size() - before, *metric != '\0') << link;
    }
    for (const bool isOpen : {false, true}) {
        DeepLink::Activated("game://window?User Profile");
        time.Advance(2);
        EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Window - Player Profile")) << isOpen;
    }
}

TEST_F(ServicesTest, TheIconsShortcutsLeadIntoTheGame) {
    QString offered;
    const Subscription listener = AppShortcuts::Offered.Subscribe([&](const QString &list) { offered = list; });
    AccountManager::AccountLoggedIn();
    EXPECT_TRUE(offered.contains(R"({"type":"1","icon":-1,"image":"GoToBoosters","title":"Boosts","subtitle":""})"))
        << offered.toStdString();
    AppShortcuts::Chosen("1");
    time.Advance(1);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Window - Boosters"));
}

TEST_F(ServicesTest, WhoeverFollowsALinkTooLateIsToldSo) {
    server.Push("onRefreshStorePacks", "[]");
    time.Advance(1);
    for (const auto &[link, text] : {std::pair("game://event?Kill", "This event is over."),
                                     {"game://store?MidweekMadness", "This offer is over."}}) {
        UINotification::StopShowingNotifications();
        DeepLink::Activated(link);
        time.Advance(2);
        const auto &notice = UINotification::Instance()->_notification;
        ASSERT_TRUE(notice->isVisible()) << link;
        EXPECT_EQ(notice->Description(), text);
    }
}

TEST_F(ServicesTest, ALinkIntoTheSleepingGameOpensInTheNextSession) {
    const auto follow = [this](const char *link, const char *screen) {
        Instance()->OnApplicationPause(true);
        server.Drop();
        time.Advance(1);
        DeepLink::Activated(link); // systems deliver links before they report that the game is active
        time.Advance(1);
        Instance()->OnApplicationPause(false);
        time.Advance(5);
        EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown(screen));
    };
    follow("game://store?Subscriptions", "Window - Store");
    follow("game://window?VIP", "VIP"); // the open store would keep the session, but the connection is lost
    EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), 3u);
}

TEST_F(ServicesTest, ALoginTellsWhereMessagesGoAndOnceWhichOneWasOpened) {
    PushMessages::TokenReceived("device-1");
    PushMessages::Opened({{"kind", "raid"}});
    for (const char *message : {R"({"kind":"raid"})", ""}) {
        const std::size_t logins = server.Received("connector.entryHandler.entry").size();
        InitGame();
        ASSERT_TRUE(PassUntil([&] { return server.Received("connector.entryHandler.entry").size() > logins; }));
        const Node body(server.Received("connector.entryHandler.entry").back());
        EXPECT_EQ(ConvertJson::ToUtf8(body["pushNotificationId"]), "device-1");
        EXPECT_EQ(ConvertJson::ToUtf8(body["windowLocationHref"]), message);
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    }
    Preferences::Secret().Delete("pushServiceToken");
}

TEST_F(ServicesTest, NewcomersAreAskedForNotificationsWhenTheyHaveSomethingToWaitFor) {
    int asked = 0;
    const Subscription asking = PushMessages::PermissionNeeded.Subscribe([&](bool) { ++asked; });
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 0);
    AccountManager::AccountLoggedIn();
    PushMessages::TokenReceived("device-1");
    time.Advance(10);
    EXPECT_EQ(asked, 0);
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
    time.Advance(10);
    EXPECT_EQ(asked, 1);
    Preferences::Secret().Delete("pushServiceToken");
}

} // namespace
