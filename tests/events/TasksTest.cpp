#include "GameScene.h"
#include "events/EventChangeEvents.h"
#include "events/EventContent.h"
#include "events/EventRewards.h"
#include "events/UIEventPrizeChests.h"
#include "events/tasks/UIEventRequirementTaskListing.h"
#include "events/tasks/UITasksEventActions.h"
#include "items/ItemsHandler.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/widgets/TabsControl.h"

namespace {

struct TasksTest : GameScene {
    TasksTest() {
        EnterGame();
        panel = panels.Show<UITasksEventActions>(*ScreenManager::Instance(), EventContent::FileOf(EventType::Tasks));
        const auto refresh = [this] { panel->Set(Event()); };
        following[0] = GameManager::UpdateEventPoints.Subscribe(refresh);
        following[1] = GameManager::UpdateTasksEventTasks.Subscribe(refresh);
        following[2] = GameManager::OnClaimedGameEventRewardsAction.Subscribe(refresh);
        refresh();
    }
    ~TasksTest() override { panels.Hide(); }

    static GameEvent &Event() {
        return *Game::FindEvent([](const GameEvent &event) { return event.Type == "tasks"; });
    }
    static TasksEventTask &Task(int id) { return *std::ranges::find(Event().TasksEventTasks, id, &TasksEventTask::Id); }
    UIEventRequirementTaskListing &Row(int i) {
        panel->_tasks->forceLayout(); // needed without a QQuickWindow
        return dynamic_cast<UIEventRequirementTaskListing &>(*panel->_tasks->itemAtIndex(i));
    }

    Panels panels;
    UITasksEventActions *panel = nullptr;
    Subscription following[3];
};

TEST_F(TasksTest, PaysEachTaskOnceAndCountsItsPoints) {
    EXPECT_EQ(panel->_dayTabs->Current(), 1) << "the second day has begun";
    panel->_tasks->setContentY(panel->_tasks->originY() + 90);
    emit panel->_dayTabs->chosen(0);
    EXPECT_TRUE(panel->_tasks->isAtYBeginning()) << "another day is shown from its top";
    const int speedUps = Game::m_Items.GetItemsNoOwned(101);
    ASSERT_TRUE(Row(0)._button->isVisible()) << "what is done stands first";
    Tap(Row(0)._button);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), speedUps + 3);
    EXPECT_EQ(Event().SoloDetails->Points, 10);
    EXPECT_TRUE(Task(1).IsCollected());
    EXPECT_EQ(Event().TasksEventTasks[0].Id, 3) << "the next that is done";

    server.AnswerOnce("city.eventHandler.claimEventTaskRewards", R"({"code":500,"msg":{}})");
    Tap(Row(0)._button);
    EXPECT_TRUE(Task(3).IsAvailableForCollect());
    EXPECT_TRUE(Row(0)._button->isVisible());
}

TEST_F(TasksTest, TellsWhatATaskGivesAlsoIfItsEventIsGone) {
    emit panel->_dayTabs->chosen(0);
    server.AnswerOnce("city.eventHandler.claimEventTaskRewards", [this](Node) {
        server.Push("onRefreshEvents", "[]");
        return R"({"code":200,"msg":{}})";
    });
    for (Subscription &news : following) news.End(); // the panel shows this event only
    Tap(Row(0)._button);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Rewards");
}

TEST_F(TasksTest, ChestsStandApartHoweverTheirPointsGrow) {
    auto &prizes = Event().SoloDetails->Rewards;
    ASSERT_GE(prizes.size(), 3u);
    int points = 100;
    for (GameEventPrize &prize : prizes) prize.PointsNeeded = points *= 5;
    panel->Set(Event());
    RowRepeater &chests = *panel->_prizesStatus->_prizeItemsHolder;
    for (int i = 1; i < chests.count(); ++i)
        EXPECT_GE(chests.itemAt(i)->x(), chests.itemAt(i - 1)->x() + chests.itemAt(i)->width()) << i;
    EXPECT_GE(chests.itemAt(0)->x(), 0);
}

TEST_F(TasksTest, TheListOfChestsStandsAtThePointsOfTheEvent) {
    GameEventComponent &progress = *Event().SoloDetails;
    while (progress.Rewards.size() < 12) progress.Rewards.push_back(progress.Rewards.back());
    const auto *view = qobject_cast<QQuickFlickable *>(panel->_prizesStatus->_slider->parentItem()->parentItem());
    ASSERT_TRUE(view);
    for (const bool isFull : {true, false}) { // also after another event
        progress.Points = isFull ? progress.Rewards.back().PointsNeeded : 0;
        panel->Set(Event());
        EXPECT_EQ(view->contentX(), isFull ? view->contentWidth() - view->width() : 0);
    }
}

TEST_F(TasksTest, ProgressIsTold) {
    const std::string event = std::to_string(Event().Id);
    server.Push("onUpdatedEventTask", R"({"eventId":)" + event + R"(,"2":{"progress":199}})");
    time.Advance(0.1);
    EXPECT_EQ(Task(2).Progress, 199);
    EXPECT_EQ(Task(2).CurrentStatus, TasksEventTask::Status::Active);
    server.Push("onUpdatedEventTask", R"({"eventId":)" + event + R"(,"2":{"progress":200},"99":{"progress":1}})");
    time.Advance(0.1);
    EXPECT_TRUE(Task(2).IsAvailableForCollect());
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "You have finished: Train 200 troops");
}

TEST_F(TasksTest, ARowJumpsOnlyForWhatThePlayerHasDone) {
    auto &row = Row(0);
    int jumps = 0;
    QObject::connect(&row, &UIEventRequirementTaskListing::jumped, &row, [&jumps] { ++jumps; });
    GameEvent over = Event(), other = Event();
    over.FinishDate = over.StartDate;
    other.Id = 950;
    TasksEventTask open = Task(2), done = open;
    done.CurrentStatus = TasksEventTask::Status::Completed;
    row.Set(open, Event());
    row.Set(open, over);
    EXPECT_EQ(jumps, 0) << "it was missed";
    row.Set(open, Event());
    row.Set(done, other);
    EXPECT_EQ(jumps, 0) << "the row shows another event's task";
    row.Set(open, Event());
    row.Set(done, Event());
    EXPECT_EQ(jumps, 1);
}

// The hidden list of an open day still creates rows while it returns to its start.
TEST_F(TasksTest, ALockedDayCanFollowALongerOne) {
    auto &tasks = Event().TasksEventTasks;
    for (int id = 100; id < 120; ++id) {
        tasks.push_back(Task(2));
        tasks.back().Id = id;
    }
    emit panel->_dayTabs->chosen(0);
    panel->_tasks->forceLayout();
    panel->_tasks->positionViewAtEnd();
    emit panel->_dayTabs->chosen(4);
    EXPECT_TRUE(panel->_lockedDetails->isVisible());
    EXPECT_EQ(panel->_previewRewards->count(), 4) << "only that day's";
    emit panel->_dayTabs->chosen(0);
    EXPECT_EQ(panel->_tasks->count(), 24);
}

// At midnight, even while the window is open.
TEST_F(TasksTest, ADayOpensByItself) {
    const int news = Game::CountNotificationsOf(Event());
    Task(8).CurrentStatus = TasksEventTask::Status::Completed;
    EXPECT_EQ(Game::CountNotificationsOf(Event()), news) << "its day is still locked";
    emit panel->_dayTabs->chosen(2);
    EXPECT_TRUE(panel->_lockedDetails->isVisible());
    EXPECT_GT(panel->_previewRewards->count(), 1);
    PassHours(86400 + 1);
    EXPECT_FALSE(panel->_lockedDetails->isVisible());
    EXPECT_EQ(panel->_tasks->count(), 3);
}

} // namespace
