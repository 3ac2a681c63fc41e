#include "TestMain.h"
#include "app/GameWindow.h"
#include "app/debug/AutoClicker.h"
#include "app/debug/DebugActions.h"
#include "app/debug/DebugConsole.h"
#include "app/debug/Dumper.h"
#include "app/debug/RemoteInspector.h"
#include "core/DebugVariables.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "ui/controls/Button.h"
#include <QDir>
#include <QFile>
#include <QKeyEvent>

TEST(Debug, SignInTextNeedsNoEscaping) {
    EXPECT_EQ(DebugActions::WebShopSignInText("Ann", "1"), "dT1Bbm4mdD0x");
    EXPECT_EQ(DebugActions::WebShopSignInText("ÿþ~", "a?>~"), "dT3Dv8O-fiZ0PWE_Pn4");
}

TEST(Debug, DumpsValues) {
    using namespace K::Debug::Dumper;
    EXPECT_EQ(Dump(QVariantList{1, 2}), "QVariantList [\r\n    1,\r\n    2,\r\n]");
    EXPECT_EQ(Dump("text"), "(QString) \"text\"");
    EXPECT_EQ(Dump(QVariant()), "Null");
    const QVariantMap map{{"a", true}, {"b", QVariantMap{{"c", 1.5}}}};
    EXPECT_EQ(Dump(map, {.Indent = 1, .Verbose = false}), " {\r\n a : True,\r\n b :  {\r\n  c : 1.5,\r\n },\r\n}");
    EXPECT_EQ(Dump(map, {.Indent = 1, .Verbose = false, .MaxDepth = 1}), " {\r\n a : True,\r\n b :  ...,\r\n}");
}

using DebugTest = GameTest;

TEST_F(DebugTest, ClearingCachesStaysInTheDataFolder) {
    const QString outside = QDir::tempPath() + "/outside-" + QString::number(QCoreApplication::applicationPid());
    QDir().mkpath(outside);
    ASSERT_TRUE(Files::Write(outside + "/keep", "x"));
    ASSERT_TRUE(Files::Write(Files::InDataFolder("gone"), "x"));
    ASSERT_TRUE(QFile::link(outside, Files::InDataFolder("link")));
    Preferences::Plain().Set("key", "value");
    DebugActions::ClearCaches();
    EXPECT_FALSE(QFile::exists(Files::InDataFolder("gone")) || QFile::exists(Files::InDataFolder("link")));
    EXPECT_FALSE(Preferences::Plain().Has("key"));
    EXPECT_TRUE(QFile::exists(outside + "/keep"));
    QDir(outside).removeRecursively();
}

class ConsoleTest : public GameTest {
  protected:
    ConsoleTest() {
        DebugConsole::Attach();
        window.show();
    }
    GameWindow window;
};

TEST_F(ConsoleTest, OpensAsksAndKeepsItsVariables) {
    auto *console = Component::FindFirst<DebugConsole>();
    ASSERT_TRUE(console);
    EXPECT_FALSE(console->_panel->isVisible());
    QKeyEvent key(QEvent::KeyPress, Qt::Key_F1, {});
    QCoreApplication::sendEvent(&window, &key);
    EXPECT_TRUE(console->_panel->isVisible());

    console->Find("Crash Game")->run();
    EXPECT_EQ(console->property("question"), "Continuing will crash the app. Are you sure?");
    console->answer(false);
    time.Advance(4);
    EXPECT_FALSE(console->_panel->isVisible());

    console->Find("Local Server Address")->SetText("10.0.0.7");
    console->Find("Web Shop")->SetIsOn(false);
    EXPECT_EQ(std::exchange(DebugVariables::LocalServerAddress, "localhost"), "10.0.0.7");
    EXPECT_FALSE(std::exchange(DebugVariables::WebShopEnabled, true));
    delete console;
    DebugConsole::Attach();
    EXPECT_EQ(std::exchange(DebugVariables::LocalServerAddress, "localhost"), "10.0.0.7");
    EXPECT_FALSE(std::exchange(DebugVariables::WebShopEnabled, true));
}

TEST_F(ConsoleTest, TheMonkeyTapsWhatIsShown) {
    auto *button = new Button(Scenes::Stage());
    button->setObjectName("Tap me");
    button->setSize({100, 50});
    int clicks = 0;
    QObject::connect(button, &Button::clicked, [&] { ++clicks; });
    auto *monkey = Component::Create<AutoClicker>(Scenes::Stage());
    time.Advance(2.5);
    EXPECT_EQ(clicks, 3);
    EXPECT_EQ(monkey->LastObjectClicked, button);
    button->setVisible(false);
    time.Advance(2);
    EXPECT_EQ(clicks, 3);

    EXPECT_TRUE(RemoteInspector::Describe("").contains("Button Tap me (hidden)"));
    EXPECT_TRUE(RemoteInspector::Describe("Tap me").contains("(double) width = 100;"));
}
