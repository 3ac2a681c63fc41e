#include "Fingers.h"
#include "GameScene.h"
#include "account/UIModalTextInputConfirmation.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/utils/Constants.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemRewards.h"
#include "items/UIWindowRewards.h"
#include "localization/Localization.h"
#include "marches/MarchCommands.h"
#include "overlay/MainUIView.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Taps.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/UIWindowGeneralPopupTimer.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"
#include <QCoreApplication>
#include <QQuickWindow>

namespace {

struct NoticesTest : GameScene {
    NoticesTest() { EnterGame(); }
    static UIComponentNotification *Banner() { return UINotification::Instance()->_notification.Get(); }
    // The title of the notice on display; empty if there is none.
    static std::string Shown() { return Banner()->isVisible() ? Banner()->Title().toStdString() : ""; }
};

TEST_F(NoticesTest, ComeOneAfterTheOther) {
    for (const char *title : {"A", "B", "C"}) UINotification::Show(title, "text", "gold_l");
    for (const char *title : {"A", "B", "C"}) {
        time.Advance(0.4);
        EXPECT_EQ(Shown(), title);
        EXPECT_EQ(Banner()->opacity(), 1);
        time.Advance(1.9);
        EXPECT_EQ(Banner()->opacity(), 1);
        time.Advance(0.5);
        EXPECT_EQ(Banner()->opacity(), 0);
        time.Advance(0.2);
    }
    time.Advance(3);
    EXPECT_EQ(Shown(), "");
}

TEST_F(NoticesTest, TriumphsWaitForAFreeViewAndAreToldOnce) {
    const auto plate = [] { return UITriumph::Instance()->findChild<TriumphPlate *>(); };
    const auto shown = [&] { return plate() && plate()->isVisible() ? plate()->_title->text().toStdString() : ""; };
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    time.Advance(1);
    for (const char *title : {"a lower level", "A"}) UITriumph::Show({title, "text", "crest", 0.5, "levels"});
    for (const char *title : {"A", "B", "A"}) UITriumph::Show({title, "text", "crest"});
    UINotification::ShowFeat({"What they have brought", "text", "gold_l"});
    time.Advance(1);
    EXPECT_EQ(Shown(), "A") << "who stays in the window needn't wait for the news";
    for (const char *title : {"B", "What they have brought"}) {
        time.Advance(3);
        EXPECT_EQ(Shown(), title);
    }
    time.Advance(2);
    EXPECT_EQ(shown(), "") << "behind a window";
    ScreenManager::Instance()->HideAll();
    for (const char *title : {"A", "B"}) {
        EXPECT_TRUE(PassUntil([&] { return shown() == title; }, 4)) << title;
        UITriumph::Show({title, "text", "crest"}); // another push about the same success
        const qreal middle = plate()->width() / 2;
        for (const QPointF &place : {QPointF(middle, -50), QPointF(middle - 130, 100), plate()->mapFromScene({20, 20})})
            EXPECT_FALSE(plate()->contains(place)) << "the buttons around it work";
    }
    EXPECT_TRUE(PassUntil([&] { return shown().empty(); }, 4));
    for (const double later : {1, 9}) {
        UITriumph::Show({"B", "text", "crest"}); // the last push about it
        time.Advance(later);
        EXPECT_EQ(shown(), "");
    }
    UITriumph::Show({"C", "text", "crest"});
    EXPECT_TRUE(PassUntil([&] { return shown() == "C"; }, 4));
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    EXPECT_TRUE(PassUntil([&] { return Shown() == "C"; }, 2)) << "a window has covered the scene";
    ScreenManager::Instance()->HideAll();
    for (const char *title : {"C", "D"}) UITriumph::Show({title, "text", "crest"});
    EXPECT_TRUE(PassUntil([&] { return shown() == "C"; }, 4));
    EXPECT_EQ(UIManager::Instance()->opacity(), 0) << "an arrow would cover the scene";
    GameManager::OnResetData();
    EXPECT_EQ(shown(), "") << "of the last session";
    EXPECT_EQ(UIManager::Instance()->opacity(), 1);
    time.Advance(4);
    EXPECT_EQ(shown(), "");
}

TEST_F(NoticesTest, TheOwnCoronationIsCelebratedOnce) {
    server.Push("onWonderEnteredProtectedMode", R"({"kingName":"Ann"})"); // the alliance isn't always sent
    server.Push("onRefreshTitle", R"({"id":1,"ownerName":"Ann","ownerAllianceAcronym":"OAK"})");
    time.Advance(1);
    EXPECT_TRUE(UITriumph::IsAny());
    time.Advance(3);
    EXPECT_FALSE(UITriumph::IsAny());
}

TEST_F(NoticesTest, NewsWaitUntilATriumphIsOverButNoWarningDoes) {
    UINotification::ShowFeat({.title = "News", .description = "text", .iconName = "gold_l"});
    UINotification::Show("Rally!", "text", "watchtower_offensive_rally_icon");
    time.Advance(0.1);
    for (const char *title : {"A", "B"}) UITriumph::Show({title, "text", "crest"});
    time.Advance(0.4);
    EXPECT_EQ(Shown(), "Rally!");
    for (int tenths = 0; tenths < 45; ++tenths) {
        time.Advance(0.1);
        EXPECT_NE(Shown(), "News") << "nor between two triumphs";
    }
    UINotification::Show("Attack!", "text", "watchtower_attack_icon");
    time.Advance(0.4);
    EXPECT_EQ(Shown(), "Attack!");
    time.Advance(2.8);
    EXPECT_EQ(Shown(), "News");
    time.Advance(2.3);
    UINotification::HoldBack(3);
    for (int ally = 0; ally < 2; ++ally) UINotification::Show("Help", "text", "gold_l");
    time.Advance(1);
    EXPECT_EQ(Shown(), "") << "the one that was fading has gone";
}

TEST_F(NoticesTest, WhatIsWithdrawnIsNotShown) {
    UINotification::HoldBack(1);
    UINotification::Show("A", "text", "gold_l");
    UINotification::Withdraw({"A", "text", "gold_l"});
    time.Advance(1.5);
    EXPECT_EQ(Shown(), "");
    UINotification::ShowWithRewards("A", {{"gold_l", "250"}}, "gold_l");
    UINotification::Withdraw({"A", "text", "gold_l"});
    time.Advance(0.5);
    EXPECT_EQ(Shown(), "A") << "a prize of the same title";
    UINotification::StopShowingNotifications();
    for (const char *title : {"B", "C"}) UINotification::Show(title, "text", "gold_l");
    time.Advance(0.5);
    UINotification::Withdraw({"B", "text", "gold_l"});
    time.Advance(0.5);
    EXPECT_EQ(Shown(), "C");
}

TEST_F(NoticesTest, ManyFightsHoldNewsBackOnlyBriefly) {
    for (int fight = 0; fight < 7; ++fight) {
        UINotification::HoldBack(1.5);
        UINotification::Show("Victory", QString::number(fight), "mail");
        time.Advance(1);
    }
    EXPECT_EQ(Shown(), "Victory");
}

TEST_F(NoticesTest, AFailureComesBeforeTheNewsThatWait) {
    for (const double now : {1., 2.6}) { // while the first notice is visible, and after it has begun to fade
        for (const char *title : {"A", "B", "C"}) UINotification::Show(title, "text", "gold_l");
        time.Advance(now);
        UINotification::ShowFailure("Refused", "text");
        time.Advance(3.5 - now);
        EXPECT_EQ(Shown(), "Refused") << now;
        UINotification::StopShowingNotifications();
    }
}

TEST_F(NoticesTest, OfAFloodTheLastAreShownAndNoneOutlivesItsSession) {
    for (int i = 0; i < 1000; ++i) UINotification::Show(QString::number(i), "text", "gold_l");
    time.Advance(3.5);
    EXPECT_EQ(Shown(), "995");
    GameManager::OnResetData();
    time.Advance(3.5);
    EXPECT_EQ(Shown(), "");
}

TEST_F(NoticesTest, AFloodHidesNoOtherWarning) {
    for (const int targets : {2, 30}) {
        for (int i = 0; i < 30; ++i) {
            UINotification::Show("Enemy rally!", QString::number(i % targets), "watchtower_ally_rally_icon");
            if (i == 9) UINotification::Show("Enemy rally!", "Against you!", "watchtower_offensive_rally_icon");
        }
        time.Advance(3.5);
        EXPECT_EQ(Banner()->Description(), "Against you!") << targets;
        UINotification::StopShowingNotifications();
    }
}

TEST_F(NoticesTest, AnAttackIsAnnouncedBeforeAllSuccesses) {
    for (int i = 0; i < 20; ++i) {
        UINotification::ShowFeat({.title = QString::number(i), .description = "text", .iconName = "gold_l"});
        if (i == 2) UINotification::Show("Rally against an ally!", "text", "watchtower_ally_rally_icon");
        if (i == 3) UINotification::Show("Attack!", "text", "watchtower_attack_icon");
    }
    time.Advance(1);
    EXPECT_EQ(Shown(), "0");
    for (const char *next : {"Attack!", "Rally against an ally!", ""}) {
        Banner()->Click();
        time.Advance(0.5);
        EXPECT_EQ(Shown(), next) << "a tap dismisses only what was seen, and successes";
    }
}

TEST_F(NoticesTest, AnAttackIsAlsoAnnouncedBeforeWhatWasClaimedMeanwhile) {
    UINotification::Show("News", "text", "gold_l");
    time.Advance(0.5);
    UINotification::Show("Attack!", "text", "watchtower_attack_icon");
    UINotification::ShowWithRewards("Rewards", {{"gold_l", "250"}}, "_empty");
    for (const char *title : {"Attack!", "Rewards", "News"}) {
        time.Advance(0.5);
        EXPECT_EQ(Shown(), title);
        time.Advance(2.5);
    }
}

TEST_F(NoticesTest, TheSameIsSaidOnce) {
    for (int taps = 0; taps < 3; ++taps) UINotification::Show("Coming soon", "text", "_empty");
    time.Advance(2);
    EXPECT_EQ(Shown(), "Coming soon");
    UINotification::Show("Coming soon", "text", "_empty");
    time.Advance(2);
    EXPECT_EQ(Shown(), "Coming soon") << "another attempt gets its own answer";
    time.Advance(2);
    EXPECT_EQ(Shown(), "");
}

TEST_F(NoticesTest, NewsThatRepeatWaitOnlyOnce) {
    for (int i = 0; i < 6; ++i) UINotification::Show(i % 2 ? "Called off" : "Rally!", "text", "gold_l");
    for (const char *title : {"Rally!", "Rally!", "Called off", ""}) {
        time.Advance(1);
        EXPECT_EQ(Shown(), title);
        time.Advance(2);
    }
}

TEST_F(NoticesTest, AreSeenInFrontOfTheScreens) {
    const ScreenManager *screens = ScreenManager::Instance();
    const QList<QQuickItem *> layers = screens->parentItem()->childItems();
    EXPECT_EQ(screens->z(), UINotification::Instance()->z());
    EXPECT_LT(layers.indexOf(screens), layers.indexOf(UINotification::Instance()));
}

Routine<> OpenWhenIdle(int &opened) {
    co_await GameManager::UntilIdle();
    ++opened;
}

TEST_F(NoticesTest, PopUpsWaitUntilThePlayerRestsAndForEachOther) {
    int opened = 0;
    routine::Owner waiting;
    for (int popUp = 0; popUp < 2; ++popUp) waiting.Start(OpenWhenIdle(opened));
    for (int tap = 0; tap < 3; ++tap) {
        time.Advance(3);
        Taps::OnFinger();
    }
    EXPECT_EQ(opened, 0);
    for (const int expected : {1, 2}) {
        time.Advance(6.5);
        EXPECT_EQ(opened, expected);
    }

    // Players who are never idle for long see them, too.
    waiting.Start(OpenWhenIdle(opened));
    for (int second = 0; second < 600; second += 4) {
        if (second < 60) EXPECT_EQ(opened, 2);
        time.Advance(4);
        Taps::OnFinger();
    }
    EXPECT_EQ(opened, 3);
}

TEST_F(NoticesTest, NoPopUpOpensBelowAFingerThatMovesTheCity) {
    QQuickWindow window;
    window.resize(450, 800);
    window.installEventFilter(ScreenManager::Instance());
    Scenes::Stage()->setParentItem(window.contentItem());
    Fingers fingers(window);
    int opened = 0;
    routine::Owner waiting;
    waiting.Start(OpenWhenIdle(opened));
    fingers.Press({225, 400});
    for (int step = 1; step <= 100; ++step) {
        time.Advance(0.1);
        fingers.Move({225. + step, 400});
    }
    EXPECT_EQ(opened, 0);
    Scenes::Stage()->setParentItem(nullptr);
}

std::vector<const Button *> ButtonsIn(const QQuickItem &item) {
    std::vector<const Button *> buttons;
    for (const QQuickItem *child : item.childItems()) {
        if (!child->isVisible()) continue;
        if (const auto *button = qobject_cast<const Button *>(child)) buttons.push_back(button);
        std::ranges::copy(ButtonsIn(*child), std::back_inserter(buttons));
    }
    return buttons;
}

// Otherwise players could pay a price that the notice hides.
TEST_F(NoticesTest, HideNoButtonOfAWindow) {
    const auto placeOf = [](const QQuickItem &item) { return item.mapRectToScene(item.boundingRect()); };
    for (const char *name : {"Upgrade Requirements", "Window - Select Troops", "Window - Alliance", "VIP"}) {
        ScreenManager::Instance()->OpenScreen(name);
        time.Advance(1);
        const QString text = "Three lines of text, which is what it takes in some languages to tell players that "
                             "something has gone quite wrong.";
        UINotification::Show(name, text, "advisor_circle");
        time.Advance(1);
        EXPECT_EQ(Shown(), name);
        for (const Label *label : Banner()->findChildren<Label *>())
            EXPECT_TRUE(!label->truncated() && placeOf(*Banner()).contains(placeOf(*label)))
                << label->text().toStdString();
        const auto buttons = ButtonsIn(*ScreenManager::Instance()->Current);
        EXPECT_FALSE(buttons.empty());
        for (const Button *button : buttons) {
            const bool takesTaps = Banner()->contains(Banner()->mapFromScene(placeOf(*button).center()));
            EXPECT_FALSE(takesTaps || placeOf(*button).intersects(placeOf(*Banner())))
                << name << button->text().toStdString();
        }
        UINotification::StopShowingNotifications();
    }
}

TEST_F(NoticesTest, ATapDismissesAllButUnreadFailuresAndTheNextStaysItsFullTime) {
    UINotification::Show("waits", "text", "gold_l");
    UINotification::Show("news", "text", "gold_l");
    UINotification::Show("Refused", "text", "error_icon");
    time.Advance(1.5);
    Banner()->Click();
    time.Advance(0.5);
    EXPECT_EQ(Shown(), "Refused");
    EXPECT_TRUE(Banner()->IsFailure());
    Banner()->Click();
    EXPECT_EQ(Shown(), "");
    time.Advance(0.5);
    UINotification::Show("B", "text", "");
    UINotification::Show("C", "text", "");
    time.Advance(2.3);
    EXPECT_EQ(Shown(), "B");
    EXPECT_EQ(Banner()->opacity(), 1);
    time.Advance(1);
    EXPECT_EQ(Shown(), "C");
}

TEST_F(NoticesTest, WhoeverClaimsOnePrizeAfterTheOtherSeesEachAtOnce) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    const TouchWatch watch(window);
    UINotification::Show("Help received", "text", "gold_l");
    window.grabWindow(); // players see it before they tap
    time.Advance(0.5);
    for (const char *prize : {"1", "2", "3"}) {
        UINotification::ShowWithRewards("Rewards", {{"gold_l", prize}}, "_empty");
        time.Advance(0.1);
        Fingers(window).Tap(Banner()->mapToScene(Banner()->boundingRect().center())); // meant for the notice before
        time.Advance(0.4);
        ASSERT_EQ(Shown(), "Rewards");
        EXPECT_EQ(Banner()->RewardRows()[0].toMap()["text"].toString(), prize);
        UINotification::Show("Task complete", prize, "gold_l");
    }
    for (const char *news : {"Help received", "Task complete"}) {
        time.Advance(3);
        EXPECT_EQ(Shown(), news) << "isn't lost";
    }
}

TEST_F(NoticesTest, RewardsShowTheLengthOfSpeedUps) {
    UINotification::ShowWithRewards(
        "Rewards", {{"gold_l", "250"}, {"speedup_l", "2 x3600"}, {"speedup_l", "300"}, {"speedup_l", "2 x"}},
        "advisor_circle");
    QStringList texts;
    for (const QVariant &row : Banner()->RewardRows()) texts.append(row.toMap()["text"].toString());
    EXPECT_THAT(texts, testing::ElementsAre("250", "2 x60 M", "5 M", "2 x"));
    EXPECT_THAT(Banner()->Sprite().toStdString(), testing::MatchesRegex("[12]_advisor_circle"));
}

TEST_F(NoticesTest, PrizesShowHowManyAndWhatOneIsWorth) {
    ItemRewards::ShowNotice({{"101", 2, 0}, {"102", 1, 0}, {"264", 1, 0}, {"264", 3, 0}, {"99999", 5, 0}});
    QStringList texts;
    for (const QVariant &row : Banner()->RewardRows()) texts.append(row.toMap()["text"].toString());
    EXPECT_THAT(texts, testing::ElementsAre("2 × 5 M", "15 M", "100", "3 × 100", "5"))
        << "troops of 100; the last one is only known to newer versions";
}

TEST_F(NoticesTest, TellInTheTutorialOnlyWhatThePlayerHasWon) {
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 2);
    UINotification::Show("News", "text", "gold_l");
    UINotification::ShowFight(
        {.title = "Victory", .description = {}, .iconName = {}, .rewards = {{"gold_l", "250"}}, .open = [] {
             FAIL();
         }});
    time.Advance(1);
    EXPECT_EQ(Shown(), "Victory");
    EXPECT_FALSE(Banner()->_door->isVisible());
}

struct PopupTest : NoticesTest {
    PopupTest() { time.Advance(1); }
    std::string log;
    UIWindowGeneralPopup::Action Write(char letter) {
        return [this, letter] { log += letter; };
    }
    void Tap(Button *button) {
        button->Click();
        time.Advance(1);
    }
    static int Open() { return static_cast<int>(ScreenManager::Instance()->Breadcrumbs().size()); }
};

TEST_F(PopupTest, RunsTheActionOfTheTappedButtonAndCloses) {
    auto *first = UIWindowGeneralPopup::ShowGeneral(Write('a'), {}, "First", "text");
    auto *second = UIWindowGeneralPopup::ShowGeneral(Write('b'), Write('c'), "Second", "text");
    time.Advance(1);
    EXPECT_EQ(Open(), 2);
    EXPECT_EQ(ScreenManager::Instance()->Current, second);
    EXPECT_FALSE(first->cancelButton->isVisible());
    EXPECT_EQ(second->cancelButton->text(), "Cancel");
    Tap(second->cancelButton);
    first->okButton->Click(); // twice before it closes
    Tap(first->okButton);
    EXPECT_EQ(log, "ca");
    EXPECT_EQ(Open(), 0);

    GameManager::ShowGeneralModal("Notice", "It has no action and closes all the same.");
    time.Advance(1);
    ASSERT_EQ(Open(), 1);
    Tap(static_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current)->okButton);
    EXPECT_EQ(Open(), 0);
}

TEST_F(PopupTest, AQuestionStandsOnlyAsLongAsItsPremise) {
    struct Case {
        const char *what;
        std::function<void(bool &holds, Event<int> &news, UIWindowGeneralPopup &question)> change;
        const char *log, *notice;
    };
    const Case cases[] = {
        {"agreed in time", [this](bool &, Event<int> &, auto &question) { Tap(question.okButton); }, "a", ""},
        {"other news",
         [this](bool &, Event<int> &news, auto &question) {
             news(1);
             Tap(question.okButton);
         },
         "a", ""},
        {"ended", [](bool &holds, Event<int> &news, auto &) { news(holds = false); }, "", "Please note"},
        {"ended without news",
         [this](bool &holds, Event<int> &, auto &question) {
             holds = false;
             Tap(question.okButton);
         },
         "", "Please note"},
        {"left without an answer",
         [this](bool &holds, Event<int> &news, auto &) {
             ScreenManager::Instance()->HideAll();
             UIWindowGeneralPopup::ShowGeneral({}, {}, "Another", "text");
             time.Advance(1);
             news(holds = false);
             ScreenManager::Instance()->HideAll();
         },
         "", ""},
        {"ended by the answer",
         [](bool &holds, Event<int> &news, auto &question) {
             question.okButton->Click();
             news(holds = false);
         },
         "a", ""},
    };
    bool holds;
    Event<int> news, otherNews;
    const Premise ends([&] { return holds; }, news), stays([] { return true; }, otherNews);
    const auto check = [&](const Case &entry, const Premise &premise) {
        const auto &[what, change, expected, notice] = entry;
        holds = true;
        log.clear();
        UIWindowGeneralPopup::Confirm("Sure?", "text", Write('a'), premise);
        time.Advance(1);
        change(holds, news, *dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current));
        time.Advance(1);
        EXPECT_EQ(log, expected) << what;
        EXPECT_EQ(Open(), 0) << what;
        EXPECT_EQ(Shown(), notice) << what;
        EXPECT_FALSE(news.HasSubscribers() || otherNews.HasSubscribers()) << what;
        UINotification::StopShowingNotifications();
    };
    for (const Case &entry : cases)
        for (const Premise &premise : {ends, ends && stays, stays && ends, Premise() && ends}) check(entry, premise);
}

TEST_F(PopupTest, AConsentMustBeGivenAndIsRemembered) {
    auto *popup = UIWindowGeneralPopupToggle::ShowGeneralToggle(Write('a'), Write('b'), "Sure?", "text", "askedBefore",
                                                                "DeleteAccountPopupCheckBox", true);
    time.Advance(1);
    Tap(popup->okButton);
    EXPECT_EQ(log, "");
    EXPECT_EQ(Open(), 1);
    popup->_toggle->setIsOn(true);
    Tap(popup->okButton);
    EXPECT_EQ(log, "a");
    EXPECT_EQ(Open(), 0);
    EXPECT_EQ(Preferences::Plain().GetInt("askedBefore"), 1);
}

TEST_F(PopupTest, CountsDownToTheServersMidnightWhereverThePlayerIs) {
    using namespace std::chrono_literals;
    const DateTime day = std::chrono::sys_days(std::chrono::year(2024) / 3 / 5);
    time.SetZone(10h);
    time.SetUtc(day + 19h);
    auto *popup = UIWindowGeneralPopupTimer::ShowGeneralTimer({}, {}, "New day", "text");
    PassUntil([&] { return popup->isVisible(); }, 1);
    EXPECT_THAT(popup->timer->text().toStdString(), testing::StartsWith("04:59:5"));
    time.SetUtc(day + 25h);
    time.Advance(1.1);
    EXPECT_THAT(popup->timer->text().toStdString(), testing::HasSubstr("22:59:5"));
}

TEST_F(PopupTest, OnlyTheOwnNameConfirms) {
    ScreenManager::Instance()->OpenScreen("Modal - Input Confirmation");
    time.Advance(1);
    auto *popup = dynamic_cast<UIModalTextInputConfirmation *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(popup);
    popup->Set(Write('a'), "Delete", "text");
    popup->_inputField->setText(Game::m_User->Name + "x");
    Tap(popup->_okButton);
    EXPECT_EQ(log, "");
    EXPECT_NE(Shown(), "") << "the player is told why";
    popup->_inputField->setText(Game::m_User->Name + " "); // as keyboards do
    Tap(popup->_okButton);
    EXPECT_EQ(log, "a");
    EXPECT_EQ(Open(), 0);
}

TEST_F(PopupTest, TheBackKeyClosesWhatIsOnTopAndThenOffersToLeave) {
    ScreenManager *screens = ScreenManager::Instance();
    const auto goBack = [&] {
        BackKey::Press();
        time.Advance(1);
    };
    screens->OpenScreen("Modal - Support");
    time.Advance(1);
    UIWindowGeneralPopup::ShowGeneral(Write('a'), Write('b'), "Question", "text");
    time.Advance(1);
    goBack();
    EXPECT_EQ(log, "b");
    EXPECT_EQ(Open(), 1);
    goBack();
    EXPECT_EQ(Open(), 0);
    goBack();
    ASSERT_EQ(Open(), 1);
    EXPECT_EQ(dynamic_cast<UIWindowGeneralPopup *>(screens->Current)->header->text(), "Leave the game?");
    goBack();
    EXPECT_EQ(Open(), 0);
}

TEST_F(PopupTest, RewardsComeInPages) {
    ScreenManager *screens = ScreenManager::Instance();
    int chapterContinues = 0;
    const Subscription closed = GameManager::OnHideChapterRewardPopup.Subscribe([&] { ++chapterContinues; });
    screens->OpenScreen("Modal - Rewards");
    time.Advance(1);
    auto *window = dynamic_cast<UIWindowRewards *>(screens->Current);
    ASSERT_TRUE(window);
    window->SetupRewards(std::vector<ItemModel>(60, {"101", 2, 0}), false, false);
    window->SetupRewards({{"102", 1, 0}}, true, false); // as for the next chest
    for (const int count : {25, 25, 11}) {
        EXPECT_EQ(screens->Current, window);
        EXPECT_EQ(window->_rewards->RowCount(), count);
        if (count == 11) time.Advance(2);
        if (count == 11) EXPECT_EQ(window->_rewards->itemAt(10)->scale(), 1) << "the last prize is in sight";
        window->_okButton->Click();
        time.Advance(0.1); // taps quickly
    }
    time.Advance(1);
    EXPECT_EQ(Open(), 0);
    EXPECT_EQ(chapterContinues, 1);

    window->isTimer = true;
    screens->OpenScreen("Modal - Rewards");
    time.Advance(2.9);
    EXPECT_EQ(Open(), 1);
    time.Advance(0.8);
    EXPECT_EQ(Open(), 0);
}

TEST_F(PopupTest, RewardsBehindAQuestionAreShownWithThoseThatFollow) {
    const auto give = [this](const char *id) {
        ItemDoors::ShowRewards({{id, 1, 0}}, ItemDoors::RewardSource::Event);
        time.Advance(1);
    };
    for (const bool isQuestionFirst : {false, true}) {
        if (!isQuestionFirst) give("101");
        auto *question = UIWindowGeneralPopup::ShowGeneral(Write('a'), Write('b'), "Question", "text");
        time.Advance(1);
        if (isQuestionFirst) give("101");
        give("102");
        Tap(question->okButton);
        auto *rewards = dynamic_cast<UIWindowRewards *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(rewards);
        EXPECT_EQ(rewards->_okButton->text(), "More (1)");
        Tap(rewards->_okButton);
        Tap(rewards->_okButton);
        EXPECT_EQ(Open(), 0);
    }
}

TEST_F(PopupTest, AWindowThatIsWantedAgainStaysAlsoAfterNewTexts) {
    ScreenManager *screens = ScreenManager::Instance();
    screens->OpenScreen("Modal - Rewards");
    time.Advance(1);
    const QPointer window = screens->Current;
    Localization::TextsChanged(); // the window will be deleted after closing
    for (const bool isLast : {false, true}) {
        window->Close();
        if (!isLast) screens->ShowScreen(window, true);
        time.Advance(1);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        ASSERT_EQ(!window, isLast);
    }
}

TEST_F(PopupTest, TheGuidesArrowGoesWithWhatItPointsAt) {
    QQuickItem *button = MainUIView::Instance()->_bottomMenu->_menuButton1;
    UIManager::AddRepeatingGuideArrow(button);
    time.Advance(0.3);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible());
    button->setVisible(false);
    EXPECT_FALSE(UIManager::IsGuideArrowVisible());
    button->setVisible(true);
    UIWindowGeneralPopup::ShowGeneral({}, {}, "Notice", "text");
    time.Advance(1);
    UIManager::AddRepeatingGuideArrow(button);
    time.Advance(0.3);
    EXPECT_FALSE(UIManager::IsGuideArrowVisible()) << "a window is open";
}

TEST_F(PopupTest, TheGuidesArrowHidesNoOtherLineOfAWindow) {
    Button *button = UIWindowGeneralPopup::ShowGeneral({}, {}, "Notice", "text")->okButton;
    time.Advance(1);
    UIManager::AddGuideArrow(button);
    time.Advance(0.3);
    ASSERT_TRUE(UIManager::IsGuideArrowVisible());
    const QQuickItem *arrow = UIManager::Instance()->childItems().last();
    const auto middle = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()).center(); };
    EXPECT_NEAR(middle(arrow).y(), middle(button).y(), 1);
}

TEST(Tooltip, StandsWhereThereIsRoom) {
    const auto at = [](double x, double y) {
        return UITooltip::FindOrientation({450, 800}, {x, y, 40, 40}, {250, 120});
    };
    EXPECT_EQ(at(10, 600), UITooltip::BottomLeft);
    EXPECT_EQ(at(10, 10), UITooltip::TopLeft);
    EXPECT_EQ(at(400, 600), UITooltip::BottomRight);
    EXPECT_EQ(at(400, 10), UITooltip::TopRight);
    EXPECT_EQ(UITooltip::FindOrientation({450, 800}, {200, 400, 40, 40}, {500, 900}), UITooltip::BottomRight);
}

TEST_F(PopupTest, ATooltipMakesRoomForAQuestion) {
    const auto ask = [] { return UIWindowGeneralPopup::ShowGeneral({}, {}, "Notice", "text")->okButton; };
    const Button *button = ask();
    time.Advance(1);
    UITooltip::Show(*button, "Gold", "Buys whatever is for sale");
    const auto *sheet = Component::FindFirst<UITooltipSheet>();
    ASSERT_TRUE(sheet && sheet->isVisible());
    ask();
    time.Advance(1);
    EXPECT_FALSE(sheet->isVisible());
}

TEST_F(PopupTest, ATapOnATooltipOnlyRemovesIt) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    const Button *button = UIWindowGeneralPopup::ShowGeneral(Write('a'), {}, "Notice", "text")->okButton;
    time.Advance(1);
    UITooltip::Show(*button, "Gold", "Buys whatever is for sale");
    auto *sheet = Component::FindFirst<UITooltipSheet>();
    sheet->setPosition(sheet->parentItem()->mapFromItem(button, QPointF()));
    time.Advance(1);
    Fingers(window).Tap(button->mapToScene(button->boundingRect().center()));
    time.Advance(1);
    EXPECT_FALSE(sheet->isVisible());
    EXPECT_EQ(log, "") << "the button below must not be tapped";
}

struct InputBlockerTest : GameScene {};

TEST_F(InputBlockerTest, CoversUntilTheLastCommandIsAnswered) {
    EnterGame();
    const auto *cover = ServiceLocator::Instance().Get<InputBlocker>();
    server.AnswerOnce("city.allianceHandler.leave", "");
    Button leave;
    leave.SetButtonActions(GameManager::LeaveAlliance);
    leave.Click();
    EXPECT_TRUE(leave.loading()) << "the player sees at once that the game waits";
    GameManager::StartGatheringRecall(1); // no button has been tapped for it
    time.Advance(1);
    EXPECT_TRUE(cover->isVisible());
    server.Drop();
    EXPECT_TRUE(PassUntil([&] { return !cover->isVisible(); }));
    EXPECT_FALSE(leave.loading());
}

TEST_F(InputBlockerTest, RestartsTheGameWhenTheReplyDoesNotCome) {
    EnterGame();
    int starts = 0;
    const Subscription loaded = GameManager::GameLoadingHasFinished.Subscribe([&] { ++starts; });
    GameManager::BlockUI("");
    time.Advance(29);
    GameManager::UnBlockUI("");
    time.Advance(5);
    EXPECT_EQ(starts, 0);
    GameManager::BlockUI("");
    EXPECT_TRUE(PassUntil([&] { return starts == 1; }, 160));
}

} // namespace
