#include "GameScene.h"
#include "items/ItemDoors.h"
#include "items/bag/UIModalGetUseItemNeeded.h"
#include "items/bag/UIWindowInventory.h"
#include "items/supplies/UIWindowResources.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/PlayerMap.h"
#include "practice/Belongings.h"
#include "quests/QuestDoors.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <ranges>

namespace {

using View = UIWindowInventory::InventoryView;

struct BagTest : GameScene {
    BagTest() { EnterGame(); }

    UIWindowInventory &Open(UIWindowInventory::WindowType type = UIWindowInventory::MyItems, int item = 0) {
        UIWindowInventory::Open(type, Game::m_Items.GetItem(item));
        time.Advance(1);
        return dynamic_cast<UIWindowInventory &>(*ScreenManager::Instance()->Current);
    }
    static bool Has(const UIWindowInventory &window, int id) {
        return std::ranges::find(window.Items(), id, &Item::IntegerId) != window.Items().end();
    }
    static int Owned(int id) { return Game::m_Items.GetItemsNoOwned(id); }
};

// The pages come from the catalogue; what is used up leaves the bag, but not the shop.
TEST_F(BagTest, UsesSeveralAtOnceAndForgetsWhatIsUsedUp) {
    const int silver = 241;
    UIWindowInventory &bag = Open(UIWindowInventory::MyItems, silver);
    UIInventoryBottomMenu &bar = *bag._bottomMenu;
    ASSERT_TRUE(bar.isVisible());
    EXPECT_EQ(bar.SelectedItem().IntegerId(), silver);
    const int owned = Owned(silver);
    ASSERT_GE(owned, 2);
    bar._amount->SetValue(owned - 1);
    Tap(bar._useButton);
    EXPECT_EQ(Owned(silver), 1);
    EXPECT_TRUE(bar.isVisible());
    EXPECT_FALSE(bar._amount->isVisible()) << "there is nothing to choose";
    Tap(bar._useButton);
    EXPECT_FALSE(Has(bag, silver));
    EXPECT_FALSE(bar.isVisible());

    bag.SetView(UIWindowInventory::GoldShop, View::Resources);
    EXPECT_TRUE(Has(bag, silver));

    Game::m_Items.SetPlayerItems(json::value(json::object{{std::to_string(silver), 0}})); // at the next login
    EXPECT_FALSE(Game::Inventory.playerOwnedItemsDict.Contains(silver));
}

TEST_F(BagTest, TheShopSellsForGoldWithAQuestionWhenItIsMuch) {
    const int silver = 241;
    UIWindowInventory &shop = Open(UIWindowInventory::GoldShop, silver);
    UIInventoryBottomMenu &bar = *shop._bottomMenu;
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    const int owned = Owned(silver), price = Game::m_Items.storeItemsDict.Get(silver);
    ASSERT_GT(price, 0);
    bar._amount->SetValue(2);
    Tap(bar._buyButton);
    EXPECT_EQ(Owned(silver), owned + 2);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 2 * static_cast<std::uint32_t>(price));
    EXPECT_TRUE(shop.IsShown());
    Open(UIWindowInventory::GoldShop, 242);
    EXPECT_EQ(bar._amount->Value(), 1) << "two were meant of the other item";

    Open(UIWindowInventory::GoldShop, silver);
    bar._amount->SetValue(1'000'000); // all that the gold buys
    Tap(bar._buyButton);
    auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question);
    EXPECT_EQ(Owned(silver), owned + 2);
    Tap(question->okButton);
    EXPECT_LT(Game::Wallet.m_GoldAmount, static_cast<std::uint32_t>(price));
}

TEST_F(BagTest, NobodyPaysForMoreBookmarksThanThereCanBe) {
    const int bookmarks = 591; // 5 places each
    practice::AddGold(server, 100'000);
    Game::Places.m_BookmarksCapacity = Game::m_MaxBookmarksCapacity - 20;
    UIInventoryBottomMenu &bar = *Open(UIWindowInventory::GoldShop, bookmarks)._bottomMenu;
    bar._amount->SetValue(1'000);
    Tap(bar._buyButton);
    EXPECT_EQ(Owned(bookmarks), 4);
    Tap(bar._buyButton);
    EXPECT_EQ(Owned(bookmarks), 4) << "but says why not";
    Tap(bar._switchButton);
    Tap(bar._useButton);
    Tap(Component::FindFirst<UIWindowResources>()->_useButton);
    EXPECT_EQ(Owned(bookmarks), 3);
}

// Some names differ only at their end: how much time an item saves. The last language is English.
TEST_F(BagTest, NamesItemsWholeInEveryLanguage) {
    UIInventoryBottomMenu &bar = *Open()._bottomMenu;
    for (const TranslationFile::Language &language : std::views::reverse(Localization::Languages())) {
        Localization::SetLanguage(language.name);
        for (const auto &[id, data] : Game::m_Items.allItemsDict) {
            bar.Setup({.Item = Item{data}});
            EXPECT_FALSE(bar._itemTitle->truncated()) << bar._itemTitle->text().toStdString();
        }
    }
}

TEST_F(BagTest, NewThingsAreMarkedUntilTheyWereSeen) {
    const int silverKeys = 103;
    Game::Inventory.RecentItems.clear();
    UIWindowInventory &bag = Open();
    bag.SetView(UIWindowInventory::MyItems, View::SpeedUps);
    server.Push("onRefreshItems", R"({"items":{"103":500}})");
    time.Advance(1);
    EXPECT_TRUE(Game::Inventory.RecentItems.Contains(silverKeys));
    bag.SetView(UIWindowInventory::GoldShop, View::SpeedUps);
    time.Advance(3);
    EXPECT_TRUE(Game::Inventory.RecentItems.Contains(silverKeys)) << "not seen in the bag yet";
    bag.Close();
    time.Advance(1);
    ItemDoors::OpenBag(); // on their page
    time.Advance(4);
    EXPECT_FALSE(Game::Inventory.RecentItems.Contains(silverKeys));

    const int castleLook = 612;
    server.Push("onRefreshItems", R"({"items":{"103":502,"612":1}})");
    time.Advance(1);
    EXPECT_FALSE(Game::Inventory.RecentItems.Contains(castleLook)) << "the bag never shows it";
    server.Push("onRefreshItems", R"({"items":{"103":1}})"); // the others were used outside of the bag
    time.Frame();
    EXPECT_EQ(Game::Inventory.RecentItems.Get(silverKeys), 1);

    for (const auto &[id, data] : Game::m_Items.allItemsDict) Game::m_Items.RefreshOwnedItem(id, Owned(id) + 1);
    bag.SetView(UIWindowInventory::MyItems, View::Special);
    const auto lookFrom = [&](qreal y) {
        bag._scroller->setContentY(y);
        bag._scroller->forceLayout();
        time.Advance(5);
        return Game::Inventory.RecentItems.size();
    };
    const auto below = lookFrom(bag._scroller->contentY());
    EXPECT_LT(lookFrom(bag._scroller->contentY() + bag._scroller->cellHeight()), below)
        << "the next row was ready before";
}

TEST_F(BagTest, WhatIsNeededIsUsedOrSold) {
    std::string log;
    const auto need = [&](const char *kind) {
        ItemDoors::UseOrGet(kind, "It takes an item.", [&](const Item &item, bool isBought) {
            log += item.itemData->ServerCategory.toStdString() + (isBought ? " bought " : " used ");
        });
        time.Advance(1);
        return dynamic_cast<UIModalGetUseItemNeeded *>(ScreenManager::Instance()->Current);
    };
    const int recall = Game::m_Items.FindItem("marchRecall")->IntegerId();
    Game::Inventory.playerOwnedItemsDict[recall] = 1;
    EXPECT_FALSE(need("marchRecall"));
    EXPECT_EQ(log, "marchRecall used ");

    Game::Inventory.playerOwnedItemsDict.Remove(recall);
    Game::m_Items.storeItemsDict[recall] = 50;
    UIModalGetUseItemNeeded *modal = need("marchRecall");
    ASSERT_TRUE(modal);
    Tap(modal->_okButton);
    EXPECT_EQ(log, "marchRecall used marchRecall bought ");
    EXPECT_FALSE(modal->IsShown());

    modal = need("marchRecall");
    practice::AddItems(server, std::to_string(recall), 1); // in a pack from the store
    time.Advance(1);
    EXPECT_FALSE(modal->IsShown()) << "another one would be paid for";

    Game::Inventory.playerOwnedItemsDict.Remove(recall);
    practice::AddGold(server, 51 - practice::Gold(server)); // almost all of it: asks first
    Tap(need("marchRecall")->_okButton);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    practice::AddItems(server, std::to_string(recall), 1);
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>()) << "nor while the game asks for the gold";

    Game::Inventory.playerOwnedItemsDict.Remove(recall);
    Game::m_Items.storeItemsDict.Remove(recall);
    EXPECT_FALSE(need("marchRecall")) << "nobody sells it";
    EXPECT_EQ(log, "marchRecall used marchRecall bought ");
}

// An item that brings VIP quests requires active VIP.
TEST_F(BagTest, QuestsOfVipPlayersTakeVip) {
    const int dailyQuests = 272, vipQuests = 274;
    for (const int item : {dailyQuests, vipQuests}) Game::Inventory.playerOwnedItemsDict[item] = 1;
    const auto asked = [&](int item = vipQuests) {
        Tap(Open(UIWindowInventory::MyItems, item)._bottomMenu->_useButton);
        auto *popup = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        const QString title = popup ? popup->header->text() : QString();
        if (popup) Tap(popup->cancelButton);
        return title;
    };
    EXPECT_EQ(asked(), ScriptLocalization::refreshMissionsRedirectPopupTitle());
    Game::Store.VipState.IsActive = false;
    EXPECT_EQ(asked(), ScriptLocalization::VipInactivePopupTitle());
    ScreenManager::Instance()->HideAll();
    QuestDoors::OpenMissions(); // where the item is used at once
    time.Advance(1);
    EXPECT_EQ(asked(), ScriptLocalization::VipInactivePopupTitle());
    Game::Store.VipState.IsActive = true;
    Game::Store.VipState.Level = 6;
    EXPECT_EQ(asked(dailyQuests), ScriptLocalization::Warning()) << "the old ones could be collected at once";
}

} // namespace
