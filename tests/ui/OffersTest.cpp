#include "GameScene.h"
#include "city/CityCommands.h"
#include "events/EventRewards.h"
#include "events/GlobalBuffs.h"
#include "map/Monsters.h"
#include "overlay/MainUIView.h"
#include "quests/PlayerQuests.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreOffers.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"

namespace {

// The overlay's offers and badges, apart from the running jobs.
struct OffersTest : GameScene {
    OffersTest() { EnterGame(); }

    static const UIComponentRedDot &StoreBadge() { return *MainUIView::Instance()->_mainGoldButton->_redDot; }

    void SellPacks(const char *packs) {
        server.Push("onRefreshStorePacks", packs);
        time.Advance(0.1);
    }
    static void SetEvents(const std::string &events) { GameManager::SetGameEvents(*ParseJson("[" + events + "]")); }
};

std::string Event(const std::string &type, const std::string &more) {
    return R"({"scope":"solo","id":)" + std::to_string(std::hash<std::string>()(type) % 1000) + R"(,"type":")" + type
           + R"(","announceAt":"2024-01-01T00:00:00.000Z","startAt":"2024-01-01T00:00:00.000Z",)"
             R"("finishAt":"2099-01-01T00:00:00.000Z","claimBy":"2099-01-02T00:00:00.000Z",)"
           + more + "}";
}

TEST_F(OffersTest, EventsCountWhatCanBeCollected) {
    const std::string prizes =
        R"("points":30,"prizes":{"1":{"pointsNeeded":10},"2":{"pointsNeeded":20},"3":{"pointsNeeded":90}},
        "claimablePrizes":{"1":{"claimed":0},"2":{"claimed":0}})";
    SetEvents("");
    const int shops = Game::CountEventNotifications();
    SetEvents(Event("killTroops", prizes));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 2);
    SetEvents(Event("recharge-rewards", prizes));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 0) << "the store tells of it";
    SetEvents(Event("tasks", R"("tasks":[{"id":1,"status":"completed"},{"id":2,"status":"collected"}])"));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 1);
    SetEvents(Event("tasks", R"("tasks":[{"id":1,"status":"completed"}],
        "finishAt":"2024-02-01T00:00:00.000Z","claimBy":"2024-02-02T00:00:00.000Z")"));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 0) << "too late: it is no longer listed";
    SetEvents(Event("wheelOfFortune", R"("wheel":{"spins":{"free":3}})"));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 3);
    SetEvents(Event("killTroops", R"("claimableLeaderboardPrize":{"claimed":0})"));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 1);
    SetEvents(Event("mightyGeneral", R"("id":5,)" + prizes) + "," + Event("train", R"("parentEventId":5,)" + prizes));
    EXPECT_EQ(Game::CountEventNotifications() - shops, 2) << "its stages show their prizes instead of its own";
}

// The piggy bank's reward waits until the player buys it, but the badge must not stay on for weeks.
TEST_F(OffersTest, ThePiggyBankIsNewsUntilThePlayerHasLookedIntoIt) {
    SellPacks(R"([{"internalId":"77","position":1},{"internalId":"78","position":2}])");
    const auto setLevel = [](int level) {
        SetEvents(Event("piggyBank", R"("piggyBankLevel":)" + std::to_string(level)
                                         + R"(,"prizes":{"1":{"packId":"77"},"2":{"packId":"78"}})"));
    };
    setLevel(1);
    EXPECT_EQ(Game::CountPiggyBankRewards(), 1);
    GameManager::hasSeenPiggyWindow = true;
    EXPECT_EQ(Game::CountPiggyBankRewards(), 0);
    setLevel(2);
    EXPECT_EQ(Game::CountPiggyBankRewards(), 1);
    setLevel(9); // higher than its last prize
    EXPECT_EQ(Game::CountPiggyBankRewards(), 0);
}

TEST_F(OffersTest, TwoFingersMayOpenAScreenAtOnce) {
    Button *door = MainUIView::Instance()->_bottomMenu->_menuButton4;
    ScreenManager &screens = *ScreenManager::Instance();
    const auto errors = ReportedErrors().size();
    const auto open = [&screens] { screens.OpenScreen("Widgets"); };
    open();
    Overlay::OpenFrom(door, open);
    time.Advance(1);
    EXPECT_EQ(ReportedErrors().size(), errors);
    EXPECT_FALSE(door->loading());
    screens.HideAll();
    time.Advance(1);
    Overlay::OpenFrom(door, open);
    time.Advance(1);
    EXPECT_FALSE(door->loading());
    EXPECT_TRUE(screens.Screens().at("Widgets")->IsShown());
}

TEST_F(OffersTest, TheOverlayMakesRoomForAWindow) {
    const MainUIView &overlay = *MainUIView::Instance();
    QQuickItem window;
    window.setVisible(false);
    window.setParentItem(overlay.parentItem());
    UIWindow::Show(&window);
    time.Advance(0.1);
    EXPECT_FALSE(overlay._queueDisplay->isVisible());
    EXPECT_TRUE(overlay._bottomMenu->isVisible()) << "it leads away from there";
    UIWindow::ShowClean();
    time.Advance(0.1);
    EXPECT_TRUE(overlay._queueDisplay->isVisible());
}

TEST_F(OffersTest, TheGoldShowsWhatIsNewInTheStore) {
    const QQuickItem &gold = *MainUIView::Instance()->_mainGoldButton->_goldCoin;
    const auto stirs = [&] {
        bool moved = false;
        for (int frame = 0; frame < 60 * 13; ++frame) { // longer than the pause between animations
            time.Frame();
            moved |= gold.rotation() != 0;
        }
        return moved;
    };
    SellPacks("[]");
    time.Advance(5);
    EXPECT_FALSE(stirs());
    SellPacks(R"([{"internalId":"4","timeLeft":900}])");
    EXPECT_FALSE(stirs()) << "always on sale";
    SellPacks(R"([{"internalId":"4","timeLeft":900},{"internalId":"5","timeLeft":900}])");
    EXPECT_TRUE(stirs());
    SellPacks(R"([{"internalId":"6","storeSection":"promos"}])");
    EXPECT_TRUE(StoreBadge().isVisible());
}

TEST_F(OffersTest, TheStoresBadgeForgetsWhatThePlayerHasSeen) {
    SetEvents("");
    Game::Quests.m_IsDailyBonusAvailable = false;
    SellPacks(R"([{"internalId":"6","storeSection":"promos","isFeatured":true}])");
    EXPECT_EQ(StoreBadge()._label->text(), "1");
    StoreDoors::OpenStore();
    time.Advance(1);
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_EQ(StoreBadge()._label->text(), "!") << "of the other leaves";
    Game::Store.CurrentConversionPathStep.reset();
    SellPacks(R"([{"internalId":"7","externalId":{"android":"pack.1.499"},"bundleName":"x","downloadPath":"x",
                   "shownOnce":true,"timeLeft":60}])");
    EXPECT_TRUE(StoreBadge().isVisible());
    time.Advance(61);
    EXPECT_FALSE(StoreBadge().isVisible()) << "the offer has ended";
}

TEST_F(OffersTest, TheStoreTellsAtOnceOfTheFundsPrizes) {
    const auto killMonster = [this](int level) {
        server.Push("onRefreshKilledMonster", {{"level", level}});
        time.Advance(0.1);
    };
    const auto shown = [] { return StoreBadge()._label->text().toInt(); };
    SellPacks("[]");
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 0;
    killMonster(6);
    EXPECT_EQ(GameManager::CountStoreNotifications().TextOf(StoreTab::PermanentEvents), "") << "no fund is on sale";
    Game::Store.playerHasGrowthFundPack = Game::Store.playerHasMonsterGrowthFundPack = true;
    SellPacks("[]");
    const int before = shown();
    GameManager::FinishBuilding({BuildingsTypes::CASTLE, 15, 0});
    EXPECT_EQ(shown(), before + 1);
    killMonster(9);
    EXPECT_EQ(shown(), before + 2);
}

TEST_F(OffersTest, TheCoinIsItselfAgainWhenAnOfferEndsWhileItFlashes) {
    const Image &coin = *MainUIView::Instance()->_mainGoldButton->_goldCoin;
    const QString before = coin.sprite();
    SellPacks(R"([{"internalId":"5","notify":1}])");
    for (int frame = 0; frame < 60 * 15 && coin.sprite() == before; ++frame) time.Frame();
    ASSERT_NE(coin.sprite(), before);
    SellPacks("[]");
    time.Advance(5);
    EXPECT_EQ(coin.sprite(), before);
}

} // namespace
