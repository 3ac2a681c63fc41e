#include "GameScene.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "core/utils/Constants.h"
#include "items/ItemCommands.h"
#include "items/ItemDoors.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "platform/Preferences.h"
#include "practice/Belongings.h"
#include "practice/Jobs.h"
#include "research/ResearchJobs.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

constexpr char useItem[] = "city.cityHandler.useItem";

struct SpeedUpTest : GameScene {
    SpeedUpTest() { EnterGame(); }

    void Open(std::shared_ptr<QueueTimer> timer) {
        ItemDoors::OpenSpeedups(std::move(timer));
        time.Advance(1);
        window = Component::FindFirst<UIWindowSpeedup>();
    }
    // Scrolls to the first matching row and returns it.
    UISpeedUpItem *Find(const std::function<bool(const UISpeedUpItem &)> &fits) {
        ScrollList &list = *window->_uiSpeedUpItemsHelper;
        for (int i = 0; i < list.RowCount(); ++i) {
            list.positionViewAtIndex(i, QQuickItemView::Contain);
            list.forceLayout();
            auto *row = dynamic_cast<UISpeedUpItem *>(list.itemAtIndex(i));
            if (row && fits(*row)) return row;
        }
        return nullptr;
    }
    UISpeedUpItem *Row(const QString &title) {
        return Find([&title](const UISpeedUpItem &row) { return row._title->text() == title; });
    }
    // Starts a job on the practice server; its end has no effect.
    void Begin(const char *type, int seconds) {
        practice::StartJob(
            server, type,
            {{"time_left", seconds}, {"real_time", seconds}, {"type", 1}, {"tier", 1}, {"level", 9}, {"amount", 10}},
            [] {});
        time.Advance(0.1);
    }

    UIWindowSpeedup *window = nullptr;
};

TEST_F(SpeedUpTest, AConstructionIsFreeInItsLastMinutes) {
    const auto timer = Game::City.m_buildingTimers[1];
    Open(timer);
    EXPECT_FALSE(Row("Free speed-up")->_button->isEnabled());
    EXPECT_TRUE(Row("Finish now"));
    EXPECT_EQ(Row("15 min")->_description->text(), "You own: 9");
    Tap(Row("15 min")->_itemDisplay);
    EXPECT_TRUE(Component::FindFirst<UITooltipSheet>()->descriptionLabel->text().startsWith("Shortens construction"));
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(Find([](const UISpeedUpItem &row) { // the one for sale, below the player's own
            return row._title->text() == "5 min" && !row._description->text().startsWith("You own");
        })
            ->_button);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 9);
    EXPECT_EQ(Sent(useItem), R"({"id":"111","amount":"1","speedUpType":"upgrade","spendGold":true})");
    EXPECT_NEAR(timer->TimeLeft(), 540 - 300, 5);
    EXPECT_EQ(timer->RealTime, 900);

    time.Advance(1);
    EXPECT_FALSE(Row("Finish now"));
    Tap(Row("Free speed-up")->_button);
    EXPECT_EQ(Game::GetBuilding(15)->Level, 4);
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);
}

TEST_F(SpeedUpTest, MoreOfTheSameIsOfferedAsLongAsItHelps) {
    Begin("research", 16200);
    Open(Game::Jobs.m_ResearchTimer);
    EXPECT_FALSE(Row("Free speed-up"));
    UISpeedUpItem *hour = Find([](const UISpeedUpItem &row) { return row._description->text() == "You own: 12"; });
    ASSERT_TRUE(hour);
    EXPECT_FALSE(hour->_multipleUseButton->isVisible());
    Tap(hour->_button);
    EXPECT_EQ(hour->_multipleUseButton->text(), "× 3");
    PassHours(1810);
    EXPECT_EQ(hour->_multipleUseButton->text(), "× 2") << "the third would hardly help any more";
    Tap(hour->_multipleUseButton);
    EXPECT_EQ(Sent(useItem), R"({"id":"103","amount":"2","speedUpType":"research"})");
    EXPECT_NEAR(Game::Jobs.m_ResearchTimer->TimeLeft(), 16200 - 1810 - 3 * 3600, 5);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(103), 9);
    EXPECT_FALSE(hour->_multipleUseButton->isVisible());

    // Asks first if most of an item's time would be lost.
    PassHours(1800);
    Tap(hour->_button);
    EXPECT_EQ(server.Received(useItem).size(), 2);
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    EXPECT_EQ(server.Received(useItem).size(), 3);
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0) << "the job is done";
}

TEST_F(SpeedUpTest, NothingElseIsBoughtWhileASpeedUpIsOnItsWay) {
    Begin("research", 16200);
    Open(Game::Jobs.m_ResearchTimer);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    server.connector.delay = 2;
    Find([](const UISpeedUpItem &row) { return row._description->text() == "You own: 12"; })->_button->Click();
    time.Advance(0.5);
    Row("Finish now")->_button->Click();
    time.Advance(5);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold) << "the rest costs less by now";
    EXPECT_NEAR(Game::Jobs.m_ResearchTimer->TimeLeft(), 16200 - 3600, 10);
    EXPECT_FALSE(Row("Finish now")->_button->loading());
}

TEST_F(SpeedUpTest, NothingIsSpentOnAJobThatEndsDuringTheQuestion) {
    for (const auto use : {GameManager::UseItem, GameManager::BuyAndUseItem}) {
        Begin("research", 60);
        use(*Game::m_Items.GetItem(103), {.timer = Game::Jobs.m_ResearchTimer});
        time.Advance(1);
        EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
        time.Advance(60);
        EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
        EXPECT_EQ(Sent(useItem), "nothing");
    }
    Begin("research", 7200);
    GameManager::UseItem(*Game::m_Items.GetItem(104), {.timer = Game::Jobs.m_ResearchTimer});
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    practice::ShortenJob(server, "research", 120); // by two allies' help
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>()) << "others are about to help, too";
    practice::ShortenJob(server, "research", 1800);
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>()) << "more would be lost than it says";
    Begin("research", 60);
    practice::AddGold(server, Game::m_InstantBuildCosts.ToFinish(60).value() - practice::Gold(server)); // asks first
    Open(Game::Jobs.m_ResearchTimer);
    Tap(Row("Finish now")->_button);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    time.Advance(61);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
    EXPECT_EQ(Sent("city.cityHandler.instantSpeedup"), "nothing");
}

TEST_F(SpeedUpTest, NobodyPaysForAConstructionThatBecomesFreeDuringTheQuestion) {
    practice::AddGold(server, 9 - practice::Gold(server)); // asks first
    const auto timer = Game::City.m_buildingTimers[1];     // free in less than a minute
    Open(timer);
    const UISpeedUpItem *forSale = Find([](const UISpeedUpItem &row) { return row._button->text() == "9"; });
    ASSERT_TRUE(forSale);
    Tap(forSale->_button);
    time.Advance(60);
    ASSERT_GT(timer->TimeLeft(), 0);
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    Tap(question->okButton);
    EXPECT_EQ(Sent(useItem), "nothing");
}

TEST_F(SpeedUpTest, OnlyTheRestIsPaidAfterALongQuestion) {
    Begin("research", 3600);
    const auto price = [] { return *Game::m_InstantBuildCosts.ToFinish(Game::Jobs.m_ResearchTimer->TimeLeft()); };
    practice::AddGold(server, price() - practice::Gold(server)); // asks first
    Open(Game::Jobs.m_ResearchTimer);
    Tap(Row("Finish now")->_button);
    time.Advance(3000);
    const int rest = price();
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    EXPECT_EQ(Sent("city.cityHandler.instantSpeedup"),
              R"({"timerType":"research","goldCost":)" + std::to_string(rest) + "}");
}

TEST_F(SpeedUpTest, WhatHasRunOutKeepsItsPlace) {
    server.world.player["items"].as_object()["101"] = 2;
    server.Push("onRefreshItems", R"({"items":{"101":2}})");
    Begin("research", 36000);
    Open(Game::Jobs.m_ResearchTimer);
    const UISpeedUpItem *row = Row("5 min");
    for (const char *text : {"Use", "Use", "10"}) {
        EXPECT_EQ(row->_title->text(), "5 min");
        EXPECT_EQ(row->_button->text(), text);
        Tap(row->_button);
    }
}

TEST_F(SpeedUpTest, WhoTapsOnUsesTheSameUntilTheConstructionEnds) {
    Open(Game::City.m_buildingTimers[1]); // for nine minutes, of which the last eight are free
    const UISpeedUpItem *row = Row("5 min");
    window->_uiSpeedUpItemsHelper->setContentY(150);
    for (int tap = 0; tap < 2; ++tap) {
        EXPECT_EQ(row->_title->text(), "5 min");
        EXPECT_EQ(window->_uiSpeedUpItemsHelper->contentY(), 150) << "below the finger";
        row->_button->Click();
        time.Advance(0.3);
    }
    EXPECT_FALSE(window->IsShown());
}

TEST_F(SpeedUpTest, TheListLeadsToTheFreeButtonWhenNoFingerIsOnIt) {
    Open(Game::City.m_buildingTimers[1]);
    ScrollList &list = *window->_uiSpeedUpItemsHelper;
    const UISpeedUpItem *row = Row("5 min");
    list.setContentY(150);
    row->_button->Click();
    time.Advance(1);
    Button::IsAnyHeld.Set(true);
    time.Advance(5);
    EXPECT_EQ(list.contentY(), 150);
    Button::IsAnyHeld.Set(false);
    time.Advance(3);
    EXPECT_EQ(list.contentY(), list.originY());
}

TEST_F(SpeedUpTest, ATrainingIsFinishedForGoldOrShortenedByAVideo) {
    Begin("train", 3600);
    Open(Game::Jobs.m_TrainTimer);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(Row("Finish now")->_button);
    time.Advance(1);
    EXPECT_LT(Game::Wallet.m_GoldAmount, gold);
    EXPECT_FALSE(server.jobs.contains("train"));
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);

    Begin("train", 3600);
    Open(Game::Jobs.m_TrainTimer);
    Row("Finish now")->_button->Click();
    window->Close();
    Open(Game::City.m_buildingTimers[1]);
    EXPECT_TRUE(window) << "which the reply for the other job does not close";
    EXPECT_FALSE(server.jobs.contains("train"));

    server.Push("onRefreshGold", R"({"gold":{"amount":3}})");
    Begin("train", 3600);
    Open(Game::Jobs.m_TrainTimer);
    EXPECT_FALSE(Row("Finish now")->_button->isEnabled());
    Tap(Row("Save time")->_button); // a video takes a quarter off
    time.Advance(3);
    EXPECT_NEAR(Game::Jobs.m_TrainTimer->TimeLeft(), 2700, 5);
    EXPECT_FALSE(Row("Save time")) << "until the next video can be shown";
}

TEST_F(SpeedUpTest, BeginnersAreOfferedWhatTheyOwnAsFree) {
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 0);
    Begin("train", 12600);
    Open(Game::Jobs.m_TrainTimer);
    EXPECT_FALSE(Row("Finish now"));
    UISpeedUpItem *hour = Find([](const UISpeedUpItem &row) { return row.objectName() == "Speed Up 3600"; });
    ASSERT_TRUE(hour);
    EXPECT_EQ(hour->_button->text(), "Free");
    Tap(hour->_button);
    EXPECT_EQ(Sent(useItem), R"({"id":"103","amount":"1","speedUpType":"train"})");
    EXPECT_FALSE(hour->_multipleUseButton->isVisible());
}

} // namespace
