#include "GameScene.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/GlobalBuffs.h"
#include "events/shop/ShopEvent.h"
#include "items/ItemsHandler.h"
#include "items/speedups/UIComponentTimerProgress.h"
#include "localization/RunningAmount.h"
#include "overlay/MainUIView.h"
#include "overlay/MapUIView.h"
#include "overlay/UICollectGoldButton.h"
#include "overlay/UIComponentEventsButton.h"
#include "platform/Scenes.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "research/PlayerTroops.h"
#include "research/ResearchJobs.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include <private/qquickwindow_p.h>

namespace {

using Row = UIComponentQueueDisplayItem;

struct OverlayTest : GameScene {
    void EnterWith(const char *upgradeTimer) {
        server.world.player.erase("vip"); // VIP makes more than five minutes free
        server.world.player["upgradeTimer"] = *ParseJson(upgradeTimer);
        EnterGame();
        Game::Store.LastViewedVideoAd = Game::ServerNow(); // so that no video is offered yet
        time.Advance(1);
    }
    static UIComponentQueueDisplay &Queues() { return *MainUIView::Instance()->_queueDisplay; }
    static QStringList Buttons() {
        QStringList texts;
        for (const Row *row : Queues().Rows()) texts.append(row->_actionButton->text());
        return texts;
    }
    static bool IsGainShown() { // what has come in while the player was away
        return std::ranges::any_of(MainUIView::Instance()->_resourcesDisplay->childItems(), [](const QQuickItem *item) {
            const auto *label = qobject_cast<const Label *>(item);
            return label && label->text().startsWith('+');
        });
    }
};

// What the button offers in the course of a fifteen-minute construction.
TEST_F(OverlayTest, TheButtonOffersWhatHelpsMost) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":400,"real_time":900,"helps_requested":0})");
    EXPECT_THAT(Buttons(), testing::ElementsAre("Help", "Research", "Train"));
    for (int tap = 0; tap < 2; ++tap) {
        Queues().Rows()[0]->_actionButton->Click();
        time.Advance(0.3);
    }
    time.Advance(1.4);
    EXPECT_EQ(server.Received("city.cityHandler.requestHelp").size(), 1);
    EXPECT_EQ(Buttons()[0], "Speed up");
    time.Advance(110);
    EXPECT_EQ(Buttons()[0], "Free");
    Queues().Rows()[0]->_actionButton->Click();
    time.Advance(2);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Build", "Research", "Train"));
}

TEST_F(OverlayTest, AnIdleRowGivesWayToItsJobAndReturns) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":800,"real_time":900,"helps_requested":1})");
    const auto research = std::make_shared<ResearchTimer>(
        *ParseJson(R"({"type":2,"level":3,"time_left":30,"real_time":0,"helps_requested":1})"));
    GameManager::DisplayTimer(research);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Speed up", "Train"));
    EXPECT_EQ(Queues().Rows()[0]->timer, research); // ends first
    EXPECT_EQ(Queues().Rows()[0]->_progressBar->fillAmount(), 0);
    time.Advance(31);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Research", "Train"));
    GameManager::DisplayTimer(research); // over: nothing to show
    EXPECT_EQ(Queues().ActiveTimers(), 3);
}

TEST_F(OverlayTest, AnArmyThatTurnsBackOnArrivalIsListedAgain) {
    EnterGame();
    const auto before = Queues().Rows().size();
    const auto march = [this](int type, int left) {
        server.Push("onRefreshMarch", {{"id", 5}, {"type", type}, {"time_left", left}, {"real_time", 90}});
        time.Advance(1);
        return Queues().Rows().size();
    };
    march(1, 9);
    EXPECT_EQ(march(1, 4), before + 1);
    time.Advance(6);
    EXPECT_EQ(Queues().Rows().size(), before);
    EXPECT_EQ(march(6, 90), before + 1);
}

// Otherwise, a tap on a row below it would hit the one that has moved up.
TEST_F(OverlayTest, AnArmyKeepsItsRowUntilTheServersTellWhatItDoesNext) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":800,"real_time":900,"helps_requested":1})");
    const auto names = [] {
        QStringList texts;
        for (const Row *row : Queues().Rows()) texts.append(row->_description->text().section(' ', 0, 0));
        return texts;
    };
    server.Push("onRefreshMarch", R"({"id":5,"type":3,"time_left":9,"real_time":9})");
    time.Advance(9.5);
    EXPECT_THAT(names(), testing::ElementsAre("Marching", "Building", "University", "Barracks"));
    EXPECT_FALSE(Queues().Rows()[0]->_actionButton->isVisible()) << "there is nothing left to speed up";
    server.Push("onRefreshMarch", R"({"id":5,"type":3,"time_left":0})");
    time.Frame();
    EXPECT_EQ(names()[1], "Building");
    server.Push("onStartGathering", R"({"gatheringId":6,"resource_type":1,"time_left":300,"real_time":300})");
    time.Frame();
    EXPECT_EQ(names().size(), 4);
    EXPECT_EQ(names()[1], "Building");
    EXPECT_NE(names()[0], "Marching");
}

// A beginner's building is finished at once, so no job ends.
TEST_F(OverlayTest, AnIdleRowTellsWhetherItsBuildingStands) {
    EnterGame();
    while (const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::BARRACKS)) {
        GameManager::buildingTiles[static_cast<std::size_t>(*tile)].reset();
        Game::DemolishBuilding(*tile);
    }
    time.Frame();
    EXPECT_EQ(Buttons().last(), "Build");
    Game::AddBuilding({BuildingsTypes::BARRACKS, 1, 3});
    time.Frame();
    EXPECT_EQ(Buttons().last(), "Train");
}

// Clocks stand still behind a large window, but are right as soon as it closes.
TEST_F(OverlayTest, ClocksAreRightWhenAWindowCloses) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":800,"real_time":900,"helps_requested":1})");
    const Label &left = *Queues().Rows()[0]->_timerLabel;
    EXPECT_EQ(left.text(), "13:18");
    ScreenManager::Instance()->OpenScreen("Window - Mail");
    time.Advance(100.5);
    EXPECT_GT(left.text(), "13:00");
    ScreenManager::Instance()->HideAll();
    time.Advance(0.1);
    EXPECT_EQ(left.text(), "11:37");
}

// The video is offered for the job that it helps most: one that it would finish, otherwise the longest.
TEST_F(OverlayTest, OneJobAtATimeHasTheVideo) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":9000,"real_time":9000,"helps_requested":1})");
    Game::Store.LastViewedVideoAd = {};
    Game::VideoAdsMinTimer = 300;
    const auto offers = [this] {
        time.Advance(1);
        QStringList texts;
        for (const Row *row : Queues().Rows())
            if (row->_videoAdIndicator->isVisible())
                texts.append(QString("%1 %2").arg(row->timer->RealTime).arg(row->_actionButton->text()));
        return texts;
    };
    const auto research = [](const char *job) {
        GameManager::DisplayTimer(std::make_shared<ResearchTimer>(*ParseJson(job)));
    };
    EXPECT_EQ(offers(), QStringList("9000 Speed up"));
    research(R"({"type":2,"level":3,"time_left":4000,"real_time":4000,"helps_requested":1})");
    EXPECT_EQ(offers(), QStringList("9000 Speed up"));
    research(R"({"type":2,"level":4,"time_left":100,"real_time":100,"helps_requested":1})");
    EXPECT_EQ(offers(), QStringList("100 Free"));
    EXPECT_EQ(Queues().Rows()[0]->timer->RealTime, 100);
}

TEST_F(OverlayTest, TheSecondBuilderComesAndGoesWithTheSubscription) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":9000,"real_time":9000,"helps_requested":1})");
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Research", "Train"));
    server.Push(
        "onSubscriptionUpdated",
        R"({"storePackId":5,"rewards":{"perks":["secondBuilder"]},"expirationDate":"2024-03-05T00:05:00.000Z"})");
    time.Advance(1);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Build", "Research", "Train"));
    time.Advance(300);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Research", "Train"));
}

TEST_F(OverlayTest, TheSecondBuilderIsNotLedToWhereTheFirstOneWorks) {
    EnterWith(R"({"tile_id":27,"type_id":6,"level":12,"time_left":9000,"real_time":9000,"helps_requested":1})");
    server.Push(
        "onSubscriptionUpdated",
        R"({"storePackId":5,"rewards":{"perks":["secondBuilder"]},"expirationDate":"2024-03-05T00:05:00.000Z"})");
    time.Advance(1);
    Queues().Rows()[1]->_actionButton->Click();
    time.Advance(2);
    EXPECT_FALSE(CityView::Instance()->IsSeen(27)) << "although the first quest is for this farm";
}

TEST_F(OverlayTest, NumbersFollowThePushes) {
    EnterGame();
    const MainUIView &overlay = *MainUIView::Instance();
    const Label &power = *overlay._userHeader->_powerText;
    EXPECT_EQ(power.text(), "286,400");
    server.Push("onRefreshPower", R"({"power":300000})");
    server.Push("onRefreshResources", R"({"4":{"type":4,"amount":5000,"updated_at":0,"production":0,"productionBonus":0,
        "capacity":400000,"capacityBonus":0,"upkeep":0,"upkeepReductionBonus":0}})");
    time.Frame();
    time.Frame();
    EXPECT_NE(power.text(), "300,000") << "it runs up";
    time.Advance(1);
    EXPECT_EQ(power.text(), "300,000");
    const ResourceButton &food = *overlay._resourcesDisplay->_resource1Button;
    EXPECT_EQ(food.text(), "5,000");
    EXPECT_FALSE(food.isRunningOut());
    server.Push("onRefreshResources", R"({"4":{"type":4,"amount":5000,"updated_at":0,"production":1000,
        "productionBonus":0,"capacity":400000,"capacityBonus":0,"upkeep":2000,"upkeepReductionBonus":0}})");
    time.Advance(1);
    EXPECT_TRUE(food.isRunningOut()) << "the troops eat more than the farms yield";

    server.world.user["power"] = 400000;
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(power.text(), "400,000") << "but not at a login";
}

TEST_F(OverlayTest, WhatHasComeInMeanwhileIsAddedBeforeThePlayersEyes) {
    EnterGame();
    time.Advance(1);
    const ResourceButton &food = *MainUIView::Instance()->_resourcesDisplay->_resource1Button;
    const QString before = food.text();
    GameManager::Instance()->OnApplicationPause(true);
    PassHours(2 * 3600);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1.5);
    EXPECT_EQ(food.text(), before);
    time.Advance(4);
    EXPECT_EQ(food.text(), Utils::FormatRunningAmount(Game::ResourceAmount(ResourcesTypes::FOOD)));
    EXPECT_NE(food.text(), before);
}

TEST_F(OverlayTest, NoGainIsShownBeforeTheAmountsHaveArrived) {
    EnterGame();
    GameManager::Instance()->OnApplicationPause(true);
    PassHours(2 * 3600);
    server.AnswerOnce("city.cityHandler.postInitGame", ""); // on a slow line, they come later
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1.5);
    EXPECT_FALSE(IsGainShown());
    practice::AddResource(server, "4", 0); // pushes them
    time.Advance(1.5);
    EXPECT_TRUE(IsGainShown());
}

TEST_F(OverlayTest, NoGainIsShownAfterAnAttackThatTookOnlyAPartOfIt) {
    EnterGame();
    practice::ScheduleWarActions(server);
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}}; // nobody defends the city
    GameManager::Instance()->OnApplicationPause(true);
    PassHours(8 * 3600);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1.5);
    EXPECT_FALSE(IsGainShown());
}

TEST_F(OverlayTest, BadgesCountWhatWaits) {
    Game::Inventory.RecentItems.clear(); // from another test
    EnterGame();
    const UIComponentBottomMenu &menu = *MainUIView::Instance()->_bottomMenu;
    const QString before = menu._menuButton5Notification->_label->text();
    ASSERT_EQ(Game::HelpRequests.Value(), 3);
    Game::SetAllianceHelpsRequested({});
    EXPECT_EQ(menu._menuButton5Notification->_label->text().toInt(), before.toInt() - 3);
    Game::m_User->AllianceId = 0;
    GameManager::OnRefreshUser();
    EXPECT_EQ(menu._menuButton5Notification->_label->text(), "1"); // a hint to join one
    EXPECT_FALSE(menu._menuButton3Notification->isVisible());
    server.Push("onRefreshItems", R"({"items":{"103":15}})"); // there were twelve
    time.Advance(0.1);
    Game::Inventory.RecentItems[101] = 9; // used up since
    server.world.player["items"].as_object().erase("101");
    GameManager::InitGame(); // as after a lost connection
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(menu._menuButton3Notification->_label->text(), "3");
    UIComponentRedDot &badge = *menu._menuButton4Notification;
    badge.ToggleVisibility(0);
    EXPECT_FALSE(badge.isVisible());
    badge.ToggleVisibility(12222222);
    EXPECT_EQ(badge._label->text(), "1M+");
    badge.ToggleVisibility(true, "0", false);
    EXPECT_EQ(badge._label->text(), "!");
    badge.ToggleVisibility(true, "", false);
    EXPECT_EQ(badge._label->text(), "!");
}

// The icons at the screen's edge for the alliance, enemies and the season.
TEST_F(OverlayTest, EventIconsHaveAnOrder) {
    EnterGame();
    Game::ShopEvents.clear();
    const auto icon = [](const char *events) {
        Game::m_GameEvents.clear();
        GameManager::SetGameEvents(*ParseJson(events));
        auto *button = Component::FindFirst<UIComponentEventsButton>();
        button->CheckEvents();
        return button->_button->icon();
    };
#define EVENT(scope, type)                                                                                             \
    R"({"scope":")" scope R"(","type":")" type R"(","announceAt":"2024-03-01T00:00:00.000Z",)"                         \
    R"("startAt":"2024-03-02T00:00:00.000Z","finishAt":"2024-04-01T00:00:00.000Z","claimBy":"2024-04-02T00:00:00.000Z"})"
    EXPECT_EQ(icon("[]"), "defaultEvent");
    EXPECT_EQ(icon("[" EVENT("solo", "login") "]"), "loginEvent");
    EXPECT_EQ(icon("[" EVENT("solo", "wheelOfFortune") "]"), "eventWheelOfFortuneGeneric");
    EXPECT_EQ(icon("[" EVENT("solo", "login") "," EVENT("ava", "") "]"), "avaEvent");
#undef EVENT
}

TEST_F(OverlayTest, ManyButtonsAtTheEdgeLeaveTheJobsFree) {
    QQuickWindow window; // lays out the buttons
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    EnterGame();
    Game::Army.UserAvAInjuredTroops = Game::Army.m_UserInjuredTroops;
    server.Push("onFbGoldReceived", R"({"fbSenderId":"5","fbName":"Kim"})");
    server.Push("onRefreshMarch", R"({"id":5,"type":1,"time_left":90,"real_time":90})");
    server.Push("onRefreshIncomingMarch", R"({"id":8,"type":1,"time_left":90,"real_time":90})");
    time.Advance(1);
    QQuickWindowPrivate::get(&window)->polishItems();
    const auto placeOf = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
    const Button *gold = Component::FindFirst<UICollectGoldButton>()->_button;
    ASSERT_TRUE(gold->isVisible());
    for (const Row *row : Queues().Rows()) {
        EXPECT_FALSE(placeOf(row).intersects(placeOf(gold)));
        for (const char *name : {"Строится: Сторожевая башня, уровень 25", "研究中：攻城兵器の攻撃力 レベル10"}) {
            row->_description->setText(name);
            EXPECT_FALSE(row->_description->truncated()) << name;
        }
    }
}

TEST_F(OverlayTest, AnOpenListGivesWayToTheBuildingThatIsShown) {
    server.world.player.erase("upgradeTimer");
    EnterGame();
    Queues().ToggleCollapse();
    ASSERT_TRUE(Queues().property("isOpen").toBool());
    const auto build = std::ranges::find(Queues().Rows(), Row::Idle::FirstBuilder, &Row::idle);
    Tap((*build)->_actionButton);
    EXPECT_FALSE(Queues().property("isOpen").toBool());
}

// Nothing else tells of it there.
TEST_F(OverlayTest, AnAttackIsSeenInFullScreen) {
    EnterGame();
    GameManager::OpenKingdomView();
    time.Advance(1);
    const auto warnings = [] {
        return std::ranges::count_if(Component::All(), [](const Component *component) {
            const auto *frame = dynamic_cast<const IncomingMarchFrame *>(component);
            return frame && frame->isVisible() && frame->_frame.IsVisible();
        });
    };
    for (int i = 0; i < 2; ++i) {
        server.Push("onRefreshIncomingMarch", R"({"id":8,"type":1,"time_left":90,"real_time":90})");
        time.Advance(1);
        EXPECT_EQ(warnings(), 1);
        server.Push("onFinishIncomingMarch", R"({"id":8,"type":1})");
        time.Advance(1);
        EXPECT_EQ(warnings(), 0);
        MapUIView::Instance()->ToggleFullscreen();
    }
}

TEST_F(OverlayTest, TheSwitchWorksBothWays) {
    EnterGame();
    auto *button = Component::FindFirst<UIComponentSwitchViewButton>()->_button;
    auto *helpAll = Component::FindFirst<UIComponentHelpAllButton>()->_button;
    server.connector.delay = 2; // players can leave the map while it loads
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(button->text(), "Kingdom");
        EXPECT_TRUE(helpAll->isVisible());
        button->Click();
        time.Advance(0.5);
        EXPECT_EQ(button->text(), "City");
        EXPECT_FALSE(helpAll->isVisible());
        button->Click();
        time.Advance(0.5);
    }
    server.connector.delay = 0;
    server.AnswerOnce("city.cityHandler.helpAll", R"({"code":500,"msg":{}})");
    Tap(helpAll);
    EXPECT_TRUE(helpAll->isVisible()) << "they still wait for help";
    Tap(helpAll);
    EXPECT_FALSE(helpAll->isVisible());
    ASSERT_EQ(server.Received("city.cityHandler.helpAll").size(), 2);
    EXPECT_EQ(Node(server.Received("city.cityHandler.helpAll")[0])["helpRequests"].Elements().size(), 3);
}

TEST_F(OverlayTest, AProgressBarIsThereWhileItsJobRuns) {
    EnterGame();
    QQmlEngine engine;
    engine.addImportPath("qrc:/");
    QQmlComponent component(&engine);
    component.setData("import Client.Items\nTimerProgress {}", {});
    const std::unique_ptr<UIComponentTimerProgress> bar(qobject_cast<UIComponentTimerProgress *>(component.create()));
    ASSERT_TRUE(bar) << component.errorString().toStdString();
    bar->setParentItem(MainUIView::Instance());
    bar->Set(nullptr);
    EXPECT_FALSE(bar->isVisible());
    bar->Set(std::make_shared<ResearchTimer>(*ParseJson(R"({"type":2,"level":3,"time_left":150,"real_time":600})")));
    EXPECT_EQ(bar->_slider->fillAmount(), 0.75);
    EXPECT_EQ(bar->_actionButton->text(), "Help");
    bar->_actionButton->Click();
    time.Advance(1);
    EXPECT_EQ(bar->_actionButton->text(), "Speed up");
    time.Advance(150);
    EXPECT_FALSE(bar->isVisible());
}

} // namespace
