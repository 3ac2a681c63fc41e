#include "GameScene.h"
#include "account/AccountDefinitions.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "overlay/MainUIView.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StorePack.h"

namespace {

struct HeaderTest : GameScene {};

// The portrait's mark: first for the gold from the game's web pages, then for an unsecured account.
TEST_F(HeaderTest, ThePortraitAsksForWhatIsLeftToDo) {
    EnterGame();
    const QQuickItem &mark = *MainUIView::Instance()->_userHeader->_notification;
    ASSERT_FALSE(GameManager::socialLinks.empty());
    const auto visitAll = [](bool visited) {
        for (SocialLink &link : GameManager::socialLinks) link.IsCollected = visited;
        GameManager::UpdateSocialLinks();
    };
    AccountManager::AccountEmail = QString();
    AccountManager::IsFbAuthenticated = true;
    visitAll(true);
    EXPECT_FALSE(mark.isVisible());
    visitAll(false);
    EXPECT_TRUE(mark.isVisible());
    Game::AddBuilding({BuildingsTypes::CASTLE, 4, 0});
    EXPECT_FALSE(mark.isVisible()) << "the castle is too small";
    Game::AddBuilding({BuildingsTypes::CASTLE, 5, 0});
    EXPECT_TRUE(mark.isVisible());
    visitAll(true);
    AccountManager::IsFbAuthenticated = false;
    GameManager::OnAccountUpdate();
    EXPECT_TRUE(mark.isVisible());
}

TEST_F(HeaderTest, VipHasNewsUntilAllOfTheDayIsCollected) {
    const DateTime today(std::chrono::floor<std::chrono::days>(Game::ServerNow()));
    VIPState &vip = Game::Store.VipState;
    vip.Level = 4;
    vip.LastCollectDay = vip.LastChestCollectDay = today;
    Game::m_InAppPurchaseStoreItems.clear();
    EXPECT_FALSE(Game::HasVipNews()) << "the level's chest isn't sold";
    Game::VIPLevels[4].StorePackId = 104;
    IAPStoreProduct &treasure = Game::m_InAppPurchaseStoreItems.emplace_back();
    treasure.ProductBackEndId = "104";
    EXPECT_TRUE(Game::HasVipNews());
    treasure.Limit = treasure.PurchasedCount = 1;
    EXPECT_FALSE(Game::HasVipNews()) << "it is sold out";
    treasure.Limit = 2;
    Utils::AddToPrefsIntArray(Constants::VIPLEVEL_IAP_SEEN_ARRAY, 4);
    EXPECT_FALSE(Game::HasVipNews());
    vip.LastCollectDay -= std::chrono::days(1);
    EXPECT_TRUE(Game::HasVipNews());
    vip.LastCollectDay = today;
    vip.LastChestCollectDay -= std::chrono::days(1);
    EXPECT_TRUE(Game::HasVipNews());

    EnterGame();
    const QQuickItem &badge = *MainUIView::Instance()->_userHeader->_redDot;
    vip.LastCollectDay = vip.LastChestCollectDay = today;
    GameManager::UpdateVipData();
    EXPECT_FALSE(badge.isVisible());
    PassHours(86400);
    EXPECT_TRUE(badge.isVisible()) << "a new day has begun";
}

} // namespace
