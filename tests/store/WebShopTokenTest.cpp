#include "GameScene.h"
#include "core/GameSwitcher.h"
#include "core/RemoteConfigManager.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "store/StoreDoors.h"
#include "store/purchase/UIComponentWebShopAuthToken.h"
#include "ui/framework/ScreenManager.h"
#include <QDesktopServices>
#include <QQmlComponent>

namespace {

constexpr char route[] = "city.qornTokenHandler.refresh";

struct WebShopTokenTest : GameScene {
    WebShopTokenTest() {
        EnterGame();
        RemoteConfigManager::WebShopEnabled = true;
    }
    ~WebShopTokenTest() override { RemoteConfigManager::WebShopEnabled = false; }

    std::unique_ptr<UIComponentWebShopAuthToken> Show() {
        QQmlComponent file(Scenes::Engine(), QUrl("qrc:/Client/Store/WebShopTokenPanel.qml"));
        std::unique_ptr<UIComponentWebShopAuthToken> panel(qobject_cast<UIComponentWebShopAuthToken *>(file.create()));
        panel->setParentItem(Scenes::Stage());
        time.Advance(1);
        return panel;
    }
};

TEST_F(WebShopTokenTest, IsKeptWhileItIsGoodAndRenewedInSight) {
    auto panel = Show();
    const QString token = panel->_token->text();
    EXPECT_FALSE(token.isEmpty());
    EXPECT_FALSE(Preferences::Plain().Has("WebShopToken")) << "whoever has it is signed in";
    panel.reset();
    panel = Show();
    EXPECT_EQ(panel->_token->text(), token);
    EXPECT_EQ(server.Received(route).size(), 1u);
    time.Advance(29 * 60);
    EXPECT_EQ(panel->_token->text(), token);
    time.Advance(2 * 60);
    EXPECT_NE(panel->_token->text(), token);
    EXPECT_EQ(server.Received(route).size(), 2u);
}

TEST_F(WebShopTokenTest, AFailureIsToldAndNotAskedForEverySecond) {
    server.AnswerAlways(route, R"({"code":500,"msg":{}})");
    const auto panel = Show();
    time.Advance(60);
    EXPECT_EQ(server.Received(route).size(), 1u);
    EXPECT_FALSE(panel->_copyButton->isEnabled());
    EXPECT_TRUE(panel->_refreshButton->isEnabled());
}

TEST_F(WebShopTokenTest, IsNotAskedForWhereThereIsNoWebShop) {
    RemoteConfigManager::WebShopEnabled = false;
    Show();
    EXPECT_TRUE(server.Received(route).empty());
}

TEST_F(WebShopTokenTest, ALateReplyOpensTheShopOnlyIfThePlayerStillWaits) {
    constexpr char opened[] = "city.trackingHandler.openURL";
    QObject browser;
    QDesktopServices::setUrlHandler("https", &browser, "none");
    GameSwitcherSettings::Instance().ZephData.Website = "https://www.kingdom.example";
    server.connector.delay = 2;
    StoreDoors::OpenWebShop();
    ScreenManager::Instance()->OpenScreen("Inventory");
    time.Advance(5);
    EXPECT_EQ(server.Received(opened).size(), 0u);
    StoreDoors::OpenWebShop();
    time.Advance(5);
    EXPECT_EQ(server.Received(opened).size(), 1u);
    QDesktopServices::unsetUrlHandler("https");
}

} // namespace
