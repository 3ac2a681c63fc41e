#include "ui/notices/Ask.h"
#include "GameScene.h"
#include "account/AccountRequests.h"
#include "account/PushSettings.h"
#include "alliances/AllianceCommands.h"
#include "commanders/CommanderCommands.h"
#include "core/ChangeEvents.h"
#include "core/ServiceLocator.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchCommands.h"
#include "messaging/MessagingRequests.h"
#include "quests/DailyTasks.h"
#include "state/Game.h"
#include "store/StoreRequests.h"
#include "ui/controls/Button.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UILateNote.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace {

struct AskTest : GameScene {
    AskTest() {
        EnterGame();
        UINotification::StopShowingNotifications();
        button.SetButtonActions([this] {
            Ask(owner.get(), &button, RequestManager::GetFrequentlyAskedQuestions(), [this](Node) { ++successes; });
        });
    }
    static QString Told() {
        const auto *notice = UINotification::Instance()->_notification.Get();
        return notice->isVisible() ? notice->Description() : QString();
    }

    static int WornPiece() {
        const Game::WornEquipment all = Game::GetWornEquipment();
        return std::ranges::find_if(all, [](const auto &piece) { return piece.second.first != 0; })->first;
    }

    static constexpr char route[] = "city.cityHandler.getFaq";
    std::unique_ptr<QObject> owner = std::make_unique<QObject>();
    Button button;
    int successes = 0;
};

TEST_F(AskTest, TheButtonWaitsForTheReplyAndTakesNoSecondTap) {
    const std::size_t before = server.Received(route).size();
    button.Click();
    EXPECT_TRUE(button.loading());
    button.Click();
    time.Advance(1);
    EXPECT_FALSE(button.loading());
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(server.Received(route).size(), before + 1);
    EXPECT_EQ(Told(), "");
}

TEST_F(AskTest, WhatIsNoSuccessIsTold) {
    const struct {
        const char *reply;
        double seconds;
        QString told;
    } cases[] = {
        {R"({"code":500,"msg":{"errorMessage":"The market is closed"}})", 1, "The market is closed"},
        {R"({"code":500,"msg":"The market is closed"})", 1, "The market is closed"},
        {R"({"code":500,"msg":"ER_DUP_ENTRY: Duplicate entry"})", 1, ScriptLocalization::PleaseTryAgainLater()},
        {R"({"code":500,"msg":0})", 1, ScriptLocalization::PleaseTryAgainLater()},
        {R"({"code":409,"msg":{}})", 1, ScriptLocalization::PleaseTryAgainLater()},
        {"<html>", 1, ScriptLocalization::NoAnswerYet()},
        {"", RequestManager::longestWait + 1, ScriptLocalization::NoAnswerYet()},
    };
    for (const auto &[reply, seconds, told] : cases) {
        server.AnswerOnce(route, reply);
        button.Click();
        time.Advance(seconds);
        EXPECT_FALSE(button.loading()) << reply;
        EXPECT_EQ(Told(), told) << reply;
        UINotification::StopShowingNotifications();
    }
    EXPECT_EQ(successes, 0);
}

TEST_F(AskTest, ACommandWithoutAnAnswerIsToldInTheNewSession) {
    for (const bool isBroken : {false, true}) {
        server.AnswerOnce("city.storeItemsHandler.purchaseItem", "");
        Ask(&button, RequestManager::PurchaseItem("111", 1));
        const std::size_t logins = server.Received("connector.entryHandler.entry").size();
        server.gate.refuses = isBroken;
        if (isBroken) server.Drop();
        time.Advance(10); // longer than a notice stays
        server.gate.refuses = false;
        ASSERT_TRUE(PassUntil(
            [&] { return Game::GameLoaded && server.Received("connector.entryHandler.entry").size() > logins; }, 130));
        time.Advance(0.5);
        EXPECT_EQ(Told(), ScriptLocalization::NoAnswerYet()) << isBroken;
        time.Advance(5);
    }
}

TEST_F(AskTest, ALateReplyCounts) {
    const std::size_t logins = server.Received("connector.entryHandler.entry").size();
    server.connector.work = 80;
    Ask(&button, RequestManager::PurchaseItem("111", 1), [this](Node) { ++successes; });
    time.Advance(RequestManager::replyTimeout - 0.5);
    EXPECT_EQ(Told(), "");
    time.Advance(1);
    EXPECT_EQ(Told(), ScriptLocalization::NoAnswerYet());
    EXPECT_TRUE(button.loading()) << "nobody pays twice";
    time.Advance(60);
    EXPECT_FALSE(button.loading());
    EXPECT_EQ(successes, 1);
    time.Advance(120);
    EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), logins);
}

TEST_F(AskTest, EachCommandHasTheSameTimeForItsReply) {
    constexpr char purchase[] = "city.storeItemsHandler.purchaseItem", login[] = "connector.entryHandler.entry";
    const std::size_t logins = server.Received(login).size();
    server.connector.work = 60;
    Ask(&button, RequestManager::PurchaseItem("111", 1));
    time.Advance(61); // a late reply
    EXPECT_FALSE(button.loading());
    server.connector.work = 0;
    server.AnswerOnce(purchase, "");
    Ask(&button, RequestManager::PurchaseItem("112", 1));
    time.Advance(89);
    EXPECT_EQ(server.Received(login).size(), logins);
    time.Advance(32);
    EXPECT_EQ(server.Received(login).size(), logins + 1);
}

TEST_F(AskTest, NobodyPaysAgainAfterAnUnreadableReply) {
    const std::size_t logins = server.Received("connector.entryHandler.entry").size();
    const auto &purchases = server.Received("city.storeItemsHandler.purchaseItem");
    server.AnswerOnce("city.storeItemsHandler.purchaseItem", "<html>");
    button.SetButtonActions([this] { Ask(&button, RequestManager::PurchaseItem("111", 1)); });
    button.Click();
    time.Advance(1);
    EXPECT_EQ(Told(), ScriptLocalization::NoAnswerYet());
    button.Click();
    Ask(&button, RequestManager::PurchaseItem("111", 1)); // the same offer in another window
    time.Advance(101);
    EXPECT_EQ(purchases.size(), 1);
    ASSERT_TRUE(PassUntil([&] {
        return Game::GameLoaded && server.Received("connector.entryHandler.entry").size() == logins + 1;
    })) << "shows whether it was carried out";
    EXPECT_FALSE(button.loading());
}

TEST_F(AskTest, OnlyWhoeverWaitsIsToldThatAReplyIsLate) {
    server.AnswerOnce(route, "");
    StartRoutine(RequestManager::GetFrequentlyAskedQuestions());
    time.Advance(19.5);
    server.connector.work = 1;
    Ask(&button, RequestManager::PurchaseItem("111", 1));
    time.Advance(0.8);
    EXPECT_EQ(Told(), "") << "the player has only just tapped";
    time.Advance(1);

    // The player sees the effect of these at once.
    Game::PushSettings.front().Value = PushSettingsItem::Sound::On;
    server.connector.work = 25;
    const std::function<void()> changes[] = {
        [] { Game::PushSettings.front().UpdateValue(PushSettingsItem::Sound::Off); },
        [] {
            StartRoutine(GameManager::AddHeroSkillPoints({{1, 1}}));
        },
        [] { GameManager::CollectAllDailyTasks(); },
        [] { GameManager::ChangeEquipment([] { Game::UnEquipEquipmentItem(WornPiece()); }); },
    };
    for (const auto &change : changes) {
        UINotification::StopShowingNotifications();
        change();
        time.Advance(RequestManager::replyTimeout + 1.5);
        EXPECT_EQ(Told(), ScriptLocalization::NoAnswerYet()) << &change - changes;
        time.Advance(110);
    }
}

TEST_F(AskTest, WhoPlaysOnWhileTheServersAreSlowKeepsTheConnection) {
    const std::size_t logins = server.Received("connector.entryHandler.entry").size();
    server.AnswerOnce("city.messagesHandler.readThreads", "");
    StartRoutine(RequestManager::MarkMailThreadsAsRead({1})); // nobody waits for this
    time.Advance(RequestManager::replyTimeout + 1);
    server.connector.work = 30;
    for (int second = 0; second < 600; ++second) {
        if (!button.loading()) Ask(&button, RequestManager::PurchaseItem("111", 1));
        time.Advance(1);
    }
    EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), logins);
}

TEST_F(AskTest, EveryButtonLearnsOfALostReplyAtTheSameTime) {
    using namespace GameManager;
    UIWindowGeneralPopup *question = nullptr;
    const std::pair<const char *, std::function<void()>> commands[] = {
        {"city.storeItemsHandler.purchaseItem", [this] { Ask(&button, RequestManager::PurchaseItem("111", 1)); }},
        {"city.cityHandler.goHome", [] { StartGatheringRecall(1); }},
        {"city.cityHandler.releaseRallyMember", // after a question
         [&] { question = UIWindowGeneralPopup::ShowGeneral([] { ReleaseRallyMember(1); }, {}, "", ""); }},
        {"city.allianceHandler.leave", LeaveAlliance}, // covers the screen
    };
    for (const auto &[route, command] : commands) {
        int sessions = 0; // begun to learn whether the command took effect
        const Subscription reset = OnResetData.Subscribe([&] { ++sessions; });
        server.AnswerOnce(route, "");
        button.SetButtonActions(command);
        button.Click();
        if (question) {
            time.Advance(1);
            std::exchange(question, nullptr)->okButton->Click();
        }
        UINotification::StopShowingNotifications();
        time.Advance(RequestManager::replyTimeout + 0.5);
        EXPECT_EQ(Told(), ScriptLocalization::NoAnswerYet()) << route;
        const auto &cover = *ServiceLocator::Instance().Get<InputBlocker>();
        EXPECT_EQ(cover.findChild<UILateNote *>()->_explanation.IsVisible(), cover.isVisible())
            << "explains itself longer than a notice stays";
        time.Advance(90 - RequestManager::replyTimeout - 1);
        EXPECT_TRUE(button.loading()) << route;
        EXPECT_EQ(sessions, 0) << route;
        time.Advance(31);
        EXPECT_FALSE(button.loading()) << route;
        EXPECT_EQ(sessions, 1) << route;
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(1);
    }
}

TEST_F(AskTest, WhoeverCanDoNothingElseCanReconnectAtOnce) {
    server.AnswerOnce("city.allianceHandler.leave", "");
    GameManager::LeaveAlliance();
    time.Advance(RequestManager::replyTimeout + 1);
    const auto &cover = *ServiceLocator::Instance().Get<InputBlocker>();
    ASSERT_TRUE(cover.isVisible());
    Tap(cover.findChild<UILateNote *>()->_explanation->findChild<Button *>());
    EXPECT_TRUE(PassUntil([&] { return Game::GameLoaded && !cover.isVisible(); }, 10));
}

TEST_F(AskTest, WhatIsTappedTwiceIsPaidOnce) {
    Button other; // the same offer in another row
    const auto buy = [this](Button &tapped) {
        Ask(&tapped, RequestManager::PurchaseItem("111", 1), [this](Node) { ++successes; });
    };
    buy(button);
    buy(other);
    EXPECT_TRUE(other.loading());
    time.Advance(1);
    EXPECT_FALSE(other.loading());
    EXPECT_EQ(server.Received("city.storeItemsHandler.purchaseItem").size(), 1);
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(Told(), "");
}

TEST_F(AskTest, ButtonsForOneThingShowOnlyTheWaitForIt) {
    Button now; // the same for gold
    const auto show = [&](const char *building) { WaitTogether(building, {&button, &now}); };
    show("farm");
    Ask(&now, RequestManager::PurchaseItem("111", 1));
    EXPECT_TRUE(button.loading()) << "the player could order it twice";
    show("castle");
    EXPECT_FALSE(button.loading());
    EXPECT_FALSE(now.loading());
    show("farm");
    EXPECT_TRUE(button.loading());
    EXPECT_TRUE(now.loading());
    time.Advance(1);
    EXPECT_FALSE(button.loading());
    EXPECT_FALSE(now.loading());
}

TEST_F(AskTest, EndsWithTheConnectionAndWithoutTheWindow) {
    button.Click();
    owner.reset();
    time.Advance(1);
    EXPECT_FALSE(button.loading());
    EXPECT_EQ(successes, 0);

    server.AnswerOnce(route, "");
    button.Click();
    time.Advance(1);
    EXPECT_TRUE(button.loading());
    server.Drop();
    time.Advance(0.5);
    EXPECT_FALSE(button.loading());
}

} // namespace
