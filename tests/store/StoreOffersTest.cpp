#include "store/StoreOffers.h"
#include "GameScene.h"
#include "account/services/RateApp.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "platform/PurchasingService.h"
#include "practice/Events.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/StoreRequests.h"
#include "store/catalog/PromoPacks.h"
#include "store/purchase/Purchases.h"
#include "store/purchase/UIDrawerUseGameTokens.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "store/subscriptions/UISubscriptionInformation.h"
#include "store/window/UIChainPromosStoreSection.h"
#include "store/window/UIComponentStorePack.h"
#include "store/window/UIDailyRewards.h"
#include "store/window/UIEventStoreSection.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "store/window/UIPermanentEventStoreSection.h"
#include "store/window/UIWindowStore.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <boost/json/serialize.hpp>

namespace {

using enum GameEventPrize::ClaimedStatus;

struct StoreOffersTest : GameScene {
    StoreOffersTest() {
        (*practice::FindEvent(server, json::value(802)))["claimablePrizes"].at("prize1").at("claimed") =
            0; // can be opened
        EnterGame();
    }

    static BaseScreen *Current() { return ScreenManager::Instance()->Current; }
    template<class Screen> Screen &Shown() {
        PassUntil([] { return dynamic_cast<Screen *>(Current()); });
        time.Advance(1);
        return dynamic_cast<Screen &>(*Current());
    }
    template<class Section> Section &OpenEvent(StoreTab tab) {
        Preferences::Plain().Set("PROMO_PACK_SEEN", 14); // else the store opens with this offer
        StoreDoors::OpenTab(tab);
        Shown<UIWindowStore>();
        return *Component::FindFirst<Section>();
    }
    template<class Row, class Section> static Row &RowOf(const Section &section, int i) {
        section._scroller->forceLayout();
        return dynamic_cast<Row &>(*section._scroller->itemAtIndex(i));
    }
    static int Owned(int item) { return Game::m_Items.GetItemsNoOwned(item); }

    void Buy(const char *pack) {
        GameManager::BuyPackage(*Game::FindStorePack(pack), nullptr);
        time.Advance(1);
    }

    int asked = 0; // payments with money
    Subscription counter =
        PracticeStore::ConfirmationRequested.Subscribe([this](const IAPProduct &, const auto &answer) {
            ++asked;
            FrameLoop::Post([answer] { answer(true); });
        });
};

TEST_F(StoreOffersTest, EachDealOpensTheNext) {
    StoreGameEvents::Find(EventType::ChainPromo)->FinishDate = lastDate; // some have no end
    const auto &section = OpenEvent<UIChainPromosStoreSection>(StoreTab::ChainPromo);
    const auto action = [&](int i) { return RowOf<UIComponentChainPromoListing>(section, i)._actionButton; };
    const int owned = Owned(102);
    server.AnswerOnce("city.eventHandler.claimEventPrize", R"({"code":500,"msg":{}})");
    Tap(action(0));
    EXPECT_TRUE(action(0)->isVisible()) << "it can be claimed again";
    EXPECT_FALSE(action(1)->isEnabled());
    Tap(action(0));
    EXPECT_EQ(Sent("city.eventHandler.claimEventPrize"), R"({"prizeId":1,"eventId":"801"})");
    EXPECT_EQ(Owned(102), owned + 2);
    EXPECT_FALSE(action(0)->isVisible());
    EXPECT_EQ(action(1)->text(), "$1.99");
    Tap(action(1));
    EXPECT_EQ(Owned(102), owned + 12);
    EXPECT_TRUE(action(2)->isEnabled());
    EXPECT_FALSE(action(3)->isEnabled());
    for (const int points : {6, 7}) {
        server.Push("onRefreshEvent", ToText({{"id", 801}, {"points", points}}));
        time.Advance(1);
        EXPECT_EQ(GameManager::IsStoreTabFilled(StoreTab::ChainPromo), points == 6) << "of six deals";
        if (points == 6) EXPECT_TRUE(PassUntil([&] { return section._scroller->isAtYEnd(); })) << "the last is open";
        EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::ChainPromo) << "also once all are done";
    }
}

TEST_F(StoreOffersTest, TheGoldOfADayOpensItsChest) {
    const auto &section = OpenEvent<UIEventStoreSection>(StoreTab::Event);
    const auto state = [](std::size_t day) {
        return StoreGameEvents::Find(EventType::RechargeRewards)->SoloDetails->Rewards[day - 1].Claimed;
    };
    Tap(section._claimButton); // yesterday's
    EXPECT_EQ(state(1), Claimed);
    EXPECT_TRUE(section._buyButton->isVisible());
    EXPECT_EQ(state(2), Unavailable);
    Buy("2");
    EXPECT_EQ(state(2), Available);
    EXPECT_EQ(section._claimButton->text(), "Claim: Day 2");
    Buy("3"); // enough for the days to come, too
    Tap(RowOf<UIComponentStoreEventRewardRow>(section, 2)._chest);
    EXPECT_EQ(Sent("city.eventHandler.claimEventPrize"), R"({"prizeId":1,"eventId":"802"})") << "it is not its day";
    Tap(section._claimButton);
    EXPECT_EQ(state(2), Claimed);
    EXPECT_FALSE(section._claimButton->isVisible());
    EXPECT_EQ(GameManager::CountStoreNotifications().TextOf(StoreTab::Event), "");
    for (int day = 0; day < 2; ++day) {
        server.FinishJob("new day");
        time.Advance(1);
        EXPECT_EQ(StoreGameEvents::Find(EventType::RechargeRewards)->CurrentPrizeId, 3)
            << "also after a day without gold";
    }
}

TEST_F(StoreOffersTest, WhatWaitsCanBeClaimedAfterTheEnd) {
    const auto end = [&](EventType type) {
        StoreGameEvents::Find(type)->FinishDate = Game::ServerNow();
        time.Advance(1);
        GameManager::UpdateEventPoints();
    };
    const auto &rush = OpenEvent<UIEventStoreSection>(StoreTab::Event);
    end(EventType::RechargeRewards);
    Tap(rush._claimButton);
    EXPECT_FALSE(GameManager::IsStoreTabFilled(StoreTab::Event));
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::Event) << "the player is looking at it";
    EXPECT_FALSE(rush._buyButton->isVisible());
    const auto &chain = OpenEvent<UIChainPromosStoreSection>(StoreTab::ChainPromo);
    end(EventType::ChainPromo);
    Tap(RowOf<UIComponentChainPromoListing>(chain, 0)._actionButton);
    EXPECT_FALSE(GameManager::IsStoreTabFilled(StoreTab::ChainPromo)) << "the next one is sold";
}

TEST_F(StoreOffersTest, ALastChestCanBeOpenedAlsoDuringTheNextEvent) {
    GameEvent &last = *StoreGameEvents::Find(EventType::RechargeRewards), next = last;
    next.Id = next.ParentEventId = 950;
    for (GameEventPrize &chest : next.SoloDetails->Rewards) chest.Claimed = Unavailable;
    last.FinishDate = Game::ServerNow();
    Game::m_GameEvents.insert(Game::m_GameEvents.begin(), next);
    time.Advance(1);
    const auto &rush = OpenEvent<UIEventStoreSection>(StoreTab::Event);
    server.connector.delay = 1;
    rush._claimButton->Click();
    rush._scroller->forceLayout();
    EXPECT_TRUE(qobject_cast<UIComponentStoreEventRewardRow *>(rush._scroller->itemAtIndex(0))->_chest->loading());
    time.Advance(2);
    EXPECT_EQ(Sent("city.eventHandler.claimEventPrize"), R"({"prizeId":1,"eventId":"802"})");
    EXPECT_TRUE(rush._buyButton->isVisible()) << "the next event's";
}

TEST_F(StoreOffersTest, TheDaysRewardIsSeenAlsoWhereNothingIsSold) {
    server.Push("onRefreshStorePacks", "[]");
    StoreDoors::OpenSection(StoreSection::DailyDeals);
    Shown<UIWindowStore>();
    const auto &reward = *Component::FindFirst<UIDailyRewards>();
    reward._collectButton->Click();
    time.Advance(0.5);
    EXPECT_TRUE(reward._handedOver->isVisible());
    time.Advance(1);
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::DailyDeals);
    for (const StoreTab tab : {StoreTab::DailyDeals, StoreTab::Subscriptions})
        EXPECT_FALSE(GameManager::IsStoreTabFilled(tab));
}

TEST_F(StoreOffersTest, NobodyPaysForWhatHasRunOut) {
    auto &packs = Game::m_InAppPurchaseStoreItems;
    IAPStoreProduct &pack = *std::ranges::find(packs, "6", &IAPStoreProduct::ProductBackEndId);
    ASSERT_TRUE(pack.HasTimer && pack.PackGameTokenId) << "a token can pay for it, too";
    for (const auto answer : {&UIDrawerUseGameTokens::_useLaterButton, &UIDrawerUseGameTokens::_useNowButton}) {
        pack.EndDate = Game::ServerNow() + std::chrono::seconds(60);
        GameManager::BuyPackage(pack, nullptr);
        auto &question = Shown<UIDrawerUseGameTokens>();
        time.Advance(70);
        Tap(question.*answer);
    }
    EXPECT_EQ(Sent("city.paymentsHandler.validateTransaction"), "nothing");
    GameManager::BuyPackage(pack, nullptr); // as by a button that is still visible
    time.Advance(1);
    GameEvent &event = *Game::FindEvent([](const GameEvent &other) { return other.BattlePassPackId == "22"; });
    event.FinishDate = event.ClaimByDate = Game::ServerNow() - std::chrono::seconds(1);
    Buy("22");
    Game::FindEvent([](const GameEvent &other) { return other.Is(EventType::ChainPromo); })->FinishDate =
        Game::ServerNow() - std::chrono::seconds(1); // what is free can still be claimed
    Buy("15");
    EXPECT_EQ(asked, 0);
}

TEST_F(StoreOffersTest, PurchasesLeadOnAlongThePath) {
    const auto &step = Game::Store.CurrentConversionPathStep;
    const auto claim = [&] {
        StartRoutine(RequestManager::ICollectConversionPathRewards());
        time.Advance(1);
    };
    claim();
    EXPECT_EQ(step->Step, 1) << "nothing has been bought";
    Buy("1");
    claim();
    EXPECT_EQ(step->Step, 2);
    Buy("1");
    EXPECT_EQ(step->Amount, 500) << "this one counts gold";
    for (const char *pack : {"2", "3", "1", "3", "17"}) {
        Buy(pack);
        claim();
    }
    EXPECT_TRUE(step->Completed);
    EXPECT_FALSE(GameManager::IsStoreTabFilled(StoreTab::ConversionPath));
}

TEST_F(StoreOffersTest, EachFundIsMarkedUntilThePlayerHasSeenIt) {
    OpenEvent<UIPermanentEventStoreSection>(StoreTab::PermanentEvents);
    auto &store = dynamic_cast<UIWindowStore &>(*Current());
    const auto marks = [&] { return store._subTabs->property("badges").toStringList().join('|'); };
    EXPECT_EQ(marks(), "|!");
    store._subTabs->chosen(1);
    EXPECT_EQ(marks(), "|");
    EXPECT_EQ(GameManager::CountStoreNotifications().TextOf(StoreTab::PermanentEvents), "");
}

TEST_F(StoreOffersTest, ABetterGoldPackIsNewsUntilThePlayerHasSeenIt) {
    const auto sell = [&](const char *end) {
        server.Push(
            "onRefreshStorePacks",
            QString(R"([{"internalId":1,"gold":500},{"internalId":2,"gold":900,"packToReplace":1,"endAt":"%1"}])")
                .arg(end)
                .toStdString());
        time.Advance(1);
        return GameManager::CountStoreNotifications().TextOf(StoreTab::ResourcesGoldPacks);
    };
    constexpr char end[] = "2100-01-01T12:00:00.000Z";
    EXPECT_EQ(sell(end), "1");
    OpenEvent<UIPackListSection>(StoreTab::ResourcesGoldPacks);
    EXPECT_EQ(sell(end), "");
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_EQ(sell("2100-01-08T12:00:00.000Z"), "1") << "it comes every week";
}

TEST_F(StoreOffersTest, OnlyNewOffersAreNews) {
    const auto sell = [&](std::initializer_list<int> ids) {
        json::array packs;
        packs.push_back(
            {{"internalId", 9}, {"storeSection", "promos"}, {"limit", 2}, {"timesPurchased", 2}}); // sold out
        for (const int id : ids) packs.push_back({{"internalId", id}, {"storeSection", "promos"}, {"gold", 500}});
        server.Push("onRefreshStorePacks", ToText(packs));
        time.Advance(1);
        return GameManager::CountStoreNotifications().TextOf(StoreTab::Promos);
    };
    EXPECT_EQ(sell({1, 2}), "!");
    OpenEvent<UIPackListSection>(StoreTab::Promos);
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_EQ(sell({1, 2}), "");
    EXPECT_EQ(sell({2}), "") << "one is over";
    EXPECT_EQ(sell({2, 3}), "!");
}

TEST_F(StoreOffersTest, AnOfferThatRunsOutStaysUntilThePlayerTurnsAway) {
    server.Push("onRefreshStorePacks",
                R"([{"internalId":1,"storeSection":"promos","isFeatured":true,"tierType":2,"timeLeft":20},
                    {"internalId":2,"storeSection":"promos","isFeatured":true,"tierType":1,"timeLeft":10}])");
    time.Advance(1);
    EXPECT_EQ(Game::FeaturedProduct()->ProductBackEndId, "2") << "of the first tier";
    const auto &section = OpenEvent<UIPackListSection>(StoreTab::Featured);
    const auto shown = [&](int i) {
        section._packScroller->forceLayout();
        return dynamic_cast<UIComponentStorePack *>(
            dynamic_cast<UIStoreCard &>(*section._packScroller->itemAtIndex(i))._card);
    };
    time.Advance(10);
    EXPECT_EQ(section._packScroller->count(), 2) << "the next one comes below";
    time.Advance(10);
    ASSERT_EQ(section._packScroller->count(), 2);
    for (const int i : {0, 1}) {
        EXPECT_EQ(shown(i)->_timeLeft->text(), "Expired");
        EXPECT_FALSE(shown(i)->_buyButton->isEnabled());
    }
    auto &tabs = *dynamic_cast<UIWindowStore &>(*Current())._storeTabs;
    const qsizetype count = tabs.property("tabs").toStringList().size();
    tabs.choose(tabs.Current() ? 0 : 1);
    time.Advance(0.1);
    EXPECT_EQ(tabs.property("tabs").toStringList().size(), count - 1);
}

TEST_F(StoreOffersTest, AnOfferThatBecomesTheBestStaysWhereThePlayerSeesIt) {
    server.Push("onRefreshStorePacks",
                R"([{"internalId":1,"storeSection":"promos","isFeatured":true,"tierType":2},
                    {"internalId":2,"storeSection":"promos","isFeatured":true,"tierType":1,"timeLeft":10}])");
    time.Advance(1);
    const ScrollList &list = *OpenEvent<UIPackListSection>(StoreTab::Promos)._packScroller;
    EXPECT_EQ(list.count(), 1);
    time.Advance(10);
    EXPECT_EQ(Game::FeaturedProduct()->ProductBackEndId, "1");
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::Promos);
    EXPECT_EQ(list.count(), 1);
}

TEST_F(StoreOffersTest, SectionsWithoutOffersAreLeftOutAlsoInTheOpenStore) {
    OpenEvent<UIPackListSection>(StoreTab::ResourcesGoldPacks);
    const auto &store = dynamic_cast<UIWindowStore &>(*Current());
    EXPECT_TRUE(store._subTabs->isVisible());
    const auto sell = [&](const char *section) {
        server.Push("onRefreshStorePacks",
                    QString(R"([{"internalId":1,"storeSection":"%1","gold":500}])").arg(section).toStdString());
        time.Advance(1);
        const auto *list = Component::FindFirst<UIPackListSection>();
        return store._subTabs->isVisible() ? -1
               : list->_packGrid           ? list->_packGrid->count()
                                           : list->_packScroller->count();
    };
    EXPECT_EQ(sell("goldPacks"), 1);
    EXPECT_EQ(sell("resources"), 1);
}

TEST_F(StoreOffersTest, TheOpenTabStaysWhileThePlayerPaysOrClaimsThere) {
    const auto openAfterNews = [] {
        GameManager::UpdateEventPoints();
        return GameManager::CurrentStoreTab;
    };
    OpenEvent<UIPackListSection>(StoreTab::Subscriptions);
    const Subscription payment = PracticeStore::ConfirmationRequested.Subscribe([&](const IAPProduct &, const auto &) {
        EXPECT_EQ(openAfterNews(), StoreTab::Subscriptions) << "its only offer is hidden meanwhile";
    });
    Buy("30");
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(openAfterNews(), StoreTab::Subscriptions) << "the player can collect there";

    OpenEvent<UIPermanentEventStoreSection>(StoreTab::PermanentEvents);
    Game::Store.playerHasGrowthFundPack = true;
    for (const auto &[level, gold] : Game::GrowthFundLevelDefinition)
        Game::Store.ClaimedGrowthFundPrizes.push_back(level);
    server.Push("onRefreshStorePacks", "[]");
    time.Advance(1);
    EXPECT_EQ(openAfterNews(), StoreTab::PermanentEvents) << "the last prize is checked off there";
}

TEST_F(StoreOffersTest, ANewVipLevelBringsItsPackToTheOpenStore) {
    OpenEvent<UIPackListSection>(StoreTab::ResourcesGoldPacks);
    server.Push("onRefreshStorePacks", R"([{"internalId":1,"storeSection":"vip","position":3,"gold":500}])");
    const auto isOffered = [&](int level) {
        server.Push("onRefreshVip", {{"level", level}});
        time.Advance(1);
        const auto &store = dynamic_cast<UIWindowStore &>(*Current());
        return store._storeTabs->tabs().contains(ScriptLocalization::NewShopTabVIP());
    };
    EXPECT_FALSE(isOffered(2));
    EXPECT_TRUE(isOffered(3));
}

TEST_F(StoreOffersTest, EveryTabOpensAtItsStart) {
    json::array packs{{{"internalId", 20}}, {{"internalId", 21}}}; // of the growth funds
    for (const char *section : {"dailyDeals", "midweekMadness", "goldPacks"})
        for (int id = 1; id <= 12; ++id)
            packs.push_back({{"internalId", id}, {"storeSection", section}, {"gold", 500}});
    server.Push("onRefreshStorePacks", json::serialize(packs));
    const auto isAtStart = [](const QQuickFlickable &list) { return list.contentY() == list.originY(); };
    auto &deals = *OpenEvent<UIPackListSection>(StoreTab::DailyDeals)._packScroller;
    deals.positionViewAtEnd();
    ASSERT_FALSE(isAtStart(deals));
    auto &prizes = *OpenEvent<UIPermanentEventStoreSection>(StoreTab::PermanentEvents)._scroller;
    prizes.positionViewAtEnd();
    ASSERT_FALSE(isAtStart(prizes));
    auto &gold = *OpenEvent<UIPackListSection>(StoreTab::ResourcesGoldPacks)._packGrid;
    gold.positionViewAtEnd();
    ASSERT_FALSE(isAtStart(gold));
    OpenEvent<UIPackListSection>(StoreTab::MidweekMadness);
    EXPECT_TRUE(isAtStart(deals)) << "it shows both sections";
    OpenEvent<UIPackListSection>(StoreTab::ResourcesGoldPacks);
    EXPECT_TRUE(isAtStart(gold));
    OpenEvent<UIPermanentEventStoreSection>(StoreTab::PermanentEvents);
    EXPECT_TRUE(isAtStart(prizes));
    prizes.positionViewAtEnd();
    dynamic_cast<UIWindowStore &>(*Current())._subTabs->chosen(1);
    EXPECT_TRUE(isAtStart(prizes)) << "the other fund";
}

TEST_F(StoreOffersTest, ASubscriptionToOneThingStandsAmongTheResources) {
    const auto waiting = [] { return GameManager::CountStoreNotifications().Sections.Get("Resources"); };
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14);
    StoreDoors::OpenPack("31");
    Shown<UIWindowStore>();
    auto *card = Component::FindFirst<UIStorePackSubscription>();
    ASSERT_TRUE(card);
    EXPECT_EQ(waiting(), 0);
    Tap(card->_buyButton);
    PassUntil([&] { return waiting() == 1; });
    time.Advance(1);
    card = Component::FindFirst<UIStorePackSubscription>();
    ASSERT_TRUE(card && card->_collectButton->isVisible());
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(card->_collectButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 60);
    EXPECT_EQ(waiting(), 0);
    server.Push("onRefreshStorePacks", R"([{"internalId":31,"externalId":{"android":"pack.31.999"},
        "storeSection":"subscriptions","dailyRewards":{"gold":60,"days":30}}])");
    time.Advance(1);
    EXPECT_EQ(GameManager::CountStoreNotifications().TextOf(StoreTab::Subscriptions), "") << "nothing is left there";
}

TEST_F(StoreOffersTest, ASubscribersLootWaitsInTheStoreUntilItIsCollected) {
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14);
    StoreSubscription &owned = Game::Store.PlayerSubscriptions[31];
    owned.PackId = 31;
    owned.ExpireDate = Game::ServerNow() + std::chrono::days(1);
    const auto loot = StoreDoors::UnclaimedLoot();
    ASSERT_THAT(loot, testing::SizeIs(1));
    loot[0].open();
    Shown<UIWindowStore>();
    EXPECT_TRUE(Component::FindFirst<UIStorePackSubscription>());
    owned.IsCollected = true;
    EXPECT_THAT(StoreDoors::UnclaimedLoot(), testing::IsEmpty());
}

TEST_F(StoreOffersTest, WhoeverBuysEnoughForAChestIsLedToIt) {
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14);
    const auto &section = OpenEvent<UIEventStoreSection>(StoreTab::Event);
    Tap(section._claimButton); // yesterday's
    StoreDoors::OpenTab(StoreTab::ResourcesGoldPacks);
    time.Advance(9);
    Buy("2");
    const auto &notice = UINotification::Instance()->_notification;
    ASSERT_TRUE(PassUntil([&] { return notice.IsVisible() && notice->Title() == "Gold Rush"; }, 5));
    Tap(notice->_door);
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::Event);
}

TEST_F(StoreOffersTest, ATokenPaysInPlaceOfMoney) {
    GameEvent &event = *Game::FindEvent([](const GameEvent &other) { return other.Is(EventType::BattlePass); });
    event.BattlePassPackId = "6";
    Buy("6");
    auto &drawer = Shown<UIDrawerUseGameTokens>();
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    server.AnswerOnce("city.paymentsHandler.validateTransaction", [](Node) {
        EXPECT_TRUE(GameManager::IsBuying()) << "meanwhile, nobody can pay with money, too";
        return std::string(R"({"code":500,"msg":{}})");
    });
    Tap(drawer._useNowButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    ASSERT_EQ(Current(), &drawer) << "it can be tried again";
    Tap(drawer._useNowButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 2000);
    EXPECT_TRUE(event.HasEventPass);
    EXPECT_EQ(Owned(342), 0);
    EXPECT_EQ(asked, 0);
    EXPECT_NE(Current(), &drawer);
    IAPStoreProduct pack = *Game::FindStorePack("1");
    pack.PackGameTokenId = 99999; // unknown, from a newer server
    Game::m_Items.RefreshOwnedItem(pack.PackGameTokenId, 1);
    GameManager::BuyPackage(pack, nullptr);
    time.Advance(1);
    EXPECT_EQ(asked, 1);
}

TEST_F(StoreOffersTest, AnOfferOfOnceComesBackUntilThePlayerLetsItGo) {
    const auto letGo = [&] {
        Tap(Shown<UIFullscreenFeaturedStorePack>()._closeButton);
        Tap(Shown<UIWindowGeneralPopup>().cancelButton);
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    };
    const auto open = [&] {
        ScreenManager::Instance()->OpenScreen("Window - Store");
        time.Advance(1);
    };
    server.AnswerOnce("city.storeHandler.markAsSeen", R"({"code":500,"msg":{}})");
    open();
    Tap(Shown<UIFullscreenFeaturedStorePack>()._closeButton);
    Shown<UIWindowGeneralPopup>();
    ScreenManager::Instance()->GoBack(); // back to the offer
    letGo();
    open();
    letGo();
    EXPECT_EQ(Sent("city.storeHandler.markAsSeen"), R"({"packId":14})");
    open();
    EXPECT_TRUE(dynamic_cast<UIWindowStore *>(Current()));
}

TEST_F(StoreOffersTest, AnOfferWhoseTimeIsUpClosesWithoutAQuestion) {
    const auto sell = [&] {
        server.Push("onRefreshStorePacks",
                    R"([{"internalId":1,"externalId":{"android":"pack.1.499"},"bundleName":"a","downloadPath":"",
                        "shownOnce":true,"timeLeft":5}])");
        time.Advance(1);
    };
    sell();
    ScreenManager::Instance()->OpenScreen("Window - Store");
    auto &offer = Shown<UIFullscreenFeaturedStorePack>();
    const Button &buy = *offer._storePack->BuyButton();
    time.Advance(5);
    EXPECT_FALSE(buy.isEnabled());
    sell();
    EXPECT_TRUE(buy.isEnabled()) << "it is sold again";
    server.Push("onRefreshStorePacks", "[]");
    time.Advance(1);
    EXPECT_EQ(buy.text(), "Not available") << "the servers have ended it";
    Tap(offer._closeButton);
    EXPECT_TRUE(dynamic_cast<UIWindowStore *>(Current()));
}

TEST_F(StoreOffersTest, OneWelcomePackADayGreetsAtItsCastleLevel) {
    const auto isOffered = [] { return dynamic_cast<UIFullscreenFeaturedStorePack *>(Current()) != nullptr; };
    const auto isGreeted = [&] {
        const bool isShown = isOffered();
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        return isShown;
    };
    const auto reach = [&](int level) {
        PromoPacks::CheckForCastleWelcomePack(level);
        GameManager::UpdateStorePacks();
        time.Advance(4);
        EXPECT_FALSE(isOffered()) << "the player looks at the larger castle first";
        time.Advance(2);
        return isGreeted();
    };
    EXPECT_FALSE(isGreeted()) << "the castle is too small";
    EXPECT_FALSE(reach(12));
    EXPECT_TRUE(reach(13));
    EXPECT_FALSE(reach(13));
    PassHours(86400);
    EXPECT_TRUE(reach(13));
}

TEST_F(StoreOffersTest, NoOfferCoversTheQuestionForARating) {
    time.Advance(9); // a notice of what waits for the player comes before
    GameManager::ShowRateMyApp(GameManager::RateMyAppTrigger::MoreMenu, 0);
    time.Advance(1);
    server.Push("onRefreshStorePacks", R"([{"internalId":1,"externalId":{"android":"pack.1.499"},"bundleName":"a",
        "downloadPath":"","showPopup":true}])");
    time.Advance(7);
    EXPECT_EQ(ScreenManager::Instance()->Breadcrumbs().size(), 1u);
    ScreenManager::Instance()->HideAll();
    GameManager::ShowRateMyApp(GameManager::RateMyAppTrigger::CastleLevel, 13);
    PromoPacks::CheckForCastleWelcomePack(13); // with the same message from the servers
    time.Advance(7);
    EXPECT_EQ(ScreenManager::Instance()->Breadcrumbs().size(), 1u);
}

TEST_F(StoreOffersTest, OnlyOneOfTheSubscriptionsRenewsItself) {
    for (const char *pack : {"30", "31"}) Buy(pack);
    json::array &subscriptions = server.world.player["subscriptions"].as_array();
    ASSERT_EQ(subscriptions.size(), 2u);
    for (json::value &subscription : subscriptions)
        subscription.as_object()["finishAt"] = practice::ServerTime(3600); // a month later
    PassHours(86400);
    const auto runs = [](int pack) { return Game::Store.PlayerSubscriptions[pack].ExpireDate > Game::ServerNow(); };
    EXPECT_TRUE(runs(30));
    EXPECT_FALSE(runs(31));
}

TEST_F(StoreOffersTest, PopUpsGreetOneAfterTheOtherByTierAndOnce) {
    const auto push = [&] { // the last one isn't sold on this platform
        server.Push("onRefreshStorePacks",
                    R"([{"internalId":51,"externalId":{"android":"pack.1.499"},"bundleName":"a","downloadPath":"",
                         "showPopup":true,"tierType":2,"position":1},
                        {"internalId":52,"externalId":{"android":"pack.2.1199"},"bundleName":"b","downloadPath":"",
                         "showPopup":true,"tierType":1,"position":2},
                        {"internalId":53,"externalId":{"android":"pack.3.6499"},"bundleName":"c","downloadPath":"",
                         "tierType":0},
                        {"internalId":54,"bundleName":"d","downloadPath":"","showPopup":true,"tierType":0}])");
    };
    const auto greeted = [&] {
        std::vector<std::string> packs;
        for (const JsonPtr &metric : server.Received("city.trackingHandler.welcomeScreen"))
            packs.push_back(ConvertJson::ToUtf8(Node(metric)["packId"]));
        return packs;
    };
    push();
    push();
    time.Advance(7);
    push();
    time.Advance(7);
    EXPECT_THAT(greeted(), testing::ElementsAre("52"));
    ScreenManager::Instance()->HideAll();
    StoreDoors::OpenPack("51"); // before it greets
    for (int closed = 0; closed < 3; ++closed) {
        time.Advance(7);
        ScreenManager::Instance()->HideAll();
    }
    push();
    GameManager::GameLoadingHasFinished(); // after a look into another app
    time.Advance(7);
    EXPECT_THAT(greeted(), testing::ElementsAre("52", "51"));
    Absence::Ended();
    time.Advance(20); // after the city's news
    ScreenManager::Instance()->HideAll();
    time.Advance(7);
    EXPECT_THAT(greeted(), testing::ElementsAre("52", "51", "52", "51"));
}

TEST_F(StoreOffersTest, ALoginProlongsNoOffer) {
    const auto timeLeft = [](const char *pack) { return Game::FindStorePack(pack)->TimeLeft(); };
    const int before = timeLeft("5");
    ASSERT_LT(timeLeft("9"), 9 * 3600);
    PassHours(9 * 3600);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    EXPECT_NEAR(timeLeft("5"), before - 9 * 3600, 60);
    EXPECT_FALSE(Game::FindStorePack("9"));
}

// The remaining time comes in whole seconds, so the calculated end varies with each login.
TEST_F(StoreOffersTest, AnEndIsToldOnceHoweverOftenThePlayerCameBack) {
    for (int i = 0; i < 3; ++i) {
        time.Advance(0.4);
        GameManager::InitGame();
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    }
    const auto ending = std::ranges::find(Game::m_InAppPurchaseStoreItems, true, &IAPStoreProduct::HasTimer);
    server.jobs.erase("new day"); // would bring other offers at the same moment
    PassHours(ToSeconds(ending->EndDate - Game::ServerNow()) - 5);
    int told = 0;
    const Subscription counting = GameManager::UpdateStorePacks.Subscribe([&] { ++told; });
    time.Advance(10);
    EXPECT_EQ(told, 1);
}

TEST_F(StoreOffersTest, ANewVipLevelIsCelebratedBeforeItsPackIsOffered) {
    server.Push("onRefreshVip", {{"level", Game::Store.VipState.Level + 1}});
    server.Push("onRefreshStorePacks", R"([{"internalId":1,"externalId":{"android":"pack.1.499"},"bundleName":"a",
        "downloadPath":"","showPopup":true}])");
    time.Advance(3);
    EXPECT_FALSE(Current());
    EXPECT_FALSE(UITriumph::Instance()->childItems().empty()) << "the plate exists only once it is shown";
    time.Advance(4);
    Shown<UIFullscreenFeaturedStorePack>();
}

TEST_F(StoreOffersTest, ASubscriptionIsOfferedOnlyToThoseWhoDoNotHaveIt) {
    const auto push = [&] {
        server.Push("onRefreshStorePacks", R"([{"internalId":30,"externalId":{"android":"pack.30.999"},
            "bundleName":"a","downloadPath":"","showPopup":true,"storeSection":"promos","isFeatured":true,
            "dailyRewards":{"gold":100,"days":30,"increase":10,"cap":200},"perks":["secondBuilder"]}])");
        time.Advance(1);
    };
    push();
    auto *card = dynamic_cast<UIStorePackSubscription *>(Shown<UIFullscreenFeaturedStorePack>()._storePack->_card);
    ASSERT_TRUE(card);
    EXPECT_EQ(card->_priceLabel->text(), "then $9.99 a month");
    EXPECT_TRUE(Game::FeaturedProduct());
    Tap(card->_buyButton);
    EXPECT_EQ(asked, 0) << "the conditions come first";
    Tap(Shown<UISubscriptionInformation>()._purchaseButton);
    EXPECT_EQ(asked, 1);
    ScreenManager::Instance()->Hide();
    time.Advance(1);
    Absence::Ended(); // shows all pop-ups again, after the city's news
    push();
    Tap(Shown<UIWindowGeneralPopup>().cancelButton); // advises an account
    time.Advance(20);
    EXPECT_FALSE(Current());
    EXPECT_FALSE(Game::FeaturedProduct());
    StoreDoors::OpenPack("30");
    Shown<UIWindowStore>();
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::Subscriptions) << "where its loot is collected";
}

TEST_F(StoreOffersTest, AOneTimeOfferCanBeOpenedUntilThePlayerGivesItUp) {
    const auto isOffered = [] {
        const auto &packs = Game::m_InAppPurchaseStoreItems;
        return Game::IsOfferedInFront(*std::ranges::find(packs, "14", &IAPStoreProduct::ProductBackEndId));
    };
    StoreDoors::OpenPack("14");
    Shown<UIFullscreenFeaturedStorePack>();
    EXPECT_FALSE(Game::Store.IsStoreVisible) << "it isn't listed there";
    EXPECT_TRUE(isOffered());
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14);
    EXPECT_FALSE(isOffered());
}

} // namespace
