#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "account/services/UIGoldMineWindow.h"
#include "city/BuildingsTypes.h"
#include "city/scene/CityGuides.h"
#include "platform/SignInService.h"
#include "state/Resource.h"

namespace {

struct GoldMineTest : GameScene {
    GoldMineTest() {
        server.world.player["fbUserId"] = "robin";
        SignIn::Facebook.person = SignInService::Person{"robin", "practice-robin", "Robin Ashford", ""};
        EnterGame();
    }
    ~GoldMineTest() override { SignIn::Facebook.person.reset(); }

    UIGoldMineWindow *Open() {
        GameManager::OpenBuilding(BuildingsTypes::GOLD_MINE);
        PassUntil([] { return Component::FindFirst<UIGoldMineWindow>() != nullptr; });
        time.Advance(2);
        return Component::FindFirst<UIGoldMineWindow>();
    }
};

TEST_F(GoldMineTest, FriendsAreSentGoldOnceADayAndSendSomeBack) {
    server.AnswerOnce("city.facebookHandler.getGoldSent", R"({"code":500,"msg":{}})");
    UIGoldMineWindow *window = Open();
    ASSERT_TRUE(window);
    Tap(window->_note->_againButton);
    window->_tabs->choose(UIGoldMineWindow::Gift);
    ASSERT_TRUE(window->_giftAllButton->isEnabled());
    server.AnswerOnce("city.facebookHandler.sendGold", R"({"code":500,"msg":{}})");
    Tap(window->_giftAllButton);
    EXPECT_TRUE(window->_giftAllButton->isEnabled()) << "nothing was sent";
    server.connector.delay = 1;
    window->_giftAllButton->Click();
    window->_list->forceLayout();
    EXPECT_TRUE(qobject_cast<UIGoldMineRow *>(window->_list->itemAtIndex(0))->_giftButton->loading()) << "for the same";
    time.Advance(3);
    EXPECT_FALSE(window->_giftAllButton->isEnabled());

    time.Advance(60);
    ASSERT_FALSE(Game::Account.fbGoldReceived.empty());
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    const auto gifts = static_cast<std::uint32_t>(Game::Account.fbGoldReceived.size());
    window->_tabs->choose(UIGoldMineWindow::Collect);
    Tap(window->_collectAllButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 10 * gifts);
    EXPECT_TRUE(Game::Account.fbGoldReceived.empty());
    EXPECT_EQ(Game::Account.FBGoldCollectedCount, static_cast<int>(gifts));
}

} // namespace
