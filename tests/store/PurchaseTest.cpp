#include "GameScene.h"
#include "account/AccountManager.h"
#include "core/ChangeEvents.h"
#include "events/GameEvent.h"
#include "platform/Device.h"
#include "platform/PurchasingService.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "store/StoreOffers.h"
#include "store/catalog/StoreProductDisplay.h"
#include "store/purchase/MobileStore.h"
#include "store/purchase/Purchases.h"
#include "store/window/UIComponentStorePack.h"
#include "store/window/UIWindowStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct PurchaseTest : GameScene {
    PurchaseTest() { EnterGame(); }

    // `isBought` is the platform's answer; empty if it never answers.
    void Buy(const char *packId, std::optional<bool> isBought = true) {
        bought_ = isBought;
        GameManager::BuyPackage(*Game::FindStorePack(packId), nullptr);
        time.Advance(1);
    }

    std::vector<std::pair<QString, bool>> ended;
    std::function<void(bool)> answer;

  private:
    std::optional<bool> bought_;
    Subscription counter_ = PurchasingService::PurchaseRequested.Subscribe([this](const QString &, const QString &) {
        if (bought_) FrameLoop::Post([this] { answer(*bought_); });
    });
    Subscription question_ = PracticeStore::ConfirmationRequested.Subscribe(
        [this](const IAPProduct &, const std::function<void(bool)> &given) { answer = given; });
    Subscription end_ = GameManager::PurchaseFinished.Subscribe(
        [this](const QString &packId, bool isValid) { ended.emplace_back(packId, isValid); });
};

using Ended = std::vector<std::pair<QString, bool>>;

TEST_F(PurchaseTest, WhatIsPaidForIsGivenEachTime) {
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Buy("1");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 500);
    EXPECT_EQ(UINotification::Instance()->_notification->RewardRows().value(0).toMap()["text"], "500");
    Buy("1");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 1000) << "the first must have been confirmed to the platform";
    EXPECT_EQ(ended, (Ended{{"1", true}, {"1", true}}));
    server.AnswerOnce(
        "city.paymentsHandler.validateTransaction", // after a lost reply
        R"({"code":200,"msg":{"details":[{"packId":1e10},{"packId":1,"errorMessage":"Already validated"}]}})");
    Buy("1");
    Buy("1");
    EXPECT_EQ(ended, (Ended{4, {"1", true}}));
}

TEST_F(PurchaseTest, AProductThatIsNewSinceTheLoginCanBeBought) {
    server.Push("onRefreshStorePacks", R"([{"internalId":900,"externalId":{"android":"new.900.499"},"gold":500}])");
    time.Advance(1);
    EXPECT_EQ(Game::FindStorePack("900")->price, "$4.99");
    for (const char *route : {"city.paymentsHandler.addIntent", "city.paymentsHandler.validateTransaction"})
        server.AnswerAlways(route, R"({"code":200,"msg":{"details":[{"packId":900}]}})");
    Buy("900");
    Buy("900");
    EXPECT_EQ(ended, (Ended{{"900", true}, {"900", true}})) << "the first must have been confirmed to the platform";
}

TEST_F(PurchaseTest, APackShowsItsPriceAgainOnceTheServersHaveDelivered) {
    StoreDoors::OpenPack("1");
    time.Advance(1);
    Button *buy = Component::FindFirst<UIComponentStorePack>()->_buyButton;
    Tap(buy);
    server.connector.delay = 2;
    answer(true);
    time.Advance(1);
    EXPECT_TRUE(buy->loading()) << "a second tap could only be refused";
    time.Advance(5);
    EXPECT_FALSE(buy->loading());
}

TEST_F(PurchaseTest, NobodyIsAskedForMoneyInTheMiddleOfSomethingElse) {
    for (const bool opensAnother : {true, false}) {
        StoreDoors::OpenPack("1");
        time.Advance(1);
        server.connector.work = 30;
        Component::FindFirst<UIComponentStorePack>()->_buyButton->Click();
        time.Advance(25);
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        if (opensAnother) ScreenManager::Instance()->OpenScreen("Inventory");
        time.Advance(6);
        EXPECT_FALSE(answer) << "the payment dialog has opened";
        EXPECT_EQ(server.Received("city.paymentsHandler.cancelIntent").size(), opensAnother ? 1 : 2);
        server.connector.work = 0;
    }
}

TEST_F(PurchaseTest, ACancelledPurchaseIsWithdrawnAndCanBeMadeAgain) {
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Buy("5", false); // an offer for one purchase only
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    EXPECT_EQ(Sent("city.paymentsHandler.cancelIntent"), R"({"packId":"5"})");
    EXPECT_TRUE(Game::FindStorePack("5")->IsAvailable);
    Buy("5");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 2000);
    EXPECT_FALSE(Game::FindStorePack("5")) << "it is sold";
}

// What the player has paid for must be delivered once, as soon as the servers can be reached.
TEST_F(PurchaseTest, APurchaseThatTheServersMissedIsDeliveredAfterTheNextLogin) {
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    server.AnswerOnce("city.paymentsHandler.validateTransaction", R"({"code":500,"msg":{}})");
    Buy("1");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    EXPECT_EQ(ended, (Ended{{"1", false}}));
    Game::GameLoaded = false;
    PurchasingService::PendingRequested(); // some platforms report it as early as possible
    time.Advance(1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold) << "nobody would see that it has come";
    Game::GameLoaded = true;
    for (int login = 0; login < 2; ++login) {
        GameManager::GameLoadingHasFinished();
        time.Advance(1);
        EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 500);
    }
}

TEST_F(PurchaseTest, TheServersLearnThePriceAlsoOfWhatIsDeliveredAfterAStart) {
    constexpr char route[] = "city.paymentsHandler.validateTransaction";
    server.AnswerOnce(route, R"({"code":500,"msg":{}})");
    Buy("1");
    const std::string first = Sent(route);
    const auto products = std::exchange(Game::GameProducts, {}); // the platform's store still loads them
    GameManager::GameLoadingHasFinished();
    time.Advance(1);
    PurchasingService::ProductsLoaded(products);
    time.Advance(1);
    EXPECT_EQ(server.Received(route).size(), 2u);
    EXPECT_EQ(Sent(route), first);
}

TEST_F(PurchaseTest, WhatOneAccountHasPaidForWaitsForIt) {
    const auto play = [this](const char *email) {
        AccountManager::SignInAccount(email, "practice");
        PassUntil([email] { return Game::GameLoaded && AccountManager::AccountEmail == QString(email); });
        time.Advance(1);
        return Game::Wallet.m_GoldAmount;
    };
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    server.AnswerOnce("city.paymentsHandler.validateTransaction", "");
    Buy("1");
    server.world.player["accountEmail"] = "ann@example.com"; // secured only after the payment
    server.world.password = "practice";
    EXPECT_EQ(play("mika@example.com"), gold);
    Buy("1"); // refused by the platform, which still waits for the first one to be confirmed
    GameManager::GameLoadingHasFinished();
    time.Advance(1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    EXPECT_EQ(play("ann@example.com"), gold + 500);
}

TEST_F(PurchaseTest, WhereNoStoreAnswersPlayersAreToldSo) {
    PurchasingService::ProductsLoaded({});
    StoreDoors::OpenPack("1");
    time.Advance(1);
    auto *card = Component::FindFirst<UIComponentStorePack>();
    ASSERT_TRUE(card);
    EXPECT_EQ(card->_buyButton->text(), "Not available");
    Tap(card->_buyButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Not available");
}

TEST_F(PurchaseTest, NoAnswerIsNoVerdictOnAPurchase) {
    for (const bool isConnected : {true, false}) {
        ended.clear();
        server.AnswerOnce("city.paymentsHandler.validateTransaction", "");
        Buy("1");
        if (!isConnected) server.Drop();
        time.Advance(isConnected ? 3 : 0);
        EXPECT_EQ(ended, Ended());
        if (isConnected) EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Payment under way");
        EXPECT_TRUE(PassUntil([this] { return !ended.empty(); }, 130));
        EXPECT_EQ(ended, (Ended{{"1", true}}));
    }
}

// Later payments are, for instance, cash at a kiosk or those that a parent must approve.
TEST_F(PurchaseTest, WhatIsPaidForLaterKeepsNobodyFromBuyingAndIsUnlockedThen) {
    const GameEvent &event = *Game::FindEvent([](const GameEvent &other) { return other.BattlePassPackId == "22"; });
    const QString product = Game::FindStorePack("22")->ProductId;
    Buy("22", {});
    const auto pay = answer;
    Buy("5");
    EXPECT_EQ(ended, Ended());
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Payment under way");
    PurchasingService::PurchasePending(product);
    time.Advance(1);
    Buy("5");
    EXPECT_EQ(ended, (Ended{{"22", false}, {"5", true}}));
    EXPECT_FALSE(event.HasEventPass);
    server.world.events["onRefreshStorePacks"].as_array().clear(); // the offer is over
    pay(true);
    time.Advance(1);
    EXPECT_TRUE(event.HasEventPass);
    EXPECT_EQ(ended.back(), std::pair(QString("22"), true));
}

TEST_F(PurchaseTest, APlatformThatNeverAnswersKeepsNobodyFromBuyingForLong) {
    Buy("1", {});
    const auto pay = answer;
    time.Advance(5 * 60);
    Buy("5");
    pay(true);
    time.Advance(1);
    EXPECT_EQ(ended, (Ended{{"1", false}, {"5", true}, {"1", true}}));
}

TEST_F(PurchaseTest, AReceiptThatTheServersCallExpiredBringsNothing) {
    server.AnswerOnce("city.paymentsHandler.validateTransaction",
                      R"({"code":200,"msg":{"details":[{"packId":1,"errorMessage":"Expired"}]}})");
    Buy("1");
    EXPECT_EQ(ended, (Ended{{"1", false}}));
}

// What players are told must be true: a refused purchase is delivered later, a cancelled one never.
TEST_F(PurchaseTest, WhoeverMayHavePaidIsToldWhatBecomesOfIt) {
    const auto buyWith = [this](const char *reply) {
        server.AnswerOnce("city.paymentsHandler.validateTransaction", reply);
        Buy("1");
        return Component::FindFirst<UIWindowGeneralPopup>() != nullptr;
    };
    EXPECT_FALSE(buyWith(R"({"code":500,"msg":{"errorMessage":"PurchaseCanceled"}})"));
    EXPECT_EQ(UINotification::Instance()->_notification->Description(),
              "Nothing was bought. You have not been charged.");
    EXPECT_TRUE(buyWith(R"({"code":500,"msg":{}})"));
}

// The platform's own window pauses the game.
TEST_F(PurchaseTest, WhoeverPaysComesBackToTheSameSession) {
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    const std::size_t logins = server.Received("connector.entryHandler.entry").size();
    const Subscription leaving = PurchasingService::PurchaseRequested.Subscribe([](const QString &, const QString &) {
        GameManager::Instance()->OnApplicationPause(true);
        GameManager::Instance()->OnApplicationPause(false);
    });
    Buy("1");
    EXPECT_EQ(ended, (Ended{{"1", true}}));
    time.Advance(10);
    EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), logins);
    EXPECT_TRUE(ScreenManager::Instance()->Current);
}

// The player is asked first whether to pay a second time, or with a token.
TEST_F(PurchaseTest, NobodyPaysForAnOfferThatChangesDuringTheQuestion) {
    std::function<void()> confirm;
    const Subscription questions =
        NativeDialog::Requested.Subscribe([&](const NativeDialog::Message &question) { confirm = question.onClosed; });
    const std::string offers = ToText(server.world.events["onRefreshStorePacks"]);
    const std::pair<std::string, Ended> changes[] = {
        {"[]", {}},
        {R"([{"internalId":5,"externalId":{"android":"pack.5.1999"},"gold":20}])", {}},
        {offers, {{"5", true}}}};
    for (const auto &[changed, payments] : changes) {
        server.Push("onRefreshStorePacks", offers);
        time.Advance(1);
        server.AnswerOnce("city.paymentsHandler.addIntent", R"({"code":200,"msg":{"showIntentWarning":true}})");
        Buy("5");
        ASSERT_TRUE(confirm);
        server.Push("onRefreshStorePacks", changed);
        time.Advance(1);
        std::exchange(confirm, {})();
        time.Advance(1);
        EXPECT_EQ(ended, payments) << changed;
    }
}

// Servers may list a pack also after its last purchase, and windows may still show it then.
TEST_F(PurchaseTest, NobodyPaysForASoldOutPack) {
    server.Push("onRefreshStorePacks",
                R"([{"internalId":7,"externalId":{"android":"pack.7.2999"},"limit":3,"timesPurchased":3}])");
    time.Advance(1);
    Buy("7");
    EXPECT_EQ(ended, Ended());
}

TEST_F(PurchaseTest, ARefusedIntentTakesNoMoney) {
    int asked = 0;
    const Subscription counting =
        PurchasingService::PurchaseRequested.Subscribe([&](const QString &, const QString &) { ++asked; });
    server.AnswerOnce("city.paymentsHandler.addIntent", R"({"code":500,"msg":{}})");
    Buy("1");
    EXPECT_EQ(asked, 0);
}

TEST_F(PurchaseTest, TheStoreOpensAtThePackThatIsAskedFor) {
    const auto tabOf = [this](const char *pack) {
        StoreDoors::OpenPack(pack);
        time.Advance(1);
        const auto tab = GameManager::CurrentStoreTab;
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        return tab;
    };
    EXPECT_EQ(tabOf("1"), StoreTab::ResourcesGoldPacks);
    EXPECT_EQ(tabOf("8"), StoreTab::ResourcesGoldPacks);
    EXPECT_EQ(tabOf("6"), StoreTab::Promos);
    EXPECT_EQ(tabOf("7"), StoreTab::Featured);
    EXPECT_FALSE(Game::Store.IsStoreVisible);
}

TEST(ProductPrice, HasAsManyDecimalsAsItsCurrency) {
    const std::pair<double, const char *> prices[] = {
        {4.99, "4.99"}, {1200, "1200"}, {1.499, "1.499"}, {129e5, "12900000"}};
    for (const auto &[amount, text] : prices) {
        IAPProduct product;
        product.amount = amount;
        Game::GameProducts = {product};
        EXPECT_EQ(MobileStore::GetProductPrice(product.productId), text);
    }
    Game::GameProducts.clear();
}

TEST(StoreProductDisplay, GoldGrowsWithTheMonthsUpToItsCap) {
    const auto row = IAPStoreProductFormatter::GrowingGoldRow(500, 100, 800, 0);
    EXPECT_EQ(row.GetDisplayAmountForMonth(2), "700");
    EXPECT_EQ(row.GetDisplayAmountForMonth(5), "800");
    const auto endless = IAPStoreProductFormatter::GrowingGoldRow(500, 100, -1, 0);
    EXPECT_EQ(endless.GetDisplayAmountForMonth(5), "1,000");
    EXPECT_EQ(IAPStoreProductFormatter::GrowingGoldRow(500, 100, 800, 2).amount, 700) << "the tile shows it";
}

TEST(StoreProductDisplay, ASubscriptionMayAlsoBringGoldAtOnce) {
    IAPStoreProduct pack;
    pack.Read(*ParseJson(R"({"gold":1000,"dailyRewards":{"gold":200,"days":30}})"));
    std::vector<float> gold;
    for (const StoreProductDisplay &row : IAPStoreProductFormatter::ProductOffering(pack))
        gold.push_back(row.defaultValue);
    EXPECT_THAT(gold, testing::ElementsAre(1000, 6000)) << "of all days";
}

} // namespace
