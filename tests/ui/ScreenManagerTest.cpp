#include "ui/framework/ScreenManager.h"
#include "Fingers.h"
#include "TestMain.h"
#include "ui/controls/Button.h"
#include "ui/framework/EventLayerHandler.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QThread>
#include <private/qquickflickable_p.h>

namespace {

struct ScreenManagerTest : GameTest {
    QQmlEngine engine;
    std::unique_ptr<QQuickItem> scene;
    ScreenManager *screens = nullptr;

    ScreenManagerTest() {
        engine.addImportPath("qrc:/");
        QQmlComponent component(&engine);
        component.setData("import QtQuick; import Client.Ui\n"
                          "Item { Item { id: dim }\n"
                          "ScreenManager { overlay: dim\n"
                          "    SimpleTweenScreen { objectName: 'A' }\n"
                          "    SimpleTweenScreen { objectName: 'B'; hideCurrent: false }\n"
                          "    BaseScreen { objectName: 'Alert'; layerPriority: ScreenManager.Alert } } }",
                          {});
        scene.reset(qobject_cast<QQuickItem *>(component.create()));
        EXPECT_TRUE(scene) << component.errorString().toStdString();
        screens = ScreenManager::Instance();
    }
    BaseScreen *Get(const char *name) { return screens->Screens().at(name); }
    std::string Current() { return screens->Current ? screens->Current->objectName().toStdString() : "none"; }
};

TEST_F(ScreenManagerTest, TheLastOfTheHighestLayerIsOnTop) {
    EXPECT_THROW(screens->Show("C"), std::out_of_range);
    screens->Show("A");
    EXPECT_EQ(Current(), "none") << "changes wait for the next step";
    time.Advance(1);
    EXPECT_EQ(Current(), "A");
    EXPECT_TRUE(EventLayerHandler::IsEngineUiOpen.Value());
    screens->Show("Alert");
    time.Advance(1);
    EXPECT_EQ(Current(), "Alert");
    screens->Show("B"); // waits below the alert
    time.Advance(1);
    EXPECT_EQ(Current(), "Alert");
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Current(), "B");
    screens->HideAll();
    time.Advance(1);
    EXPECT_EQ(Current(), "none");
    EXPECT_EQ(screens->GetActiveWindows(), 0);
    EXPECT_FALSE(EventLayerHandler::IsEngineUiOpen.Value());
}

// A list with a button. It passes touches on after a delay, since the finger may scroll.
struct FingersOnListTest : ScreenManagerTest {
    QQuickWindow window;
    QQuickFlickable list{Get("A")};
    Button row{list.contentItem()};
    Fingers fingers{window};

    FingersOnListTest() {
        window.resize(300, 300);
        window.show();
        window.installEventFilter(screens);
        scene->setParentItem(window.contentItem());
        screens->setSize({300, 300});
        list.setSize({300, 300});
        list.setContentHeight(900);
        list.setPressDelay(5);
        row.setSize({300, 60});
        row.SetButtonActions([] {}); // or it would ignore the finger
        screens->Show("A");
        time.Advance(1);
    }
    ~FingersOnListTest() override { scene->setParentItem(nullptr); }

    static void WaitForList() {
        QThread::msleep(20); // longer than the list's delay, whose timer fires below
        QCoreApplication::processEvents();
    }
};

TEST_F(FingersOnListTest, AFingerMayBeDownWhileItGoesBehind) {
    fingers.Press({150, 30});
    screens->Show("Alert");
    time.Advance(1);
    fingers.Release();
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Current(), "A");
}

TEST_F(FingersOnListTest, NoButtonStaysPressedWithoutAFinger) {
    fingers.Press({150, 200});
    fingers.Press({150, 30}, 1);
    WaitForList();
    EXPECT_TRUE(row.pressed());
    fingers.Release(1);
    EXPECT_FALSE(row.pressed());
    fingers.Tap({150, 30}, 1);
    WaitForList();
    EXPECT_FALSE(row.pressed());
}

TEST_F(FingersOnListTest, AFingerThatRestsIsNotTheFirstOfTwoTaps) {
    fingers.Press({150, 200});
    screens->Show("Alert"); // after this change, a second tap at the same place is ignored
    fingers.Press({150, 30}, 1);
    WaitForList();
    EXPECT_TRUE(row.pressed());
}

TEST_F(FingersOnListTest, AFingerThatStopsTheListTapsNoRow) {
    row.setHeight(900);
    int clicks = 0;
    row.SetButtonActions([&] { ++clicks; });
    list.flick(0, -1000);
    for (int i = 0; i < 25 && std::abs(list.verticalVelocity()) < 300; ++i) WaitForList(); // until it glides
    fingers.Press({150, 30});
    WaitForList();
    fingers.Release();
    EXPECT_EQ(clicks, 0);
    EXPECT_FALSE(list.isMoving());
    time.Advance(1);
    fingers.Tap({150, 30});
    EXPECT_EQ(clicks, 1);
}

// The world behind accepts all touches that nothing else handles.
TEST_F(FingersOnListTest, AQuickTapOfASecondFingerLeavesTheFirstItsButton) {
    struct World : QQuickItem {
        World(QQuickItem *parent) : QQuickItem(parent) { setAcceptTouchEvents(true); }
        void touchEvent(QTouchEvent *event) override { event->accept(); }
    } world(window.contentItem());
    world.setSize({300, 300});
    world.setZ(-1);
    Button held(Get("A"));
    held.setY(240);
    held.setSize({300, 60});
    int clicks = 0;
    held.SetButtonActions([&] { ++clicks; });
    window.grabWindow(); // players see it before they tap
    time.Advance(1);
    fingers.Press({150, 270});
    fingers.Tap({150, 30}, 1);
    EXPECT_TRUE(held.pressed());
    fingers.Release();
    EXPECT_FALSE(held.pressed());
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScreenManagerTest, ACoveredScreenStaysVisibleAndGetsItsInputBack) {
    std::vector<std::string> told;
    const Subscription shown = Get("A")->onShow.Subscribe([&](BaseScreen *) { told.push_back("shown"); });
    const Subscription hidden = Get("A")->onHide.Subscribe([&](BaseScreen *) { told.push_back("hidden"); });
    screens->Show("A");
    time.Advance(1);
    screens->Show("B");
    time.Advance(1);
    EXPECT_TRUE(Get("A")->isVisible());
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Current(), "A");
    screens->HideAndShow("B");
    time.Advance(1);
    EXPECT_EQ(Current(), "B");
    EXPECT_THAT(told, testing::ElementsAre("shown", "hidden"));
}

TEST_F(ScreenManagerTest, WhatIsOpenFollowsTheSizeOfTheDisplay) {
    screens->Show("A");
    time.Advance(1);
    screens->setSize({600, 760});
    EXPECT_EQ(Get("A")->size(), QSizeF(600, 760));
}

TEST_F(ScreenManagerTest, ACoveredScreenThatIsHiddenDoesNotComeBack) {
    screens->Show("A");
    time.Advance(1);
    screens->Show("B");
    time.Advance(1);
    screens->Hide(Get("A"));
    time.Advance(1);
    EXPECT_EQ(Current(), "B");
    EXPECT_FALSE(Get("A")->isVisible());
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Current(), "none");
}

TEST_F(ScreenManagerTest, AScreenDimsWhatLiesBehindItUnlessItSharesTheView) {
    BaseScreen *a = Get("A"), *b = Get("B");
    const auto isDimmed = [this](BaseScreen *screen) {
        const auto order = screens->childItems();
        return screens->overlay->opacity() == 1 && order.indexOf(screens->overlay) == order.indexOf(screen) - 1;
    };
    screens->Show("A");
    time.Advance(1);
    EXPECT_TRUE(isDimmed(a));
    screens->Show("B");
    time.Advance(1);
    EXPECT_TRUE(isDimmed(b)) << "and A with the world";
    screens->Hide();
    time.Advance(1);
    EXPECT_TRUE(isDimmed(a));

    b->showChat = b->showGoldButton = true;
    screens->Show("B");
    time.Advance(1);
    EXPECT_EQ(screens->overlay->opacity(), 0);
    EXPECT_TRUE(EventLayerHandler::IsGoldButtonInFront.Value());
    screens->HideAll();
    time.Advance(1);
    EXPECT_FALSE(EventLayerHandler::IsGoldButtonInFront.Value());
}

TEST_F(ScreenManagerTest, WhatOpensFromAPopUpHidesTheScreenBelow) {
    screens->Show("B");
    time.Advance(1);
    screens->Show("Alert");
    time.Advance(1);
    screens->Hide();
    screens->ShowScreen("A", true);
    time.Advance(1);
    EXPECT_EQ(Current(), "A");
    EXPECT_FALSE(Get("B")->IsShown());
    screens->Hide();
    time.Advance(1);
    EXPECT_EQ(Current(), "B");
    EXPECT_TRUE(Get("B")->IsShown());
}

TEST_F(ScreenManagerTest, OfTwoShowsBetweenStepsTheSecondIsDroppedUnlessForced) {
    screens->Show("A");
    screens->Show("B");
    time.Advance(1);
    EXPECT_EQ(Current(), "A");
    EXPECT_EQ(screens->Breadcrumbs().size(), 1u);
    screens->Show("Alert");
    screens->ShowScreen("B", true);
    time.Advance(1);
    EXPECT_EQ(screens->Breadcrumbs().size(), 3u);
    screens->Hide();
    screens->HideAll(); // closes one that is still opening
    time.Advance(1);
    EXPECT_EQ(Current(), "none");
    EXPECT_FALSE(Get("A")->isVisible());
}

// Both requests of a pair are made between two steps.
TEST_F(ScreenManagerTest, WishesCountInTheirOrder) {
    const struct {
        const char *what;
        std::function<void()> wish;
        const char *current;
        int openings; // of A, including the first
    } cases[] = {
        {"closed, then wanted again", [&] { screens->Hide(), screens->ShowScreen("A", true); }, "A", 2},
        {"all closed, then wanted again", [&] { screens->HideAll(), screens->ShowScreen("A", true); }, "A", 2},
        {"wanted, though it is there", [&] { screens->HideAndShow("A"); }, "A", 1},
        {"wanted, then closed", [&] { screens->ShowScreen("B", true), screens->Hide(Get("B")); }, "A", 1},
        {"replaced while it opens", [&] { screens->HideAndShow("B"), screens->HideAndShow("A"); }, "A", 2},
        {"another one wanted, then all closed", [&] { screens->HideAndShow("B"), screens->HideAll(); }, "none", 1},
    };
    for (const auto &row : cases) {
        int openings = 0;
        const Subscription shown = Get("A")->onShow.Subscribe([&](BaseScreen *) { ++openings; });
        screens->Show("A");
        time.Advance(1);
        row.wish();
        time.Advance(1);
        EXPECT_EQ(Current(), row.current) << row.what;
        EXPECT_EQ(screens->Breadcrumbs().size(), screens->Current ? 1u : 0u) << row.what;
        EXPECT_EQ(openings, row.openings) << row.what;
        screens->HideAll();
        time.Advance(1);
        EXPECT_EQ(screens->GetActiveWindows(), 0) << row.what;
    }
}

TEST_F(ScreenManagerTest, NothingRunsWhileAScreenRests) {
    screens->Show("A");
    time.Advance(2);
    const double frame = FrameLoop::FrameTime();
    time.Advance(10);
    EXPECT_EQ(FrameLoop::FrameTime(), frame) << "no frame was asked for";
}

Routine<> Load(ScreenManager *screens, QString name, std::vector<std::string> *errors) {
    try {
        co_await screens->LoadAndShowScreen<BaseScreen>(name, true);
    } catch (const std::exception &error) {
        errors->push_back(error.what());
    }
}

TEST_F(ScreenManagerTest, LoadingTellsWhatWentWrong) {
    std::vector<std::string> errors;
    StartRoutine(Load(screens, "Window - Nowhere", &errors));
    StartRoutine(Load(screens, "Window - Nowhere", &errors));
    time.Advance(1);
    EXPECT_THAT(errors, testing::ElementsAre(
                            "ScreenManager: LoadScreen failed. Screen 'Window - Nowhere' is already being loaded.",
                            "ScreenManager: LoadScreen failed. Resource 'Window - Nowhere' could not be loaded."));
}

} // namespace
