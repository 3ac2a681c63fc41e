#include "GameScene.h"
#include "bonuses/Booster.h"
#include "items/ItemEvents.h"
#include "items/bag/UIModalItemInformation.h"
#include "items/supplies/UIWindowResources.h"
#include "items/supplies/UIWindowSpecificInventory.h"
#include "practice/Belongings.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"

namespace {

struct ItemWindowsTest : GameScene {
    ItemWindowsTest() { EnterGame(); }

    UIWindowResources *OpenResources(int type, int quantity) {
        ResourcesWindow::Open(type, quantity);
        time.Advance(1);
        return Component::FindFirst<UIWindowResources>();
    }
    UIWindowSpecificInventory *OpenItems(const std::function<void(UIWindowSpecificInventory &)> &prepare) {
        ScreenManager::Instance()->OpenScreen<UIWindowSpecificInventory>("Specific Inventory", prepare);
        time.Advance(1);
        return Component::FindFirst<UIWindowSpecificInventory>();
    }
    static UISpecificInventoryItem *Row(UIWindowSpecificInventory *window, int i) {
        return dynamic_cast<UISpecificInventoryItem *>(window->_scroller->itemAtIndex(i));
    }
};

TEST_F(ItemWindowsTest, WhatIsMissingIsUsedAndBoughtInOneStep) {
    const std::uint64_t silver = Game::ResourceAmount(ResourcesTypes::SILVER);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    auto *window = OpenResources(ResourcesTypes::SILVER, 25000);
    EXPECT_EQ(window->_amount->text(), "25,000");
    EXPECT_EQ(window->_scroller->RowCount(), 3); // two rows for the store, one for the player's own
    EXPECT_EQ(window->_getAndUseButtonItemCost->text(), "75");
    EXPECT_EQ(window->_itemDescription->text(), "You own: 3 × Small Resource Chest") << "with silver in them";
    window->_getAndUseButton->Click();
    EXPECT_TRUE(window->_getAndUseButton->loading()) << "a second tap would pay again";
    time.Advance(1);
    EXPECT_NEAR(static_cast<double>(Game::ResourceAmount(ResourcesTypes::SILVER) - silver), 25000, 200);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 75);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(241), 0);
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);

    OpenResources(ResourcesTypes::SILVER, 25000)->_getAndUseButton->Click();
    window->Close();
    EXPECT_TRUE(OpenResources(ResourcesTypes::FOOD, 500)) << "when the reply for the silver is there";
}

TEST_F(ItemWindowsTest, WhatIsOnItsWayIsNotBoughtAgain) {
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    auto *window = OpenResources(ResourcesTypes::SILVER, 25000);
    server.connector.delay = 2;
    window->_getAndUseButton->Click();
    window->Close();
    time.Advance(0.5);
    OpenResources(ResourcesTypes::SILVER, 24990);
    EXPECT_TRUE(window->_getAndUseButton->loading());
    server.connector.delay = 0;
    time.Advance(4);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 75);
    EXPECT_FALSE(window->IsShown()) << "nothing is missing any more";
}

TEST_F(ItemWindowsTest, WhatIsMissingChangesByItself) {
    auto *window = OpenResources(ResourcesTypes::SILVER, 25000);
    const auto change = [this](int by) {
        practice::AddResource(server, "5", by);
        time.Advance(1.5);
    };
    change(-10000); // a raid
    EXPECT_EQ(window->_amount->text(), "35,000");
    change(25000);
    EXPECT_EQ(window->_amount->text(), "10,000");
    change(11000);
    EXPECT_FALSE(window->IsShown());

    practice::AddStamina(server, -100);
    time.Advance(1);
    ResourcesWindow::Open("heroStamina", 20);
    time.Advance(1);
    EXPECT_TRUE(window->IsShown());
    time.Advance(60);
    EXPECT_FALSE(window->IsShown()) << "it recovers";
}

TEST_F(ItemWindowsTest, NobodyPaysForWhatAGiftBringsMeanwhile) {
    const auto closesWithGift = [this](Button *buy, const Label *price, const char *gift) {
        Game::Wallet.m_GoldAmount = price->text().toUInt(); // all of it, so that the price has to be confirmed
        buy->Click();
        time.Advance(1);
        EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 2);
        practice::AddItems(server, gift, 1);
        time.Advance(1);
        EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 1) << gift << ": the question closes";
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    };
    auto *resources = OpenResources(ResourcesTypes::SILVER, 25000);
    closesWithGift(resources->_getAndUseButton, resources->_getAndUseButtonItemCost, "243");

    auto *window = OpenItems([](auto &screen) { screen.SetAsSpecialItems(13, *Game::m_Items.GetItem(301)); });
    closesWithGift(Row(window, 0)->_goldActionButton, Row(window, 0)->_itemCost, "301"); // 12 are there

    practice::AddItems(server, "251", -Game::m_Items.GetItemsNoOwned(251));
    time.Advance(1);
    OpenItems([](auto &screen) { screen.SetAsVipItems("vipPoints"); });
    Tap(Row(window, 0)->_goldActionButton);
    closesWithGift(window->_bottomMenu->_buyButton, window->_bottomMenu->_buyButtonItemCost, "251");
}

TEST_F(ItemWindowsTest, AnyAmountCanBeChosen) {
    auto *window = OpenResources(ResourcesTypes::STONE, 0); // owned: 30 of 1,000 and 12 of 10,000
    EXPECT_EQ(window->_amount->text(), "15,000");
    EXPECT_FALSE(window->_getAndUseButton->isVisible());
    Tap(window->_increaseButton);
    EXPECT_EQ(window->_amount->text(), "23,000");
    Tap(window->_decreaseButton);
    EXPECT_EQ(window->_amount->text(), "12,000");
    int changes = 0;
    const auto counting = QObject::connect(window->_amount, &Label::textChanged, [&changes] { ++changes; });
    server.Push("onRefreshGold", R"({"gold":{"amount":99999}})"); // a gift
    time.Advance(1);
    EXPECT_EQ(changes, 0) << "a button takes no tap while its price changes";
    QObject::disconnect(counting);
    server.AnswerOnce("city.cityHandler.useItems", R"({"code":500,"msg":{}})");
    Tap(window->_useButton);
    EXPECT_EQ(window->_amount->text(), "12,000") << "as the player has set it";
    Tap(window->_useButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(201), 28);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(202), 11);
    EXPECT_TRUE(window->IsShown());
    EXPECT_EQ(window->_amount->text(), "12,000") << "whoever taps on uses as much again";

    Game::Inventory.playerOwnedItemsDict.clear();
    GameManager::OnRefreshPlayerItems();
    EXPECT_EQ(window->_amount->text(), "0") << "what costs gold is not offered in the same place";
    EXPECT_FALSE(window->_getAndUseButton->isVisible());
    Tap(window->_increaseButton);
    EXPECT_TRUE(window->_getAndUseButton->isVisible());

    Game::Wallet.m_GoldAmount = 0;
    Game::Inventory.playerOwnedItemsDict.clear();
    Game::Inventory.playerOwnedItemsDict[351] = 2;
    window->SetWindowForResources(ResourcesTypes::IRON, 0, false);
    EXPECT_TRUE(window->_noItemsHolder->isVisible());
    EXPECT_EQ(window->_itemDescription->text(), "You own: 2 × Small Resource Chest") << "nobody has to buy gold";
    EXPECT_FALSE(window->_useButton->isVisible());
}

TEST_F(ItemWindowsTest, LessCanBeChosenAlsoIfTheItemsAreOfVeryDifferentSizes) {
    server.Push("onRefreshItems", R"({"items":{"201":3,"202":0,"204":1}})"); // 1,000 and the largest
    auto *window = OpenResources(ResourcesTypes::STONE, 0);
    const QString before = window->_amount->text();
    Tap(window->_decreaseButton);
    EXPECT_NE(window->_amount->text(), before);
}

TEST_F(ItemWindowsTest, AnItemThatAnUpgradeTakesIsBought) {
    auto *window = OpenItems([](auto &screen) { screen.SetAsSpecialItems(40, *Game::m_Items.GetItem(301)); });
    EXPECT_EQ(window->_ownedText->text(), "Upgrade Scrolls: 12 / 40");
    ASSERT_EQ(window->_scroller->RowCount(), 1);
    Button *buy = Row(window, 0)->_goldActionButton;
    buy->Click();
    EXPECT_TRUE(buy->loading()) << "a second tap would pay again";
    time.Advance(1);
    EXPECT_EQ(window->_ownedText->text(), "Upgrade Scrolls: 13 / 40");
    const QString spent = buy->spends();
    practice::AddItems(server, "301", 27);
    time.Advance(1);
    EXPECT_NE(buy->spends(), spent) << "a tap too many would buy another one";
}

TEST_F(ItemWindowsTest, VipPointsAreUsedSeveralAtATime) {
    const std::uint32_t points = Game::Store.VipState.Points;
    auto *window = OpenItems([](auto &screen) { screen.SetAsVipItems("vipPoints"); });
    Tap(Row(window, 0)->_actionButton);
    window->_bottomMenu->_amount->SetValue(5);
    window->_bottomMenu->_amount->inputField->setText("7");
    GameManager::OnRefreshPlayerItems();
    EXPECT_EQ(window->_bottomMenu->_amount->inputField->text(), "7") << "what the player is typing";
    Tap(window->_bottomMenu->_useButton);
    EXPECT_EQ(Game::Store.VipState.Points, points + 500);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(251), 6);
    EXPECT_EQ(window->_bottomMenu->SelectedItem().Amount, 6);

    practice::AddItems(server, "251", -6);
    time.Advance(1);
    EXPECT_FALSE(window->_bottomMenu->isVisible());
    Tap(Row(window, 0)->_goldActionButton);
    EXPECT_TRUE(window->_bottomMenu->_buyButton->isVisible());
    practice::AddItems(server, "251", 2); // a gift
    time.Advance(1);
    EXPECT_FALSE(window->_bottomMenu->_buyButton->isVisible()) << "the player has some now";
    EXPECT_TRUE(window->_bottomMenu->_useButton->isVisible());
}

TEST_F(ItemWindowsTest, ABoostLeadsToTheVipShopOnlyIfThePlayerCanBuyItThere) {
    constexpr int boost = 851, position = 5; // three a week, from VIP level 4 on
    Game::m_Items.RefreshOwnedItem(boost, 0);
    auto *window = OpenItems([](auto &screen) { screen.SetAsBoosterItems("staminaRecoverySpeedBooster"); });
    for (const auto &[level, bought, isSold] :
         {std::tuple(4, 2, true), std::tuple(4, 3, false), std::tuple(3, 0, false)}) {
        Game::Store.VipState.Level = static_cast<std::uint32_t>(level);
        Game::Inventory.playerVipShopItemsDict[position] = bought;
        GameManager::OnUpdateVipShop();
        EXPECT_EQ(Row(window, 0)->_actionButton->isVisible(), isSold) << level << ", " << bought;
    }
}

TEST_F(ItemWindowsTest, OneBoostIsUsedAtATime) {
    server.Push("onRefreshItems", R"({"items":{"805":1,"806":1}})");
    time.Advance(1);
    auto *window = OpenItems([](auto &screen) { screen.SetAsBoosterItems("woodProductionBooster"); });
    server.connector.delay = 3;
    for (int i : {0, 1}) Tap(Row(window, i)->_actionButton);
    time.Advance(6);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), 1) << "the second would replace the first";
}

TEST_F(ItemWindowsTest, ABoostIsNotBoughtInPlaceOfOneThatHasJustBegun) {
    const char *boost = "woodProductionBooster";
    Game::ActiveBoosts.clear();
    Game::Inventory.playerOwnedItemsDict.clear();
    auto *window = OpenItems([=](auto &screen) { screen.SetAsBoosterItems(boost); });
    Game::Wallet.m_GoldAmount = Row(window, 0)->_itemCost->text().toUInt(); // so that the price has to be confirmed
    Tap(Row(window, 0)->_goldActionButton);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 2);
    Game::AddActiveBoost(Booster(600000, 50, boost, false));
    GameManager::OnRefreshActiveBoosts();
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0) << "neither the question nor the list is of use";
}

TEST_F(ItemWindowsTest, ABoostThatBeginsClosesItsWindow) {
    Game::ActiveBoosts.clear();
    auto *window = OpenItems([](auto &screen) { screen.SetAsBoosterItems("foodProductionBooster"); });
    EXPECT_EQ(window->_scroller->RowCount(), 2);
    server.Push("onRefreshCastleState", R"({"finishAt":"2100-01-01T00:00:00.000Z"})");
    time.Advance(1);
    EXPECT_TRUE(window->IsShown()) << "the player didn't come for the shield";
    server.connector.delay = 2;
    Button *use = Row(window, 0)->_actionButton;
    Tap(use);
    EXPECT_TRUE(use->loading()) << "a second tap would use another one";
    time.Advance(2);
    EXPECT_EQ(Game::ActiveBoosts.size(), 2);
    EXPECT_FALSE(window->IsShown());

    OpenItems([](auto &screen) { screen.SetAsBoosterItems("foodProductionBooster"); });
    server.Push("onPeaceShieldExpired", "{}");
    time.Advance(1);
    EXPECT_TRUE(window->IsShown()) << "only another boost has ended";
}

TEST_F(ItemWindowsTest, APrizeShowsWhatIsInIt) {
    UIDisplayAmountItem tile;
    tile.SetData(*Game::m_Items.GetItem(351), 1);
    tile.Click();
    time.Advance(1);
    const auto *modal = Component::FindFirst<UIModalItemInformation>();
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_itemsSelector->wagonItemsRoot->RowCount(), 5);
    EXPECT_FALSE(modal->_itemsSelector->_useButton->isVisible()) << "it is not won yet";

    tile.SetData(ItemModel{"99999", 3}); // known only to a newer game
    EXPECT_EQ(tile.icon(), "question") << "a reused tile forgets the prize before";
    EXPECT_EQ(tile.amount(), "3");

    Game::m_Items.GetItemConfig(61)->Quantity = 100; // gold, where a reward doesn't tell how much
    tile.SetData(ItemModel::Gold(500));
    EXPECT_EQ(tile.amount() + tile.caption(), "500");
}

} // namespace
