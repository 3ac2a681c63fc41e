#include "GameScene.h"
#include "app/NativeDialogView.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/vip/UIWindowVip.h"
#include "store/vip/UIWindowVipShopInventory.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct VipTest : GameScene {
    VipTest() { EnterGame(); }

    template<class Window> Window &Open(const char *name) {
        ScreenManager::Instance()->OpenScreen(name);
        PassUntil([] { return dynamic_cast<Window *>(ScreenManager::Instance()->Current); });
        time.Advance(1);
        return dynamic_cast<Window &>(*ScreenManager::Instance()->Current);
    }
    void SetVip(const std::string &more) {
        server.Push("onRefreshVip", R"({"level":2,"points":150,"daysInARow":3)" + more + "}");
        time.Advance(0.1);
    }
    static QString Benefit(const UIWindowVip &window, int row) {
        window._scroller->forceLayout(); // needed without a QQuickWindow
        const auto *listing = dynamic_cast<UIVipBonusRowListing *>(window._scroller->itemAtIndex(row));
        return listing ? listing->_bonusName->text() + ": " + listing->_bonusValue->text() : "no row";
    }
};

TEST(VipPoints, RiseWithTheLoginsAndWhileVipIsActive) {
    const auto points = [](std::uint32_t days, bool hasBonus, bool isActive) {
        VIPState vip;
        vip.NineDaysBonus = hasBonus;
        vip.IsActive = isActive;
        return vip.VipPointsEarnedToday(days);
    };
    EXPECT_EQ(points(0, false, false), 100u);
    EXPECT_EQ(points(0, false, true), 200u);
    EXPECT_EQ(points(3, false, false), 400u);
    EXPECT_EQ(points(9, true, true), 2100u);
    EXPECT_EQ(points(65, true, false), 7400u);
    EXPECT_EQ(points(66, true, true), 9000u);
    EXPECT_EQ(points(4'000'000'000, false, false), 7500u);
}

struct VipShopMark : GameTest {};

TEST_F(VipShopMark, ComesBackOnMondays) {
    using namespace std::chrono;
    const sys_days thursday = 2026y / 12 / 31;
    time.SetUtc(thursday + 12h);
    GameManager::SetVipPreferences();
    time.SetUtc(thursday + days(4) - 1s);
    EXPECT_TRUE(GameManager::IsVipShopSeenThisWeek()) << "New Year brings no new goods";
    time.SetUtc(thursday + days(4));
    EXPECT_FALSE(GameManager::IsVipShopSeenThisWeek());
}

TEST_F(VipTest, TodaysPointsAndChestAreCollectedOnce) {
    auto &window = Open<UIWindowVip>("VIP");
    const std::uint32_t points = Game::Store.VipState.Points, today = Game::Store.VipState.VipPointsEarnedToday(5);
    Tap(window._claimButton);
    EXPECT_EQ(Game::Store.VipState.Points, points + today);
    EXPECT_TRUE(window._todaysPointsModal->isVisible()) << "it tells what tomorrow brings";
    EXPECT_FALSE(window._claimButton->isEnabled());

    const int owned = Game::m_Items.GetItemsNoOwned(101);
    Tap(window._dailyChest->_collectButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), owned + 4);
    EXPECT_FALSE(window._dailyChest->_collectButton->isEnabled());

    Game::m_TimeOffset += std::chrono::days(1);
    GameManager::UpdateVipData();
    EXPECT_TRUE(window._claimButton->isEnabled());
    EXPECT_TRUE(window._dailyChest->_collectButton->isEnabled());
    Game::m_TimeOffset -= std::chrono::days(1);
}

TEST_F(VipTest, AnyLevelCanBeLookedAt) {
    for (auto &[number, level] : Game::VIPLevels) level = {};
    Game::VIPLevels[3].PointsNedeed = 300;
    Game::VIPLevels[4].PointsNedeed = 500;
    Game::VIPLevels[4].MarchSlot = 1;
    Game::VIPLevels[4].SilverChestsBonus = 2;
    Game::VIPLevels[3].SilverChestsBonus = 1;
    SetVip("");
    auto &window = Open<UIWindowVip>("VIP");
    EXPECT_EQ(window.CurrentVipLevelNo(), 2u);
    EXPECT_TRUE(window._dailyChest->_collectButton->isVisible());
    Tap(window._nextVipButton);
    Tap(window._nextVipButton);
    EXPECT_EQ(Benefit(window, 0), "VIP points still needed: 650");
    EXPECT_EQ(Benefit(window, 1), "Extra March: + 1") << "what is new goes first";
    EXPECT_TRUE(window._dailyChest->_label->isVisible());
    EXPECT_FALSE(window._dailyChest->_collectButton->isVisible());
    EXPECT_FALSE(window._vipChest->_collectButton->isVisible());

    EXPECT_EQ(VipLevelBenefit::GainsOf(2, 4), "More free secret chests + 2\nExtra March + 1")
        << "several levels at once";

    SetVip(R"(,"expireAt":"2099-01-01T00:00:00.000Z")");
    EXPECT_EQ(window.CurrentVipLevelNo(), 4u) << "the player is still reading";
    Game::VIPLevels[0] = {}; // some servers begin with it
    for (int i = 0; i < 4; ++i) window._prevVipButton->Click();
    EXPECT_EQ(window.CurrentVipLevelNo(), 0u);
    EXPECT_FALSE(window._prevVipButton->isEnabled());
}

TEST_F(VipTest, TheTreasureOfALevelIsBought) {
    for (auto &[number, level] : Game::VIPLevels) level.StorePackId = 5;
    auto &window = Open<UIWindowVip>("VIP");
    EXPECT_EQ(window._vipChest->_priceLabel->text(), Game::FindStorePack("5")->price);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(window._vipChest->_collectButton);
    Component::FindFirst<NativeDialogView>()->_box->_button->Click(); // the practice store's question
    time.Advance(2);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 2000);
}

struct VipShopTest : VipTest {
    static UIVipShopInventoryItem *Row(const UIWindowVipShopInventory &shop, int row) {
        shop._scroller->forceLayout();
        return dynamic_cast<UIVipShopInventoryItem *>(shop._scroller->itemAtIndex(row));
    }
    // Opens the menu of the only offer of an event that ends in 5 seconds.
    UIWindowVipShopInventory &ChooseOfferOfEvent(const char *offer) {
        Game::m_Items.SetVipShopItemsByList(*ParseJson(std::string(R"({"festival":[)") + offer + "]}"));
        server.Push("onRefreshEvents", R"([{"id":900,"scope":"solo","type":"vipShop","list":"festival","startAt":")"
                                           + practice::ServerTime(-60) + R"(","finishAt":")" + practice::ServerTime(5)
                                           + R"("}])");
        time.Advance(1);
        auto &shop = Open<UIWindowVipShopInventory>("Vip Shop Inventory");
        Tap(Row(shop, 0)->_actionButton);
        return shop;
    }
};

TEST_F(VipShopTest, SellsSoManyOfEachAWeek) {
    auto &shop = Open<UIWindowVipShopInventory>("Vip Shop Inventory");
    EXPECT_EQ(Row(shop, 0)->_itemsOwned->text(), "8 left");
    Tap(Row(shop, 0)->_actionButton);
    shop._bottomMenu->_amount->SetValue(3);
    Tap(shop._bottomMenu->_buyButton);
    EXPECT_EQ(Sent("city.vipShopHandler.buy"), R"({"position":1,"itemId":103,"amount":3})");
    EXPECT_EQ(Row(shop, 0)->_itemsOwned->text(), "5 left");
    shop._bottomMenu->_amount->SetValue(5);
    Tap(shop._bottomMenu->_buyButton);
    EXPECT_FALSE(shop._bottomMenu->isVisible()) << "it is sold out";
    EXPECT_TRUE(Row(shop, 0)->_actionButton->dimmed());
}

TEST_F(VipShopTest, TheOffersOfAnEventEndWithIt) {
    auto &shop = ChooseOfferOfEvent(R"({"position":1,"itemId":103,"limit":8,"currency":6,"price":7})");
    EXPECT_EQ(shop._bottomMenu->_buyButtonItemCost->text(), "7");
    EXPECT_THAT(shop._timerLabel->text().toStdString(), testing::HasSubstr(" 00:0"));
    time.Advance(5);
    const QString price = shop._bottomMenu->_buyButtonItemCost->text();
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(shop._bottomMenu->_buyButton);
    EXPECT_EQ(price, QString::number(gold - Game::Wallet.m_GoldAmount));
}

TEST_F(VipShopTest, AfterAnEventTheSamePriceMayBeInAnotherCurrency) {
    auto &shop = ChooseOfferOfEvent(R"({"position":1,"itemId":103,"limit":10,"currency":5,"price":60})");
    EXPECT_EQ(shop._bottomMenu->_buyButtonIcon->sprite(), "silver_l");
    time.Advance(5);
    EXPECT_EQ(shop._bottomMenu->_buyButtonIcon->sprite(), "gold_l");
}

TEST_F(VipShopTest, AnOfferThatEndsWhileThePlayerIsAskedIsNotBought) {
    auto &shop = ChooseOfferOfEvent(R"({"position":1,"itemId":103,"limit":8,"currency":6,"price":4000})");
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(shop._bottomMenu->_buyButton);
    ASSERT_TRUE(Component::FindFirst<UIWindowGeneralPopup>()) << "it costs nearly all of the player's gold";
    GameManager::OnUpdateVipShop();
    time.Advance(0.1);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>()) << "the offer is the same";
    time.Advance(5);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold) << "the usual offer has another price";
}

TEST_F(VipShopTest, ALowLevelIsLedToMorePoints) {
    auto &shop = Open<UIWindowVipShopInventory>("Vip Shop Inventory");
    UIVipShopInventoryItem *locked = Row(shop, 5);
    EXPECT_EQ(locked->_itemsOwned->text(), "Only for VIP 5 and above");
    Tap(locked->_actionButton);
    EXPECT_FALSE(shop._bottomMenu->isVisible());
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    Tap(question->okButton);
    EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), "Specific Inventory");
}

} // namespace
