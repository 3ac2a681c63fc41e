#include "GameScene.h"
#include "alliances/research/AllianceResearch.h"
#include "bonuses/Booster.h"
#include "core/ServerClock.h"
#include "items/BlackMarket.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/UIModalItemsReceived.h"
#include "items/boosters/UIWindowBoosters.h"
#include "items/market/UIWindowBlackMarket.h"
#include "practice/Belongings.h"
#include "research/tavern/UIWindowTavernGifts.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct MarketTest : GameScene {
    MarketTest() { EnterGame(); }

    template<class Window> Window &Open(const char *name) {
        ScreenManager::Instance()->OpenScreen(name);
        time.Advance(1);
        return dynamic_cast<Window &>(*ScreenManager::Instance()->Current);
    }
    template<class Row> static std::vector<Row *> Rows(const QQuickItem &item) {
        std::vector<Row *> rows;
        for (QQuickItem *child : item.childItems())
            if (auto *row = dynamic_cast<Row *>(child))
                rows.push_back(row);
            else
                for (Row *found : Rows<Row>(*child)) rows.push_back(found);
        return rows;
    }
    static const Item *Offer(int position) {
        for (const Item &item : Game::BlackMarketItems)
            if (static_cast<int>(item.BlackMarketDetail.Position) == position) return &item;
        return nullptr;
    }
};

TEST_F(MarketTest, SellsEachOfferOnceAndChangesThemForGold) {
    auto &market = Open<UIWindowBlackMarket>("Black Market Items");
    ASSERT_EQ(Rows<UIBlackMarketItem>(market).size(), 4u);
    const int id = Offer(0)->IntegerId(), owned = Game::m_Items.GetItemsNoOwned(id);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount,
                        price = static_cast<std::uint32_t>(Offer(0)->BlackMarketDetail.Price);
    Tap(Rows<UIBlackMarketItem>(market)[0]->_buyButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(id), owned + 1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - price);
    EXPECT_FALSE(Offer(0));
    EXPECT_FALSE(Rows<UIBlackMarketItem>(market)[0]->isEnabled()) << "the next offer doesn't move below the finger";

    {
        const Waiting refresh(market._refreshItemsButton);
        EXPECT_FALSE(Rows<UIBlackMarketItem>(market)[1]->isEnabled()) << "another offer is about to take its place";
    }
    EXPECT_EQ(Game::BlackMarketRefreshPrice(), 0);
    Tap(market._refreshItemsButton);
    EXPECT_TRUE(Offer(0));
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - price) << "the first time is free";
    Tap(market._refreshItemsButton);
    EXPECT_LT(Game::Wallet.m_GoldAmount, gold - price);
    Tap(Rows<UIBlackMarketItem>(market)[1]->_buyButton);
    EXPECT_FALSE(Offer(1)) << "not only the first can be bought";
}

TEST_F(MarketTest, TellsHowFarThePlayerIsWithWhatItOffers) {
    server.Push("onRefreshBlackMarket", R"({"firstItem":{"itemId":501},"secondItem":{"itemId":404}})");
    auto &market = Open<UIWindowBlackMarket>("Black Market Items");
    const auto about = [&](std::size_t offer) {
        Tap(Rows<UIBlackMarketItem>(market)[offer]->_itemDisplay);
        return Component::FindFirst<UITooltipSheet>()->descriptionLabel->text().section('\n', -1);
    };
    EXPECT_EQ(about(0), "You own: 25 / 40") << "parts of a talent";
    EXPECT_EQ(about(1), "You own: Level 2 (4 / 4)") << "copies of a piece";
    server.Push("onRefreshItems", R"({"items":{"501":26,"404":1}})");
    time.Advance(1);
    EXPECT_EQ(about(0), "You own: 26 / 40");
    EXPECT_EQ(about(1), "You own: Level 2 (5 / 4)") << "one is still in the bag";
    server.Push("onRefreshCommander", R"({"id":1,"talents":{"1":10}})");
    time.Advance(1);
    EXPECT_EQ(about(0), "You have reached the highest level.") << "more of them are of no use";
}

TEST_F(MarketTest, AsksForNewOffersOnceAtMidnight) {
    const TimeSpan offset = Game::m_TimeOffset;
    const DateTime now = Game::ServerNow();
    Game::m_TimeOffset += std::chrono::ceil<std::chrono::days>(now) - now - std::chrono::minutes(5);
    auto &market = Open<UIWindowBlackMarket>("Black Market Items");
    practice::AddGold(server, Offer(0)->BlackMarketDetail.Price - practice::Gold(server)); // all of it: asks first
    time.Advance(1);
    Tap(Rows<UIBlackMarketItem>(market)[0]->_buyButton);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    const std::size_t before = server.Received("city.blackMarketHandler.init").size();
    server.AnswerOnce("city.blackMarketHandler.init", R"({"code":500,"msg":{}})");
    time.Advance(900);
    EXPECT_EQ(server.Received("city.blackMarketHandler.init").size(), before + 1);
    EXPECT_TRUE(Rows<UIBlackMarketItem>(market).empty() || !Rows<UIBlackMarketItem>(market)[0]->isVisible())
        << "those of yesterday are gone";
    EXPECT_EQ(market._note->shown(), UILoadingNote::Failed);
    EXPECT_FALSE(market._refreshItemsButton->isVisible()) << "it would exchange the new ones unseen";
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>()) << "the offer is over";
    Tap(market._note->_againButton);
    Game::m_TimeOffset = offset;
    EXPECT_EQ(market._note->shown(), UILoadingNote::Content);
    EXPECT_TRUE(market._refreshItemsButton->isVisible());
}

TEST_F(MarketTest, BoostsThatRunAreListedWithTheirEnd) {
    Game::ActiveBoosts.clear();
    auto &window = Open<UIWindowBoosters>("Window - Boosters");
    const auto isListed = [&](const char *name) {
        return std::ranges::any_of(window.Boosters(), [&](const auto &entry) { return entry.Definition.Name == name; });
    };
    EXPECT_TRUE(isListed("foodProductionBooster"));
    EXPECT_FALSE(isListed("kingdomPassBooster"));
    Game::AddActiveBoost(Booster(60, 20, "kingdomPassBooster", false));
    GameManager::OnRefreshActiveBoosts();
    EXPECT_TRUE(isListed("kingdomPassBooster"));
    time.Advance(62);
    window.LoadView();
    EXPECT_FALSE(isListed("kingdomPassBooster")) << "it is over";

    Game::AddActiveBoostWarFrenzy(Booster(600, 10, "warFrenzyBooster", false));
    GameManager::OnRefreshActiveBoosts();
    EXPECT_TRUE(isListed("warFrenzyBooster"));
    server.Push("onRefreshCastleState", R"({"finishAt":"2100-01-01T00:00:00.000Z"})");
    time.Advance(1);
    EXPECT_FALSE(isListed("warFrenzyBooster")) << "a shield that the servers grant ends the war";

    Game::m_Items.storeItemsDict[819] = 200;
    window.LoadView();
    EXPECT_FALSE(isListed("trainingSpeedBooster")) << "it comes only with packs of the store, whatever its price";
    EXPECT_TRUE(isListed("researchSpeedBooster")) << "a pack contains it now";
    Game::m_Items.storeItemsDict.Remove(819);
}

TEST_F(MarketTest, AResourceCenterIsNoBoostOnceItHasClosed) {
    AllianceResearchPlayer &center =
        Game::AllianceResearchDefinitions[static_cast<int>(AllianceResearchType::ResourcePointExpertise)].Player;
    center.CurrentExpertiseLevel = 1;
    center.ExpertiseActivatedAt = Game::ServerNow();
    center.ResourceCenterExpireAt = Game::ServerNow() + std::chrono::milliseconds(60'500); // hours before its usual end
    auto &window = Open<UIWindowBoosters>("Window - Boosters");
    emit window._toggleGroup->chosen(static_cast<int>(window._toggleGroup->tabs().size()) - 1);
    const auto isRunning = [&] {
        return std::ranges::any_of(Rows<UIBoosterItem>(window), [](const UIBoosterItem *row) {
            return row->isRunning && row->_title->text().trimmed() == "Resource Center"; // it has no percentage
        });
    };
    EXPECT_TRUE(isRunning());
    time.Advance(62);
    EXPECT_FALSE(isRunning());
}

TEST_F(MarketTest, TheAlliancesShieldIsNoBoostOfACityThatItDoesNotCover) {
    Game::ActiveBoosts.clear();
    AllianceResearchPlayer &shield =
        Game::AllianceResearchDefinitions[static_cast<int>(AllianceResearchType::AllianceShieldExpertise)].Player;
    shield.CurrentExpertiseLevel = 1;
    shield.ExpertiseActivatedAt = Game::ServerNow();
    auto &window = Open<UIWindowBoosters>("Window - Boosters");
    emit window._toggleGroup->chosen(static_cast<int>(window._toggleGroup->tabs().size()) - 1);
    const auto isRunning = [&] { return window.Boosters().back().ActiveBooster.has_value(); };
    EXPECT_FALSE(isRunning());
    server.Push("onRefreshCastleState", R"({"finishAt":"2100-01-01T00:00:00.000Z"})");
    time.Advance(1);
    EXPECT_TRUE(isRunning());
}

TEST_F(MarketTest, ChestsAndKeysShowWhatWasInThem) {
    // Equipment and supplies are shown even if no item is a part of them.
    for (int part = 401; part <= 452; ++part) Game::m_Items.allItemsDict.Remove(part);
    const auto countAfter = [this](int id) {
        Game::Inventory.playerOwnedItemsDict[id] = 1;
        server.world.player["items"].as_object()[std::to_string(id)] = 1;
        GameManager::UseItem(*Game::m_Items.GetItem(id));
        time.Advance(1);
        EXPECT_EQ(Game::m_Items.GetItemsNoOwned(id), 0) << id;
        BaseScreen *shown = ScreenManager::Instance()->Current;
        const auto *gifts = dynamic_cast<UIWindowTavernGifts *>(shown);
        const auto *pieces = dynamic_cast<UIModalItemsReceived *>(shown);
        if (pieces)
            EXPECT_TRUE(Rows<UIDisplayAmountItem>(*pieces->itemsGrid).at(0)->icon().startsWith("commander_")) << id;
        return gifts ? gifts->_rewardsScrollRect->count() : pieces ? pieces->itemsGrid->count() : 0;
    };
    for (const int id : {311, 321, 361, 364}) {
        const int first = countAfter(id);
        EXPECT_GT(first, 0) << id;
        EXPECT_GT(countAfter(id), first) << "the next chest hides nothing: " << id;
        ScreenManager::Instance()->HideAll();
        time.Advance(1);

        server.world.player["items"].as_object()[std::to_string(id)] = 1;
        UINotification::StopShowingNotifications();
        Button *button = Rows<Button>(Open<BaseScreen>("Inventory")).front();
        GameManager::UseItem(*Game::m_Items.GetItem(id), {.button = button});
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        EXPECT_FALSE(ScreenManager::Instance()->Current) << "the player has left: " << id;
        EXPECT_FALSE(UINotification::Instance()->_notification->RewardRows().empty()) << id;
    }
}

} // namespace
