#include "GameScene.h"
#include "account/profile/ProfileContent.h"
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "items/ItemCommands.h"
#include "items/ItemDoors.h"
#include "items/boosters/UIWindowBoosters.h"
#include "items/supplies/UIWindowSpecificInventory.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/OwnMarches.h"
#include "practice/Belongings.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/StoreOffers.h"
#include "store/window/UIWindowStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

// The effects of items in the practice world.
struct ItemEffectsTest : GameScene {
    ItemEffectsTest() { EnterGame(); }

    static int Owned(int id) { return Game::m_Items.GetItemsNoOwned(id); }
    void Use(int id, const GameManager::ItemUse &use = {}) {
        if (Owned(id) < 1) practice::AddItems(server, std::to_string(id), 1);
        time.Advance(1);
        GameManager::UseItem(*Game::m_Items.GetItem(id), use);
        time.Advance(2);
    }
};

TEST_F(ItemEffectsTest, TheCastleGrowsAtOnceOrTheItemStays) {
    const int toLevel10 = 161, toLevel20 = 162;
    const int castle = Game::GetBuildingLevel(BuildingsTypes::CASTLE);
    ASSERT_GT(castle, 10);
    Use(toLevel10);
    EXPECT_EQ(Owned(toLevel10), 1) << "it is larger already";
    for (json::value &building : server.world.player["buildings"].as_array())
        if (building.is_object()) building.as_object()["level"] = std::max(19, castle);
    json::object &construction = server.world.player["upgradeTimer"].as_object();
    construction["tile_id"] = 0, construction["type_id"] = 1, construction["level"] = castle + 1;
    Use(toLevel20);
    PassHours(1000);
    EXPECT_EQ(server.world.player["buildings"].at(0).at("level"), 20) << "whatever was under construction";
    EXPECT_EQ(Game::GetBuildingLevel(BuildingsTypes::CASTLE), 20);
    EXPECT_EQ(Owned(toLevel20), 0);
    EXPECT_FALSE(Game::City.ItemUpgradeCastleInUse);
}

TEST_F(ItemEffectsTest, NobodyLosesATeleportToALargerCastleUnasked) {
    const int toLevel10 = 161;
    server.Push("onRefreshBuildings", "[[0,1,5]]");
    practice::AddItems(server, "154", 1); // for beginners
    Use(toLevel10);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
}

TEST_F(ItemEffectsTest, ANewVipLevelIsAnnouncedInsteadOfThePointsThatHaveBroughtIt) {
    const int points = 251;
    ScreenManager::Instance()->OpenScreen("Modal - Support"); // the level is celebrated only after leaving it
    server.world.player["vip"].as_object()["points"] = 2150;
    for (const char *notice : {"VIP level 5", "Success!"}) {
        Use(points);
        EXPECT_EQ(UINotification::Instance()->_notification->Title(), notice);
    }
}

TEST_F(ItemEffectsTest, APackTurnsIntoWhatIsInIt) {
    const int pass = 305, pack = 306, passes = Owned(pass);
    practice::AddItems(server, std::to_string(pack), 2);
    time.Advance(1);
    EXPECT_EQ(Owned(pass), passes + 2 * 25);
}

TEST_F(ItemEffectsTest, AResearchIsFinishedOnce) {
    const int item = 164, research = 38;
    server.world.events["onRefreshResearches"].as_object().erase("38");
    server.Push("onRefreshResearches", R"({"38":0})");
    Use(item);
    EXPECT_EQ(Game::GetResearchLevel(research), 1);
    Use(item);
    EXPECT_EQ(Owned(item), 1) << "it is known already";
}

TEST_F(ItemEffectsTest, TheCityMovesSomewhere) {
    const GridPosition before = Game::m_User->GridPosition();
    Game::Marches.Armies.clear();
    GameManager::GoToMapCoordinates({100, 100}, 112);
    Use(156);
    EXPECT_NE(Game::m_User->GridPosition(), before);
    EXPECT_EQ(KingdomGridHandler::Instance()->currentGridRefferencePoint, QPointF(Game::m_User->GridPosition()));

    ItemDoors::OpenBag();
    practice::AddItems(server, "156", 1);
    time.Advance(1);
    GameManager::UseItem(*Game::m_Items.GetItem(156));
    time.Advance(0.3);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0) << "another tap would use another teleport";
}

TEST_F(ItemEffectsTest, NobodyWithoutAlliesSummonsAFort) {
    const int fortMap = 158;
    Game::m_User->AllianceId = 0;
    Use(fortMap);
    EXPECT_EQ(Owned(fortMap), 1);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
}

TEST_F(ItemEffectsTest, ALateReplyLeavesThePlayerWhoDoesSomethingElseAlone) {
    const int fortMap = 158, teleport = 156, skillReset = 283;
    Game::Marches.Armies.clear();
    for (const int item : {fortMap, teleport, skillReset}) {
        practice::AddItems(server, std::to_string(item), 1);
        ItemDoors::OpenBag();
        time.Advance(1);
        const int owned = Owned(item);
        auto *button = ScreenManager::Instance()->Current->findChild<Button *>();
        ASSERT_TRUE(button);
        server.connector.delay = 2;
        GameManager::UseItem(*Game::m_Items.GetItem(item), {.button = button});
        time.Advance(1);
        ScreenManager::Instance()->HideAll();
        ScreenManager::Instance()->OpenScreen("User Profile");
        time.Advance(6);
        server.connector.delay = 0;
        EXPECT_EQ(Owned(item), owned - 1);
        EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 1) << item;
    }
}

TEST_F(ItemEffectsTest, ANameIsGivenToOnePlayerOnly) {
    const int item = 285;
    Use(item, {.info = "Bertram"});
    EXPECT_NE(Game::m_User->Name, "Bertram");
    EXPECT_EQ(Owned(item), 1);
    GameManager::OpenProfile(PlayerProfileModal::PlayerName);
    ItemDoors::OpenBag();
    Use(item, {.info = "Roswitha"});
    EXPECT_EQ(Game::m_User->Name, "Roswitha");
    EXPECT_EQ(Owned(item), 0);
    EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), "Inventory") << "what the player has opened since";
}

TEST_F(ItemEffectsTest, PiecesFromAChestAreThereForCommanders) {
    const auto pieces = [] {
        int count = 0;
        for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems) count += piece.ItemsOwned;
        return count;
    };
    const int before = pieces();
    Use(361);
    EXPECT_GT(pieces(), before);
}

TEST_F(ItemEffectsTest, TheVipShopSellsOnlySoMuch) {
    const std::vector<Item> offers = Game::m_Items.GetVipShopItems();
    const auto offer = std::ranges::find(offers, 1u, [](const Item &item) { return item.VipShopDetails->Position; });
    ASSERT_NE(offer, offers.end());
    const int left = static_cast<int>(offer->VipShopDetails->AvailableAmount()), owned = Owned(offer->IntegerId());
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    const auto buy = [&](int amount) {
        GameManager::PurchaseVipShopItem(*offer, static_cast<uint>(amount));
        time.Advance(1);
    };
    buy(left);
    EXPECT_EQ(Owned(offer->IntegerId()), owned + left);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - static_cast<std::uint32_t>(left) * offer->VipShopDetails->Price);
    buy(1);
    EXPECT_EQ(Owned(offer->IntegerId()), owned + left) << "sold out";
}

// Boosts that aren't sold separately lead to the pack that contains them.
TEST_F(ItemEffectsTest, ABoostWorksOnceAndOnlyUntilItsEnd) {
    const int eightHours = 805, wholeDay = 806; // 20% more wood
    const auto hourly = [] { return Game::getResource(ResourcesTypes::WOOD)->OverallHourlyIncome; };
    const std::uint32_t before = hourly();
    Use(eightHours);
    const std::uint32_t raised = hourly();
    EXPECT_GT(raised, before);
    practice::AddItems(server, std::to_string(wholeDay), 1);
    time.Advance(1);
    GameManager::UseItem(*Game::m_Items.GetItem(wholeDay));
    time.Advance(1);
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    PassHours(9 * 3600);
    EXPECT_EQ(hourly(), raised);
    PassHours(15 * 3600);
    EXPECT_EQ(hourly(), before);
}

TEST_F(ItemEffectsTest, ABoostMayComeWithAPack) {
    const QString boost = "constructionSpeedBooster";
    const auto rows = [&] {
        std::string kinds;
        for (const Item &item : Game::m_Items.GetMyAndStoreItems(boost))
            kinds += item.ItemKind == ItemKind::PromoPackItem ? "pack " : "other ";
        return kinds;
    };
    for (const Item &item : Game::m_Items.GetMyItems(boost))
        Game::Inventory.playerOwnedItemsDict.Remove(item.IntegerId());
    EXPECT_EQ(rows(), "pack ");
    ScreenManager::Instance()->OpenScreen<UIWindowSpecificInventory>(
        "Specific Inventory", [&](UIWindowSpecificInventory &window) { window.SetAsBoosterItems(boost); });
    time.Advance(1);
    auto &window = dynamic_cast<UIWindowSpecificInventory &>(*ScreenManager::Instance()->Current);
    window._scroller->forceLayout();
    const auto *row = dynamic_cast<UISpecificInventoryItem *>(window._scroller->itemAtIndex(0));
    ASSERT_TRUE(row);
    EXPECT_EQ(row->_actionButton->text(), ScriptLocalization::ItemGoToStoreButton());
    EXPECT_TRUE(row->_itemDescription->text().contains("Builder's Pack"));
    Game::ActiveBoosts.clear();
    row->_actionButton->Click();
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowStore>()) << "without a question about the running construction";
    for (IAPStoreProduct &pack : Game::m_InAppPurchaseStoreItems) pack.IsHidden = true;
    EXPECT_EQ(rows(), "") << "players wouldn't find it in the store";
    Game::m_InAppPurchaseStoreItems.clear();
    EXPECT_EQ(rows(), "");
}

} // namespace
