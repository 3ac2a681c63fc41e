#include "GameScene.h"
#include "LocalizationTest.h"
#include "account/UIDrawerChangeLanguage.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "messaging/chat/ChatLanguage.h"
#include "messaging/chat/ChatManager.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

namespace {

class DrawerTest : public LocalizationTest {
  protected:
    DrawerTest() {
        engine.addImportPath("qrc:/");
        QQmlComponent component(&engine);
        component.setData("import QtQuick; import Client.Ui\n"
                          "Item {\n"
                          "    InputBlocker {}\n"
                          "    ScreenManager { width: 450; height: 800 }\n"
                          "}",
                          {});
        scene.reset(qobject_cast<QQuickItem *>(component.create()));
        EXPECT_TRUE(scene) << component.errorString().toStdString();
        scene->setParentItem(window.contentItem());
        screens = ScreenManager::Instance();
        Game::m_User = std::make_unique<::User>(Node());
        Game::GameLanguages = {{"English", "English"}, {"Spanish", "Español"}, {"Klingon", "tlhIngan Hol"}};
        Preferences::Plain().Set("selectedLanguageChat", "language_English");
    }
    void Open() {
        StartRoutine([](DrawerTest *test) -> Routine<> {
            test->drawer =
                co_await test->screens->LoadAndShowScreen<UIDrawerChangeLanguage>("Drawer - Change Language", false);
        }(this));
        time.Advance(1);
        ASSERT_TRUE(drawer);
    }
    static QStringList Labels(QQuickItem *group) {
        QStringList labels;
        for (const QQuickItem *child : group->childItems()) labels.append(child->property("text").toString());
        return labels;
    }
    void Tap(const QString &name) {
        auto *button = drawer->findChild<Button *>(name);
        ASSERT_TRUE(button) << name.toStdString();
        button->Click();
    }

    QQmlEngine engine;
    QQuickWindow window;
    std::unique_ptr<QQuickItem> scene;
    ScreenManager *screens = nullptr;
    UIDrawerChangeLanguage *drawer = nullptr;
};

struct GameLanguageTest : GameScene {};

} // namespace

TEST_F(DrawerTest, OffersEachLanguageUnderItsOwnName) {
    Open();
    drawer->SetGameLanguages();
    EXPECT_EQ(Labels(drawer->_gameGroup), QStringList({"English", "Español", "tlhIngan Hol"}));
    drawer->_closeButton->Click();
    time.Advance(1);
    EXPECT_FALSE(drawer->IsShown());
    EXPECT_TRUE(Labels(drawer->_gameGroup).isEmpty());

    Open();
    drawer->SetChatLanguages();
    EXPECT_EQ(Labels(drawer->_chatGroup).size(), 41);
    EXPECT_FALSE(Labels(drawer->_chatGroup).contains("")) << "a language without a name";
    EXPECT_FALSE(drawer->_gameLanguages->isVisible());
}

TEST_F(DrawerTest, KnowsTheGamesLanguagesByItself) {
    Game::GameLanguages.clear();
    Open();
    drawer->SetGameLanguages();
    const QStringList labels = Labels(drawer->_gameGroup);
    EXPECT_TRUE(labels.contains("Deutsch"));
    EXPECT_TRUE(labels.contains("العربية")) << "who leaves it finds the way back";
}

TEST_F(DrawerTest, OffersPublishedLanguagesOfOtherRegions) {
    Localization::Import("Key,English [en],Portuguese (Brazil) [pt-BR]\nOk,OK,Certo\n");
    Localization::SetLanguage("Portuguese"); // the device's
    EXPECT_EQ(ScriptLocalization::Ok(), "Certo");
    Game::GameLanguages.clear();
    Open();
    drawer->SetGameLanguages();
    EXPECT_EQ(Labels(drawer->_gameGroup), QStringList({"English", "Portuguese (Brazil)"}));
}

TEST_F(GameLanguageTest, AnotherLanguageRestartsTheSession) {
    EnterGame();
    Game::GameLanguages = {{"English", "English"}, {"Spanish", "Español"}, {"Klingon", "tlhIngan Hol"}};
    StartRoutine([]() -> Routine<> {
        auto *drawer = co_await ScreenManager::Instance()->LoadAndShowScreen<UIDrawerChangeLanguage>(
            "Drawer - Change Language", false);
        drawer->SetGameLanguages();
    }());
    time.Advance(1);
    const auto *drawer = Component::FindFirst<UIDrawerChangeLanguage>();
    int refreshed = 0;
    const auto subscription = Localization::TextsChanged.Subscribe([&] { ++refreshed; });
    drawer->findChild<Button *>("Klingon")->Click();
    EXPECT_EQ(refreshed, 0) << "the game does not speak it";
    EXPECT_EQ(Game::ActiveLanguageChat(), "English");

    drawer->findChild<Button *>("Spanish")->Click();
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(Localization::CurrentLanguage().code, "es");
    EXPECT_EQ(Game::SelectedLanguageChat(), "language_Spanish");
    EXPECT_TRUE(GameManager::isInitialising);
}

TEST_F(DrawerTest, AnotherChatLanguageConnectsTheChatAnew) {
    Open();
    drawer->SetChatLanguages();
    Tap("English");
    EXPECT_TRUE(drawer->IsShown()) << "that is the language already";

    Tap("Hungarian");
    time.Advance(1);
    EXPECT_EQ(ChatManager::GetChatChannel(ChatChannel::Type::Language).GetChannelId(), "language_Hungarian");
    EXPECT_EQ(Game::SelectedLanguageChat(), "language_Hungarian");
    EXPECT_FALSE(drawer->IsShown());
}
