#include "GameScene.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/gifts/UIModalAllianceGifts.h"
#include "alliances/help/UIModalAllianceHelpRequests.h"
#include "alliances/store/UIModalAllianceWarehouse.h"
#include "alliances/store/UIWindowAllianceStore.h"
#include "alliances/window/AllianceContent.h"
#include "city/BuildingsTypes.h"
#include "city/CityCommands.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "practice/World.h"
#include "state/PlayerTest.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct GiftRecordTest : PlayerTest {
    static AllianceGift Read(const char *json) {
        AllianceGift gift;
        gift.Read(ParseJson(json).get());
        return gift;
    }
    static std::string StateOf(const AllianceGift &gift) {
        return std::string(gift.IsAvailable ? "available " : "") + (gift.IsCollected ? "collected " : "")
               + (gift.IsExpired ? "expired " : "") + gift.Reward().toStdString();
    }
};

TEST_F(GiftRecordTest, TellsWhatIsInAGiftOnceItIsOpen) {
    const struct {
        const char *gift, *state;
    } cases[] = {
        {R"({"status":"available","reward":{"loyaltyPoints":1500}})", "available "},
        {R"({"status":"collected","reward":{"loyaltyPoints":1500}})", "collected 1,500 Alliance Points"},
        {R"({"status":"available","giftType":100,"reward":{"gold":2500}})", "available 2,500 Gold"},
        {R"({"status":"available","giftType":100})", "available "},
        {R"({"status":"available","expireAt":"2024-03-04T23:00:00.000Z"})", "expired "},
        {R"({"status":"collected","expireAt":"2024-03-04T23:00:00.000Z"})", "collected "},
        {R"({"status":"expired","expireAt":"2024-03-06T00:00:00.000Z"})", ""},
        {R"({"status":"lost"})", ""},
    };
    for (const auto &[gift, state] : cases) EXPECT_EQ(StateOf(Read(gift)), state) << gift;
    EXPECT_EQ(Read(R"({"status":"available"})").PackId, -1);
    EXPECT_EQ(Read(R"({"status":"available","packId":0})").PackId, 0);
}

struct AllianceWindowsTest : GameScene {
    AllianceWindowsTest() {
        server.world.player["allianceGifts"].at(4).as_object()["expireAt"] = practice::ServerTime(3600);
        EnterGame();
    }

    template<class Panel> Panel &Open(AllianceWindowType type) {
        AllianceDoors::OpenAlliance(type);
        time.Advance(2);
        return *Component::FindFirst<Panel>();
    }
    template<class Row> static Row *RowAt(ScrollList *list, int index) {
        list->forceLayout(); // needed without a QQuickWindow
        return dynamic_cast<Row *>(list->itemAtIndex(index));
    }
};

TEST_F(AllianceWindowsTest, GiftsAreOpenedAndClearedAway) {
    const auto gifts = [] {
        std::string text;
        for (const AllianceGift &gift : Game::OwnAlliance.PlayerAllianceGifts)
            text += std::to_string(gift.ID) + (gift.IsAvailable ? " " : gift.IsCollected ? "o " : "x ");
        return text;
    };
    auto &panel = Open<UIModalAllianceGifts>(AllianceWindowType::AllianceGifts);
    EXPECT_EQ(gifts(), "1 2 3 4 5 6x 7o ");
    auto *first = RowAt<UIComponentAllianceGift>(panel._scroller, 0);
    ASSERT_TRUE(first);
    const QString buyer = first->_buyer->text();
    EXPECT_TRUE(buyer.contains("Bertram")) << buyer.toStdString();
    const int owned = Game::m_Items.GetItemsNoOwned(103);
    Tap(first->_actionButton);
    EXPECT_EQ(gifts(), "2 3 4 5 6x 7o 1o ");
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(103), owned + 1);
    EXPECT_EQ(Utils::WithoutIdleIsolation(Game::OwnAlliance.PlayerAllianceGifts.back().GetGiftInfo()), buyer)
        << "the reply doesn't tell";

    server.AnswerOnce("city.allianceHandler.collectGift", R"({"code":409})");
    Tap(RowAt<UIComponentAllianceGift>(panel._scroller, 0)->_actionButton);
    EXPECT_EQ(gifts(), "2 3 4 5 6x 7o 1o ");

    time.Advance(3600);
    EXPECT_EQ(gifts(), "2 3 4 5x 6x 7o 1o ") << "its time is over";
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(panel._collectAllButton);
    EXPECT_EQ(gifts(), "5x 6x 7o 1o 2o 3o 4o ");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 250);
    Tap(panel._clearAllButton);
    EXPECT_EQ(gifts(), "");
    EXPECT_TRUE(panel._noGiftsText->isVisible());
}

TEST_F(AllianceWindowsTest, NoGiftIsOpenedOrClearedTwice) {
    auto &panel = Open<UIModalAllianceGifts>(AllianceWindowType::AllianceGifts);
    const auto button = [&](int row) { return RowAt<UIComponentAllianceGift>(panel._scroller, row)->_actionButton; };
    server.connector.delay = 2;
    button(0)->Click();
    EXPECT_TRUE(panel._collectAllButton->loading() && panel._clearAllButton->loading());
    EXPECT_FALSE(button(1)->loading()) << "players who open one after another needn't wait";
    time.Advance(1);
    button(1)->Click();
    time.Advance(1.5);
    EXPECT_EQ(Game::OwnAlliance.PlayerAllianceGifts.back().ID, 1u) << "opened";
    EXPECT_TRUE(button(0)->loading()) << "the second gift is now the first";
    EXPECT_FALSE(button(1)->loading());
    time.Advance(3);
    for (Button *tapped : {panel._collectAllButton, panel._clearAllButton}) {
        tapped->Click();
        for (const Button *other : {button(0), button(1), panel._collectAllButton, panel._clearAllButton})
            EXPECT_TRUE(other->loading()) << "while " << tapped->text().toStdString() << " waits";
        time.Advance(3);
        EXPECT_FALSE(tapped->loading());
    }
    EXPECT_TRUE(Game::OwnAlliance.PlayerAllianceGifts.empty());
}

TEST_F(AllianceWindowsTest, AllGiftsAtOnceTakeVip) {
    auto &panel = Open<UIModalAllianceGifts>(AllianceWindowType::AllianceGifts);
    const auto question = [&] {
        Tap(panel._collectAllButton);
        return dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    };
    Game::Store.VipState.Level = 1;
    UIWindowGeneralPopup *popup = question();
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->header->text(), "VIP level 4") << "can do it";
    Tap(popup->okButton);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("VIP"));
    ScreenManager::Instance()->Hide();
    time.Advance(1);

    Game::Store.VipState.Level = 4;
    Game::Store.VipState.IsActive = false;
    popup = question();
    ASSERT_TRUE(popup);
    Tap(popup->okButton);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Specific Inventory"));
    EXPECT_EQ(Sent("city.allianceHandler.collectAllGifts"), "nothing");
}

TEST_F(AllianceWindowsTest, HelpGoesToOthersAndBringsPoints) {
    auto &panel = Open<UIModalAllianceHelpRequests>(AllianceWindowType::HelpRequests);
    const std::size_t own = Game::m_UserHelpRequests.size();
    ASSERT_GT(own, 0u);
    EXPECT_FALSE(RowAt<UIComponentAllianceHelp>(panel._scroller, 0)->_helpButton->isVisible()) << "the player's own";
    const std::size_t others = Game::AllianceHelpRequests.size();
    const int points = Game::OwnAlliance.m_AlliancePoints;
    Tap(RowAt<UIComponentAllianceHelp>(panel._scroller, static_cast<int>(own))->_helpButton);
    EXPECT_EQ(Game::AllianceHelpRequests.size(), others - 1);
    EXPECT_GT(Game::OwnAlliance.m_AlliancePoints, points);
    server.AnswerOnce("city.cityHandler.helpAll", R"({"code":500})");
    Tap(panel._helpAllButton);
    EXPECT_EQ(Game::AllianceHelpRequests.size(), others - 1) << "they still wait for help";
    Tap(panel._helpAllButton);
    EXPECT_EQ(Game::AllianceHelpRequests.size(), 0u);
    EXPECT_EQ(Game::m_UserHelpRequests.size(), own);
    EXPECT_TRUE(panel._nobodyToHelp->isVisible());

    EXPECT_GT(panel._scroller->RowCount(), 0);
    server.FinishJob("upgrade");
    time.Advance(1);
    EXPECT_EQ(panel._scroller->RowCount(), 0) << "the house is there";
    GameManager::CreateBuilding(BuildingsTypes::HOUSE, 16);
    time.Advance(1);
    Open<UIModalAllianceHelpRequests>(AllianceWindowType::HelpRequests);
    EXPECT_EQ(panel._scroller->RowCount(), 0) << "nobody was asked to help with the next one";
}

TEST_F(AllianceWindowsTest, TheWarehouseShowsTheLoyaltyPointsWhateverTheirName) {
    Game::OwnAlliance.AllianceResearchCurrentResources = {{"1", 700}, {"loyalty", 12}};
    const auto &stocks = *Open<UIModalAllianceWarehouse>(AllianceWindowType::Warehouse)._stocks;
    EXPECT_EQ(qobject_cast<UIAllianceStock *>(stocks.itemAt(stocks.count() - 1))->_amount->text(), "12");
}

TEST_F(AllianceWindowsTest, TheStoreTakesAlliancePoints) {
    const int speedUp = 101, bookmarks = 591;
    UIWindowAllianceStore::Open(Game::m_Items.GetItem(speedUp));
    time.Advance(2);
    auto &store = dynamic_cast<UIWindowAllianceStore &>(*ScreenManager::Instance()->Current);
    ASSERT_TRUE(store._bottomMenu->isVisible());
    const int points = Game::OwnAlliance.m_AlliancePoints, owned = Game::m_Items.GetItemsNoOwned(speedUp);
    store._bottomMenu->ForceSetSelectedAmount(3);
    Tap(store._bottomMenu->_buyButton);
    EXPECT_EQ(Game::OwnAlliance.m_AlliancePoints, points - 600);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(speedUp), owned + 3);

    const auto offersBookmarks = [&](std::uint32_t places, int items) {
        Game::Places.m_BookmarksCapacity = places;
        Game::Inventory.playerOwnedItemsDict[bookmarks] = items;
        store.ForceSelectItemId(bookmarks);
        return std::ranges::find(store.Items(), bookmarks, &Item::IntegerId) != store.Items().end();
    };
    EXPECT_TRUE(offersBookmarks(40, 1));
    EXPECT_FALSE(offersBookmarks(45, 1)) << "there can't be more";
}

} // namespace
