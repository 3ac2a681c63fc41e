#include "TestMain.h"
#include "ava/UILavaWarningAlert.h"
#include "research/troops/UIInjuredTroopButton.h"
#include "ui/widgets/SimpleTimer.h"
#include <QQmlComponent>
#include <QQmlEngine>

namespace {

struct SmallWidgetsTest : GameTest {
    QQmlEngine engine;
    QQuickItem scene;
    std::unique_ptr<QObject> made;

    template<class Widget> Widget &Make(const QByteArray &module, const QByteArray &name) {
        engine.addImportPath("qrc:/");
        QQmlComponent component(&engine);
        component.setData("import " + module + "\n" + name + " {}", {});
        made.reset(component.create());
        auto *widget = qobject_cast<Widget *>(made.get());
        if (!widget) throw std::runtime_error(component.errorString().toStdString());
        widget->setParentItem(&scene);
        return *widget;
    }
};

TEST_F(SmallWidgetsTest, TheLavaAlertCountsDownAndStaysAtNothing) {
    auto &alert = Make<UILavaWarningAlert>("Client.Ava", "LavaWarning");
    alert.alertDuration = 3;
    alert.Init(true, LavaWarningType::ActiveWarning);
    EXPECT_TRUE(alert.isVisible());
    time.Advance(2);
    EXPECT_EQ(alert.alertDuration, 1);
    time.Advance(5);
    EXPECT_EQ(alert.alertDuration, 0);
    alert.Init(true, LavaWarningType::OccupiedByLava);
    EXPECT_EQ(alert.alertLabel->text(), "");
    alert.Init(false, LavaWarningType::ActiveWarning);
    EXPECT_FALSE(alert.isVisible());
}

TEST_F(SmallWidgetsTest, WoundedTroopsShowHowManyAreLeft) {
    auto &button = Make<UIInjuredTroopButton>("Client.Research", "InjuredTroopButton");
    button.Set(1200, 200, 2, 1, "Archers", "troop_tier_2_1");
    EXPECT_EQ(button.troopRemainingAmount->text(), "1,000");
    button.UpdateAmounts(1200);
    EXPECT_EQ(button.troopRemainingAmount->text(), "0");
    EXPECT_EQ(button.troopSelectedAmount->text(), "1,200");
}

TEST_F(SmallWidgetsTest, TheSimpleTimerCountsFromItsStartAndKeepsItsCount) {
    SimpleTimer timer;
    timer.Start();
    EXPECT_EQ(timer.Seconds, 1);
    time.Advance(3.5);
    EXPECT_EQ(timer.Seconds, 4);
    timer.Stop();
    time.Advance(3);
    EXPECT_EQ(timer.Seconds, 4);
}

} // namespace
