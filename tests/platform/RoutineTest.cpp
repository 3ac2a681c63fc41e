#include "platform/Routine.h"
#include "TestMain.h"
#include "platform/Cancellation.h"
#include "platform/Component.h"

using testing::ElementsAre;

namespace {

struct RoutineTest : GameTest {
    std::vector<std::string> log;
    void Note(std::string text) { log.push_back(std::move(text)); }

    struct Mark { // notes when a waiting routine's locals are destroyed
        RoutineTest *test;
        std::string text;
        ~Mark() { test->Note(text); }
    };

    Routine<int> Double(int value) {
        co_await Seconds(1);
        co_return 2 * value;
    }
    Routine<> Sum() {
        const int first = co_await Double(2);
        Note(std::to_string(first + co_await Double(3)));
    }
    Routine<> Fail(double after) {
        if (after > 0) co_await Seconds(after);
        throw std::runtime_error("broken");
    }
    Routine<> Catch(double after) {
        try {
            co_await Fail(after);
        } catch (const std::exception &error) {
            Note(error.what());
        }
        co_await NextFrame();
        Note("went on");
    }
    Routine<> Nested(bool outer) {
        const Mark mark{this, outer ? "outer ended" : "inner ended"};
        if (outer)
            co_await Nested(false);
        else
            co_await Seconds(100);
    }
    Routine<> DeleteItself(Component *component) {
        const Mark mark{this, "locals gone"};
        co_await NextFrame();
        delete component;
        Note("component gone");
        co_await NextFrame();
        Note("must not get here");
    }
    Routine<> WaitUntil(bool *ready) {
        co_await Until([ready] { return *ready; });
        Note("ready");
    }
    Routine<> GiveUp(CancellationSource source, double taskFails) {
        try {
            Routine<> task;
            if (taskFails > 0)
                task = Fail(taskFails);
            else
                task = Nested(false);
            co_await WithCancellation(std::move(task), source);
        } catch (const std::exception &error) {
            Note(error.what());
        }
    }
    Routine<> Wait(Completion<std::string> completion) { Note(co_await completion); }
};

TEST_F(RoutineTest, AwaitsResultsInTurn) {
    StartRoutine(Sum());
    time.Advance(1.99);
    EXPECT_TRUE(log.empty());
    time.Advance(0.02);
    EXPECT_THAT(log, ElementsAre("10"));
}

TEST_F(RoutineTest, WaitsUntilACondition) {
    bool ready = false;
    StartRoutine(WaitUntil(&ready));
    time.Advance(1);
    EXPECT_TRUE(log.empty());
    ready = true;
    time.Advance(0.1);
    EXPECT_THAT(log, ElementsAre("ready"));
}

TEST_F(RoutineTest, ErrorsReachTheAwaitingRoutineOrElseTheReport) {
    StartRoutine(Catch(0));
    StartRoutine(Catch(1));
    time.Advance(2);
    EXPECT_THAT(log, ElementsAre("broken", "went on", "broken", "went on"));
    EXPECT_TRUE(ReportedErrors().isEmpty());
    StartRoutine(Fail(0));
    StartRoutine(Fail(1));
    EXPECT_EQ(ReportedErrors().size(), 1);
    time.Advance(1);
    EXPECT_EQ(ReportedErrors().size(), 2);
}

TEST_F(RoutineTest, EndsWithItsComponentWhereverItWaits) {
    QQuickItem root;
    auto *component = Component::Create<Component>(&root);
    component->StartRoutine(Nested(true));
    component->setVisible(false);
    EXPECT_THAT(log, ElementsAre("inner ended", "outer ended"));

    log.clear();
    component->setVisible(true);
    component->StartRoutine(DeleteItself(component));
    time.Advance(1);
    EXPECT_THAT(log, ElementsAre("component gone", "locals gone"));
}

struct Failing : Component {
    int steps = 0;
    [[noreturn]] void Fail() {
        ++steps;
        throw std::runtime_error("broken");
    }
    void Awake() override { Fail(); }
    void OnEnable() override { Fail(); }
    void OnDisable() override { Fail(); }
};

TEST_F(RoutineTest, NothingWakesInAHiddenWindowThatIsDeleted) {
    struct Page : Component {
        int *woken = nullptr;
        void OnEnable() override { ++*woken; }
    };
    int woken = 0;
    QQuickItem stage;
    auto *window = Component::Create<Component>(&stage);
    window->setVisible(false);
    auto *frame = new QQuickItem(window);
    for (QQuickItem *parent : {static_cast<QQuickItem *>(window), frame})
        Component::Create<Page>(parent)->woken = &woken;
    delete window;
    EXPECT_EQ(woken, 0);
}

TEST_F(RoutineTest, AnErrorEndsOnlyTheStepOrSubscriberThatRaisedIt) {
    QQuickItem root;
    auto *component = Component::Create<Failing>(&root);
    component->setVisible(false);
    EXPECT_EQ(component->steps, 3);

    Event<int> event;
    const Subscription first = event.Subscribe([](int) { throw std::runtime_error("broken"); });
    const Subscription second = event.Subscribe([this](int value) { Note(std::to_string(value)); });
    event(7);
    EXPECT_THAT(log, ElementsAre("7"));
    EXPECT_EQ(ReportedErrors().size(), 4);
}

TEST_F(RoutineTest, CancellationEndsATaskButKeepsNoErrorBack) {
    CancellationSource source;
    StartRoutine(GiveUp(source, 0));
    StartRoutine(GiveUp(source, 1));
    time.Advance(2);
    EXPECT_THAT(log, ElementsAre("broken"));
    source.Cancel();
    time.Advance(0);
    EXPECT_THAT(log, ElementsAre("broken", "inner ended", "The operation was cancelled."));
}

TEST_F(RoutineTest, CompletionResumesAllWhoWaitAfterTheDeliverer) {
    Completion<std::string> completion;
    StartRoutine(Wait(completion));
    StartRoutine(Wait(completion));
    completion.Complete("done");
    completion.Complete("late");
    EXPECT_TRUE(log.empty());
    time.Advance(0);
    StartRoutine(Wait(completion));
    EXPECT_THAT(log, ElementsAre("done", "done", "done"));
}

} // namespace
