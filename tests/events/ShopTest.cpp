#include "GameScene.h"
#include "events/EventDoors.h"
#include "events/shop/UIWindowShopEvent.h"
#include "items/ItemsHandler.h"
#include "items/bag/UIWindowInventory.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

struct ShopTest : GameScene {
    ShopTest() { EnterGame(); }

    // The index of the item's offer in the list.
    static int RowOf(const UIWindowShopEvent &window, int itemId) {
        window._scroller->forceLayout(); // needed without a QQuickWindow
        for (int i = 0; i < window._scroller->count(); ++i)
            if (auto *row = dynamic_cast<UIShopEventItemListing *>(window._scroller->itemAtIndex(i));
                row && row->_name->text() == Game::m_Items.GetItem(itemId)->GetTitle())
                return i;
        return -1;
    }
    static UIShopEventItemListing &Row(const UIWindowShopEvent &window, int itemId) {
        return dynamic_cast<UIShopEventItemListing &>(*window._scroller->itemAtIndex(RowOf(window, itemId)));
    }
    UIWindowShopEvent &Open() {
        UIWindowShopEvent::Open(Game::ShopEvents.front().Id);
        time.Advance(1);
        return dynamic_cast<UIWindowShopEvent &>(*ScreenManager::Instance()->Current);
    }
    static int Owned(int id) { return Game::m_Items.GetItemsNoOwned(id); }
};

// Item 364 costs two rare tokens, up to three times. The player has six.
TEST_F(ShopTest, BuysOneThenTheRestAtOnceUntilItIsSoldOut) {
    const UIWindowShopEvent &window = Open();
    const int chest = 364, rare = 332, owned = Owned(chest);
    ASSERT_EQ(Owned(rare), 6);
    const int place = RowOf(window, chest);
    EXPECT_FALSE(Row(window, chest)._useXButton->isVisible());
    Tap(Row(window, chest)._tradeButton);
    EXPECT_EQ(Owned(chest), owned + 1);
    EXPECT_EQ(Owned(rare), 4);
    ASSERT_TRUE(Row(window, chest)._useXButton->isVisible());
    EXPECT_EQ(Row(window, chest)._useXButton->text(), "× 2");
    Tap(Row(window, chest)._useXButton);
    EXPECT_EQ(Owned(chest), owned + 3);
    EXPECT_EQ(Owned(rare), 0);
    const ShopItemDetails &offer = Game::ShopEvents.front().ShopItems[4];
    EXPECT_TRUE(offer.Unavailable());
    EXPECT_FALSE(offer.TradeMultipleUnlocked);
    EXPECT_EQ(RowOf(window, chest), place) << "or another offer would move below the finger";
}

TEST_F(ShopTest, OpensAlsoIfAnotherEventHasItsNumber) {
    Game::ShopEvents.front().Id = Game::m_GameEvents.front().Id;
    EventDoors::OpenFirst(TypeOf(Game::ShopEvents.front()));
    time.Advance(2);
    EXPECT_TRUE(dynamic_cast<UIWindowShopEvent *>(ScreenManager::Instance()->Current));
}

TEST_F(ShopTest, ARefusalChangesNothingAndIsTold) {
    const UIWindowShopEvent &window = Open();
    const std::pair<const char *, QString> refusals[] = {
        {R"({"code":500,"msg":{"errorMessage":"Closed for today"}})", "Closed for today"},
        {R"({"code":409,"msg":{}})", ScriptLocalization::PleaseTryAgainLater()}};
    for (const auto &[reply, reason] : refusals) {
        server.AnswerOnce("city.eventHandler.collectShopItems", reply);
        Tap(Row(window, 251)._tradeButton);
        EXPECT_EQ(Game::ShopEvents.front().ShopItems[1].Purchases, 0) << reply;
        EXPECT_EQ(UINotification::Instance()->_notification->Description(), reason);
        time.Advance(UINotification::DISPLAY_DURATION);
    }
}

TEST_F(ShopTest, OffersStandByWhatThePlayerCanPay) {
    ShopEvent &shop = Game::ShopEvents.front();
    shop.ShopItems[0].Purchases = shop.ShopItems[0].Limit;
    const UIWindowShopEvent &window = Open();
    EXPECT_EQ(RowOf(window, 251), 0) << "the cheapest that is left";
    shop.ShopItems[0].Purchases = 0;

    // 35 common and 7 rare tokens pay for two at 10 and 3 each.
    ShopItemDetails offer;
    offer.RequiredCommonTokens = 10;
    offer.RequiredRareTokens = 3;
    offer.Limit = 20;
    EXPECT_TRUE(offer.CanBePurchased(35, 7));
    EXPECT_EQ(offer.TradeMultipleValue, 2);
    offer.Purchases = 17;
    EXPECT_TRUE(offer.CanBePurchased(100, 100));
    EXPECT_EQ(offer.TradeMultipleValue, 3);
    EXPECT_FALSE(offer.CanBePurchased(100, 2));
    EXPECT_TRUE(offer.TooExpensive(100, 2));
    offer.Purchases = 20;
    EXPECT_FALSE(offer.CanBePurchased(100, 100));
    EXPECT_FALSE(offer.TooExpensive(100, 2));
}

TEST_F(ShopTest, OffersNothingThatOnlyNewerVersionsKnow) {
    const auto countOffers = [](int item, int token) {
        const json::value offer{{"id", 1}, {"items", {{{"id", item}}}}, {"tokens", {{{"id", token}, {"amount", 1}}}}};
        return ShopEvent(json::value{{"shop", json::array{offer}}}).ShopItems.size();
    };
    EXPECT_EQ(countOffers(251, 331), 1);
    EXPECT_EQ(countOffers(99999, 331), 0) << "an offer without a name";
    EXPECT_EQ(countOffers(251, 99999), 0) << "a price that isn't shown";
}

TEST_F(ShopTest, TokensInTheBagLeadToTheShopThatTakesThem) {
    UIWindowInventory::Open(UIWindowInventory::MyItems, Game::m_Items.GetItem(335));
    time.Advance(1);
    QStringList shown;
    const Subscription opened = ScreenManager::Instance()->onScreenShow.Subscribe(
        [&shown](const BaseScreen *screen) { shown += screen->objectName(); });
    Tap(dynamic_cast<UIWindowInventory &>(*ScreenManager::Instance()->Current)._bottomMenu->_useButton);
    time.Advance(1);
    EXPECT_EQ(shown, QStringList("ShopEvent Window")) << "at once, not after the list behind it";
    auto *window = dynamic_cast<UIWindowShopEvent *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_windowTitle->text(), ScriptLocalization::ShopEventTitleChristmas());
    window->Close();
    time.Advance(1);
    ASSERT_TRUE(ScreenManager::Instance()->Current);
    EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), "Events") << "where all of them are";
}

} // namespace
