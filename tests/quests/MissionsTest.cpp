#include "GameScene.h"
#include "city/City.h"
#include "events/GameEvent.h"
#include "items/ItemsHandler.h"
#include "items/supplies/UIWindowSpecificInventory.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/QuestDoors.h"
#include "quests/QuestRequests.h"
#include "quests/missions/UIComponentExpandableMission.h"
#include "quests/missions/UIDailyTasksStatus.h"
#include "quests/missions/UIWindowMissions.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

using enum UIWindowMissions::MissionsTab;

struct MissionsTest : GameScene {
    MissionsTest() { EnterGame(); }

    UIWindowMissions &Open(UIWindowMissions::MissionsTab tab) {
        ScreenManager::Instance()->OpenScreen<UIWindowMissions>(
            "Window - Missions", [tab](UIWindowMissions &window) { window.ForceAndSetTab(tab); });
        time.Advance(2);
        return *Component::FindFirst<UIWindowMissions>();
    }
    static UIComponentExpandableMission *RowAt(UIWindowMissions &window, int index) {
        window._scroller->forceLayout();
        return dynamic_cast<UIComponentExpandableMission *>(window._scroller->itemAtIndex(index));
    }
    static UIComponentExpandableMission *RowOf(UIWindowMissions &window, const QString &title) {
        for (int i = 0; i < window._scroller->RowCount(); ++i) {
            window._scroller->positionViewAtIndex(i, QQuickItemView::Contain);
            UIComponentExpandableMission *row = RowAt(window, i);
            if (row && !row->property("isHeader").toBool() && row->_title->text().startsWith(title)) return row;
        }
        return nullptr;
    }
    static std::string CityQuests() {
        std::string text;
        for (const CityQuest &quest : Game::Quests.cityQuests) text += std::to_string(quest.ID) + " ";
        return text;
    }
};

TEST_F(MissionsTest, WhatIsRefusedComesBackAndWhatIsCollectedDoesNot) {
    const char *list = R"({"quests":{"questsLists":{"completed":[{"id":7},{"id":8},{"id":9}],"build":[{"id":5}]}}})";
    server.Push("onRefreshQuests", list);
    UIWindowMissions &window = Open(Town);
    server.AnswerOnce("city.cityHandler.collectQuest", [](Node) {
        EXPECT_EQ(CityQuests(), "7 9 5 ") << "it leaves at once";
        return R"({"code":409})";
    });
    Tap(RowAt(window, 1)->_actionButton);
    EXPECT_EQ(CityQuests(), "7 8 9 5 ") << "only 200 is a success";
    server.AnswerOnce("city.cityHandler.collectQuest", R"({"code":200})");
    Tap(RowAt(window, 1)->_actionButton);
    server.Push("onRefreshQuests", list); // sent before the collection
    time.Advance(0.1);
    EXPECT_EQ(CityQuests(), "7 9 5 ");

    server.AnswerOnce("city.questsHandler.collectAllQuests", R"({"code":500})");
    Tap(window._collectAllButton);
    EXPECT_EQ(CityQuests(), "7 9 5 ");
    server.AnswerOnce("city.questsHandler.collectAllQuests", [](Node) {
        GameManager::SetCityQuests(*ParseJson(R"({"questsLists":{"completed":[{"id":9},{"id":10}]}})"));
        return R"({"code":500})";
    });
    Tap(window._collectAllButton);
    EXPECT_EQ(CityQuests(), "9 10 ") << "7 belongs to a list that is gone";
    server.Push("onRefreshQuests", list);
    time.Advance(0.1);
    server.AnswerOnce("city.questsHandler.collectAllQuests", R"({"code":200})");
    Tap(window._collectAllButton);
    EXPECT_EQ(CityQuests(), "5 ");
    EXPECT_FALSE(window._collectAllButton->isVisible());
}

TEST_F(MissionsTest, TheAdvisersQuestStandsOnceAndCanBeSkipped) {
    server.Push("onRefreshQuests", R"({"quests":{"recommendedQuest":{"id":5,"isSkippable":true},
                                       "questsLists":{"build":[{"id":5,"isSkippable":true},{"id":6}]}}})");
    UIWindowMissions &window = Open(Town);
    const int headers = 4;
    EXPECT_EQ(window._scroller->RowCount(), 2 + headers);
    Tap(RowAt(window, 0)->_toggleButton);
    server.AnswerOnce("city.cityHandler.skipQuest", R"({"code":200})");
    Tap(RowAt(window, 0)->_skipButton);
    EXPECT_EQ(CityQuests(), "6 ");
    EXPECT_EQ(window._scroller->RowCount(), 1 + headers);
    EXPECT_FALSE(window._noMissionsText->isVisible());
    server.Push("onRefreshQuests", R"({"quests":{"questsLists":{}}})");
    time.Advance(0.1);
    EXPECT_TRUE(window._noMissionsText->isVisible());
}

// The player's actions in the practice world count, and bring the rewards that are shown.
TEST_F(MissionsTest, TrainingFinishesQuestsAndTasks) {
    json::array &quests = server.world.events["onRefreshQuests"].at_pointer("/quests/questsLists/train").as_array();
    quests.push_back({{"id", 1},
                      {"category", "train"},
                      {"requirement", {{"type", "train"}, {"what", "infantry"}, {"howMany", 200}}},
                      {"rewards", {{"resources", {{"iron", 5000}}}}}});
    for (int batch = 0; batch < 2; ++batch) {
        StartRoutine([]() -> Routine<> {
            co_await RequestManager::Request("city.cityHandler.startTrain",
                                             {{"tier", 1}, {"type", 1}, {"amount", 100}});
        }());
        time.Advance(1);
        server.FinishJob("train");
        time.Advance(1);
    }
    UIWindowMissions &window = Open(Town);
    UIComponentExpandableMission *quest = RowOf(window, "Train 200 Infantry");
    ASSERT_TRUE(quest && quest->_actionButton->text() == ScriptLocalization::Collect());
    const auto iron = Game::ResourceAmount(3);
    Tap(quest->_actionButton);
    EXPECT_GE(Game::ResourceAmount(3), iron + 5000);

    window.ForceAndSetTab(DailyTasks);
    const std::uint32_t points = Game::Quests.m_dailyTasksPoints;
    UIComponentExpandableMission *task = RowOf(window, "Train 200 troops (200/200)");
    ASSERT_TRUE(task);
    Tap(task->_actionButton);
    EXPECT_EQ(Game::Quests.m_dailyTasksPoints, points + 15);
    EXPECT_FALSE(RowOf(window, "Train 200 troops"));
}

TEST_F(MissionsTest, TheListOutlivesTheTasksOfTheSession) {
    UIWindowMissions &window = Open(DailyTasks);
    ASSERT_GT(window._scroller->RowCount(), 0);
    Game::Quests = {}; // as in a new session, which closes the window only later
    window._scroller->Refresh();
    EXPECT_TRUE(RowOf(window, "Train"));
}

TEST_F(MissionsTest, NoQuestWantsMoreThanTheLastLevel) {
    for (json::value &building : server.world.player["buildings"].as_array())
        if (building.is_object()) building.as_object()["level"] = 30;
    const json::object &lists = server.world.events["onRefreshQuests"].at("quests").at("questsLists").as_object();
    for (const json::value &quest : json::array(lists.at("build").as_array()))
        StartRoutine(RequestManager::DismissCityQuest(static_cast<int>(quest.at("id").as_int64())));
    time.Advance(1);
    for (const json::value &quest : lists.at("build").as_array())
        EXPECT_LE(quest.at("requirement").at("level").as_int64(), 30) << ToText(quest);
}

TEST_F(MissionsTest, PointsOpenChests) {
    Open(DailyTasks);
    const auto &panel = *Component::FindFirst<UIDailyTasksStatus>();
    const auto chest = [&](int i) { return dynamic_cast<ChestButton *>(panel._chests->itemAt(i)); };
    EXPECT_NEAR(panel._slider->fillAmount(), 0.4, 0.01);
    const int speedUps = Game::m_Items.GetItemsNoOwned(101);
    server.AnswerOnce("city.cityHandler.collectThresholdChest", R"({"code":500})");
    Tap(chest(1));
    EXPECT_EQ(chest(1)->icon(), "dailytask_threshold_40") << "refused: it shuts again";
    Tap(chest(1));
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), speedUps + 4);
    EXPECT_EQ(chest(1)->icon(), "dailytask_threshold_40_open");
    GameEvent last = *Game::FindEvent([](const GameEvent &event) { return event.Is(EventType::BattlePass); });
    last.FinishDate = last.StartDate;
    Game::m_GameEvents.insert(Game::m_GameEvents.begin(), last); // its prizes can still be claimed
    Tap(chest(2));                                               // only shows the contents
    EXPECT_EQ(server.Received("city.cityHandler.collectThresholdChest").size(), 2u);
    const auto *contents = Component::FindFirst<UITooltipSheet>();
    ASSERT_TRUE(contents && !contents->items.empty());
    EXPECT_EQ(contents->items[0].toMap()["text"].toString(), "Battle Pass · Points: 30");
    server.world.player["points"] = 100;
    server.Push("onRefreshPoints", R"({"points":100})");
    time.Advance(1);
    for (const int i : {3, 4}) Tap(chest(i));
    EXPECT_TRUE(UINotification::Instance()->_notification->IsFeat()) << "the last one is shown at once, too";
}

TEST_F(MissionsTest, CollectingAllTasksOpensTheChestsToo) {
    const UIWindowMissions &window = Open(DailyTasks);
    server.world.player["points"] = 55; // a task is worth 5
    Tap(window._collectAllButton);
    EXPECT_EQ(server.Received("city.cityHandler.collectThresholdChest").size(), 3u);
    EXPECT_FALSE(window._collectAllButton->isVisible());
}

TEST_F(MissionsTest, RewardsAreAddedUpToWhatTheyAreWorth) {
    const auto textOf = [](const char *items) {
        QuestRewards rewards;
        rewards.Read(*ParseJson(items));
        const RewardLines lines = rewards.Lines();
        return lines.size() == 1 ? (lines[0].Name + ": " + lines[0].Text()).toStdString() : "";
    };
    EXPECT_EQ(textOf(R"({"items":[{"251":2}]})"), "VIP points: 200");
    EXPECT_EQ(textOf(R"({"items":[{"262":2}]})"), "Stamina: 1k");
    EXPECT_EQ(textOf(R"({"items":[{"103":2}]})"), "Speed-ups: 2 H");
    EXPECT_EQ(textOf(R"({"items":[{"101":1},{"103":1}]})"), "Speed-ups: 01h:05m") << "not 2 H";
}

TEST_F(MissionsTest, OneQuestOfAKindRunsAtATime) {
    UIWindowMissions &window = Open(Commander);
    const auto status = [&](int row) {
        const UIComponentExpandableMission &mission = *RowAt(window, row);
        return mission._startButton->isVisible() ? "start" : mission._actionButton->isEnabled() ? "collect" : "wait";
    };
    const std::size_t count = Game::Quests.dailyQuests.size();
    EXPECT_STREQ(status(0), "start");
    Tap(RowAt(window, 0)->_startButton);
    EXPECT_STREQ(status(0), "wait");
    EXPECT_STREQ(status(1), "wait");
    EXPECT_TRUE(window._timerProgress->isVisible());
    time.Advance(Game::Quests.dailyQuests[0].TimeNeeded);
    EXPECT_STREQ(status(0), "collect");
    EXPECT_STREQ(status(1), "start");
    EXPECT_FALSE(window._timerProgress->isVisible());
    Tap(RowAt(window, 1)->_startButton);
    server.FinishJob("new quests");
    time.Advance(1);
    EXPECT_STREQ(status(0), "collect") << "new ones come beside it";
    EXPECT_TRUE(window._timerProgress->isVisible());
    Tap(RowAt(window, 0)->_actionButton);
    EXPECT_EQ(Game::Quests.dailyQuests.size(), count + 1);
}

TEST_F(MissionsTest, OnASlowLineQuestsWaitForOneOfTheirKind) {
    UIWindowMissions &window = Open(Commander);
    server.connector.delay = 3;
    Tap(RowAt(window, 0)->_startButton);
    for (const auto tab : {Alliance, Commander}) {
        window.ForceAndSetTab(tab); // reuses the rows
        for (int row : {0, 1}) EXPECT_EQ(RowAt(window, row)->_startButton->loading(), tab == Commander);
    }
}

TEST_F(MissionsTest, SomeLeavesAreForMembersAndVipPlayers) {
    UIWindowMissions &window = Open(Town);
    const auto ask = [&](int tab) {
        window._tabs->choose(tab);
        time.Advance(1);
        auto *popup = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        const QString title = popup ? popup->header->text() : QString();
        if (popup) Tap(popup->cancelButton);
        return title;
    };
    const auto vipBadge = [&] { return window._tabs->property("badges").toStringList().value(4); };
    EXPECT_NE(vipBadge(), "");
    Game::Store.VipState.IsActive = false;
    Game::m_User->AllianceId = 0;
    GameManager::UpdateVipData();
    EXPECT_EQ(vipBadge(), "") << "only what can be reached counts";
    EXPECT_EQ(ask(3), ScriptLocalization::Warning());
    EXPECT_EQ(ask(4), ScriptLocalization::VipInactivePopupTitle());
    EXPECT_EQ(window._tabs->Current(), static_cast<int>(Town));
    EXPECT_EQ(ask(2), "");
    EXPECT_EQ(window._tabs->Current(), static_cast<int>(Commander));
}

// An item in the bag leads to the tab where it is used, and there it replaces the quests.
TEST_F(MissionsTest, ItemsBringNewQuests) {
    const int newDailyQuests = 272;
    Game::Inventory.playerOwnedItemsDict[newDailyQuests] = 1;
    server.world.player["items"].as_object()["272"] = 1;
    QuestDoors::OpenQuestsFor(*Game::m_Items.GetItem(newDailyQuests));
    time.Advance(2);
    auto &window = *Component::FindFirst<UIWindowMissions>();
    EXPECT_EQ(window._tabs->Current(), static_cast<int>(Commander));
    const int before = Game::Quests.dailyQuests.front().Id;
    Tap(window._refreshButton);
    time.Advance(1);
    auto *items = dynamic_cast<UIWindowSpecificInventory *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(items);
    items->_scroller->forceLayout();
    Tap(dynamic_cast<UISpecificInventoryItem *>(items->_scroller->itemAtIndex(0))->_actionButton);
    time.Advance(1);
    EXPECT_NE(Game::Quests.dailyQuests.front().Id, before);
    EXPECT_EQ(ScreenManager::Instance()->Current, &window);
}

TEST_F(MissionsTest, OneAfterTheOtherTheRefusedOneStays) {
    server.Push("onRefreshVipQuests", R"([{"id":1},{"id":2},{"id":3}])");
    time.Advance(0.1);
    const char route[] = "city.cityHandler.collectVipQuest";
    server.AnswerAlways(route, [&](Node body) {
        EXPECT_EQ(server.Received(route).size(), static_cast<std::size_t>(ConvertJson::ToInt32(body["questId"])));
        return ConvertJson::ToInt32(body["questId"]) == 2 ? R"({"code":500})" : R"({"code":200})";
    });
    GameManager::CollectEachTimeBasedQuest(TimeBasedQuestType::VIP);
    time.Advance(1);
    ASSERT_EQ(Game::Quests.vipQuests.size(), 1u);
    EXPECT_EQ(Game::Quests.vipQuests.front().Id, 2);
}

TEST_F(MissionsTest, AllAtOnceTakesAHighVipLevel) {
    UIWindowMissions &window = Open(Commander);
    EXPECT_FALSE(window._collectAllButton->isVisible());
    server.world.player["vip"].as_object()["level"] = 8;
    server.Push("onRefreshVip", ToText(server.world.player["vip"]));
    time.Advance(0.1);
    server.AnswerOnce("city.cityHandler.collectAllDailyQuests", R"({"code":400})");
    const std::size_t count = Game::Quests.dailyQuests.size();
    Tap(window._collectAllButton);
    EXPECT_EQ(Game::Quests.dailyQuests.size(), count);
    Tap(window._collectAllButton);
    EXPECT_EQ(Game::Quests.dailyQuests.size(), 0u);
    EXPECT_TRUE(window._noMissionsText->isVisible());
}

} // namespace
