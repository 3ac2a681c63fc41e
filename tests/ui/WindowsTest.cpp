#include "GameScene.h"
#include "alliances/AllianceDoors.h"
#include "alliances/gifts/UIModalAllianceGifts.h"
#include "alliances/window/AllianceContent.h"
#include "events/EventDoors.h"
#include "events/rankings/UIModalRankings.h"
#include "items/ItemDoors.h"
#include "items/bag/UIWindowInventory.h"
#include "localization/Localization.h"
#include "messaging/MessagingDoors.h"
#include "net/RequestManager.h"
#include "practice/Routes.h"
#include "session/GameController.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct WindowsTest : GameScene {
    WindowsTest() {
        EnterGame();
        city = GameController::Instance()->_cityView;
        for (QQuickItem *item : {&chat, &help}) {
            item->setParentItem(GameController::Instance());
            item->setVisible(false);
        }
    }
    QQuickItem *city = nullptr;
    QQuickItem chat, help;

    // The letters of the visible items.
    std::string Seen() {
        std::string seen;
        for (const auto &[item, letter] : {std::pair<QQuickItem *, char>(city, 'C'), {&chat, 'c'}, {&help, 'h'}})
            if (item->isVisible()) seen += letter;
        return seen;
    }
};

TEST_F(WindowsTest, WindowsTakeEachOthersPlaceAndLeadBack) {
    int opened = 0, closed = 0;
    const Subscription counting[] = {UIWindow::OpenWindow.Subscribe([&] { ++opened; }),
                                     UIWindow::CloseWindow.Subscribe([&] { ++closed; })};
    UIWindow::Show(&chat);
    UIWindow::Show(&chat);
    EXPECT_EQ(Seen(), "c");
    UIWindow::Show(&help, false);
    EXPECT_EQ(Seen(), "ch") << "the one before stays in sight";
    UIWindow::GoBack();
    EXPECT_EQ(Seen(), "c");
    UIWindow::GoBack();
    UIWindow::GoBack();
    EXPECT_EQ(Seen(), "C") << "the last one stays";
    EXPECT_EQ(opened, 2);
    EXPECT_EQ(closed, 2);

    UIWindow::Show(&chat);
    UIWindow::Show(&help);
    UIWindow::Show(&chat); // removes it from the way back
    UIWindow::GoBack();
    EXPECT_EQ(Seen(), "h");
    UIWindow::ShowClean(&chat);
    EXPECT_EQ(Seen(), "c");
    UIWindow::GoBack();
    EXPECT_EQ(Seen(), "C");
}

TEST_F(WindowsTest, AWindowThatIsGoneIsNoStepOnTheWayBack) {
    UIWindow::Show(&chat);
    {
        QQuickItem brief(GameController::Instance());
        UIWindow::Show(&brief);
        UIWindow::Show(&help);
    }
    UIWindow::GoBack();
    EXPECT_EQ(Seen(), "c");
}

TEST_F(WindowsTest, TheBackKeyTakesAwayWhatLiesOnTop) {
    const auto press = [this] {
        BackKey::Press();
        time.Advance(1);
        return Seen() + std::to_string(ScreenManager::Instance()->GetActiveWindows());
    };
    UIWindow::Show(&chat);
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    time.Advance(1);
    {
        const Subscription busy = BackKey::Intercept([] { return true; });
        EXPECT_EQ(press(), "c1");
    }
    EXPECT_EQ(press(), "c0");
    EXPECT_EQ(press(), "C0");
    EXPECT_EQ(press(), "C1") << "asks whether to leave";
}

TEST_F(WindowsTest, TheSwitchBetweenTheViewsFirstClosesAWindow) {
    UIWindow::Show(&chat);
    GameManager::SwitchGameView();
    time.Advance(1);
    EXPECT_EQ(Seen(), "C");
    GameManager::SwitchGameView();
    time.Advance(1);
    EXPECT_EQ(Seen(), "");
    EXPECT_FALSE(UIWindow::HasHistory());
}

TEST_F(WindowsTest, WhatMovesBehindAScreenIsDrawnOnlyWhereItIsSeen) {
    const auto seenOf = [](int steps) {
        int seen = 0;
        for (int step = 0; step < steps; ++step) seen += GameManager::ShouldDrawStep(step);
        return seen;
    };
    const auto open = [this](const char *name) {
        ScreenManager::Instance()->HideAll();
        ScreenManager::Instance()->OpenScreen(name);
        time.Advance(2);
    };
    EXPECT_EQ(seenOf(12), 12);
    open("Modal - Go to Coordinates");
    EXPECT_EQ(seenOf(12), 3) << "most of the city is in sight";
    open("Inventory");
    EXPECT_EQ(seenOf(12), 0);
    GameManager::ShowGeneralModal("Small", "in front of a large one");
    time.Advance(1);
    EXPECT_EQ(seenOf(12), 0);
}

TEST_F(WindowsTest, CountdownsGoOnWhereAWindowLeavesThemInSight) {
    int seconds = 0;
    const Subscription counting = Overlay::everySecond.Subscribe([&] { ++seconds; });
    for (const auto &[name, areInSight] :
         {std::pair("Tavern Window", true), {"Modal - Saved Bookmarks", true}, {"Inventory", false}}) {
        ScreenManager::Instance()->OpenScreen(name);
        time.Advance(1);
        seconds = 0;
        time.Advance(3);
        EXPECT_EQ(seconds, areInSight ? 3 : 0) << name;
    }
}

TEST_F(WindowsTest, AScreenBehindAnotherComesBackAsItWasLeft) {
    ScreenManager *screens = ScreenManager::Instance();
    const auto cover = [&] {
        screens->OpenScreen("Modal - Support");
        time.Advance(1);
    };
    ItemDoors::OpenBag();
    time.Advance(1);
    auto *bag = Component::FindFirst<UIWindowInventory>();
    bag->_windowTypeGroup->choose(1);
    cover();
    EXPECT_FALSE(Component::FindFirst<UIWindowInventory>());
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Component::FindFirst<UIWindowInventory>(), bag);
    EXPECT_EQ(bag->_windowTypeGroup->Current(), 1);

    cover();
    ItemDoors::OpenBag();
    time.Advance(1);
    EXPECT_EQ(bag->_windowTypeGroup->Current(), 0) << "whoever comes by a door begins anew";
    EXPECT_EQ(screens->Breadcrumbs().size(), 2u) << "the bag is no longer behind";
}

TEST_F(WindowsTest, ANewLanguageReachesWhatHasBeenOpenBefore) {
    const auto firstTab = [&] {
        ItemDoors::OpenBag();
        time.Advance(1);
        return Component::FindFirst<UIWindowInventory>()->_windowTypeGroup->tabs().value(0);
    };
    EXPECT_EQ(firstTab(), "Items");
    for (const bool isOpen : {true, false}) {
        Localization::SetLanguage(isOpen ? "German" : "English");
        if (!isOpen) ScreenManager::Instance()->HideAll();
        time.Advance(1);
        Localization::TextsChanged();
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        EXPECT_EQ(firstTab(), isOpen ? "Gegenstände" : "Items");
    }
}

TEST_F(WindowsTest, AScreenThatStillClosesOpensForWhatItIsWantedFor) {
    AllianceDoors::OpenAlliance();
    time.Advance(1);
    ScreenManager::Instance()->HideAll();
    time.Advance(0.15);
    AllianceDoors::OpenAlliance(AllianceWindowType::AllianceGifts);
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIModalAllianceGifts>());
}

TEST_F(WindowsTest, ALateReplyClosesNothingThatWasOpenedSince) {
    ScreenManager *screens = ScreenManager::Instance();
    const auto current = [&] { return screens->Current ? screens->Current->objectName().toStdString() : "none"; };
    ItemDoors::OpenBag();
    time.Advance(1);
    const OpenScreens own; // as when a command is sent
    screens->OpenScreen("Modal - Support");
    time.Advance(1);
    own.Close();
    time.Advance(1);
    EXPECT_EQ(current(), "Modal - Support");
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(current(), "none");
}

TEST_F(WindowsTest, WhoTriesAgainSeesTheFirstReplyThatComes) {
    const std::function<void()> windows[] = {
        [] { MessagingDoors::OpenMail(); },
        [] { EventDoors::OpenRankings(11); },
        [] { UIModalRankingsList::Open(RankingsScopeType::Players, RankingsFilterType::ByPower); },
        [this] {
            server.world.user["allianceId"] = 0;
            practice::PushUser(server);
            time.Advance(1);
            AllianceDoors::OpenAlliance(); // the list of those to join
        },
    };
    for (const auto &open : windows) {
        server.connector.work = 15;
        open();
        time.Advance(11);
        const auto *note = Component::FindFirst<UILoadingNote>();
        ASSERT_TRUE(note) << &open - windows;
        EXPECT_EQ(note->shown(), UILoadingNote::Late) << &open - windows;
        server.connector.work = 1000;
        note->_againButton->Click();
        time.Advance(5);
        EXPECT_EQ(note->shown(), UILoadingNote::Content) << &open - windows;
        server.connector.work = 0;
        time.Advance(RequestManager::longestWait - 4); // a second after the other attempt has ended
        EXPECT_FALSE(UINotification::Instance()->_notification.IsVisible()) << &open - windows;
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
}

} // namespace
