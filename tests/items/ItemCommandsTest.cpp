#include "items/ItemCommands.h"
#include "GameScene.h"
#include "account/AccountEvents.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "practice/Belongings.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/Spending.h"
#include "store/StoreDefinitions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr char useItem[] = "city.cityHandler.useItem";

struct ItemCommandsTest : GameScene {
    ItemCommandsTest() {
        server.world.player["titles"] = server.world.user["titles"] = json::object(); // kings can't use shields
        EnterGame();
    }

    static Item Get(int id) { return *Game::m_Items.GetItem(id); }
    void Use(int id, GameManager::ItemUse use = {}) {
        GameManager::UseItem(Get(id), use);
        time.Advance(1);
    }
    std::size_t Uses() { return server.Received(useItem).size(); }
    // The popup's text; empty if there is none.
    static std::string Question() {
        const auto *popup = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        return popup ? popup->content->text().toStdString() : "";
    }
    void Agree() {
        dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current).okButton->Click();
        time.Advance(1);
    }
};

TEST_F(ItemCommandsTest, ABoostEndsThoseThatItCannotRunBeside) {
    Game::ActiveBoosts.clear();
    for (const char *name : {Booster::troopDefenseBooster, Booster::troopAttackDebuffBooster})
        Game::AddActiveBoost(Booster(3600, 10, name, false));
    server.world.player["boosts"] = {{"troopDefense", {{"finishAt", practice::ServerTime(3600)}}}};
    Use(825);
    EXPECT_THAT(Question(), HasSubstr(Localization::Text("troopDefenseBoosterTitle").toStdString()));
    EXPECT_EQ(Uses(), 0);
    Agree();
    EXPECT_EQ(Uses(), 1);
    const auto name = [](const Booster &boost) { return boost.BoosterName; };
    QStringList running;
    std::ranges::transform(Game::ActiveBoosts, std::back_inserter(running), name);
    EXPECT_THAT(running, ElementsAre(Booster::troopAttackDebuffBooster, Booster::troopAttackBooster));

    EXPECT_FALSE(server.world.player["boosts"].as_object().contains("troopDefense")) << "nor after a login";

    Use(825); // the same again
    EXPECT_EQ(Question(), ScriptLocalization::ReplaceBoostDescription().toStdString());
}

TEST_F(ItemCommandsTest, ABoostOfSpeedIsTooLateForARunningJob) {
    Game::ActiveBoosts.clear();
    ASSERT_EQ(Game::GetFreeBuilder(), 0);
    Use(815);
    EXPECT_EQ(Question(), ScriptLocalization::BoostOnlyForNewJobs().toStdString());
    EXPECT_EQ(Uses(), 0);
    ScreenManager::Instance()->HideAll();
    Game::FreeUpgradeTimer(1);
    Use(815);
    EXPECT_EQ(Uses(), 1);
}

TEST_F(ItemCommandsTest, ABoostCountsBeforeTheServersReply) {
    Game::ActiveBoosts.clear();
    server.connector.delay = 5;
    Use(825);
    Use(827);
    EXPECT_THAT(Question(), HasSubstr(Localization::Text("troopAttackBoosterTitle").toStdString()));
}

TEST_F(ItemCommandsTest, ABoostDoesNotReplaceOneThatBeginsDuringTheQuestion) {
    const QString food = "foodProductionBooster";
    const auto run = [&](int seconds) {
        Game::AddActiveBoost(Booster(seconds, 20, food, false));
        GameManager::OnRefreshActiveBoosts();
        time.Advance(1);
    };
    run(1000);
    Use(803);
    ASSERT_NE(Question(), "");
    run(1000);
    EXPECT_NE(Question(), "") << "it is the same";
    run(1000000);
    EXPECT_EQ(Question(), "");
    run(10);
    Use(803);
    ASSERT_NE(Question(), "");
    time.Advance(10);
    EXPECT_EQ(Question(), "") << "there is nothing to replace any more";
    EXPECT_EQ(Uses(), 0);
}

TEST_F(ItemCommandsTest, AShieldNeedsTheArmiesAtHome) {
    Game::ActiveBoosts.clear();
    Game::Marches.OffensiveRallies.clear();
    Game::Reinforcements.ClearReinforcements();
    Game::Marches.Armies.resize(1);
    Game::Marches.Armies[0].Type = March::Type::Scout;
    Use(801);
    EXPECT_EQ(Question(), ScriptLocalization::ItemPeaceShieldMarchesActive().toStdString());
    Agree();
    Game::Marches.Armies[0].Type = March::Type::Gather;
    Use(801);
    EXPECT_EQ(Uses(), 1);
    EXPECT_TRUE(std::ranges::any_of(Game::ActiveBoosts, [](const Booster &boost) { return boost.Is("peaceShield"); }));
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    EXPECT_EQ(notice.Title(), ScriptLocalization::ShieldActivatedNotificationTitle());
    time.Advance(3);
    EXPECT_FALSE(notice.isVisible()) << "it is told once";

    Use(156); // moves to a random place, where gatherers wouldn't find the city
    EXPECT_EQ(Question(), ScriptLocalization::ActiveMarchesTeleportPopUp().toStdString());
    EXPECT_EQ(Uses(), 1);
    Agree();

    User &user = *Game::m_User;
    GridPosition place = WarZone::GetCenterGridCoordinates(user.KingdomId);
    while (!WarZone::IsTileInForest(place)) ++place.x;
    user.X = place.x, user.Y = place.y;
    server.world.user["x"] = place.x, server.world.user["y"] = place.y;
    const int owned = Game::m_Items.GetItemsNoOwned(801);
    Use(801);
    EXPECT_EQ(Question(), ScriptLocalization::NoShieldInForestPopupText().toStdString());
    EXPECT_EQ(Uses(), 1) << "not before the player has agreed";
    Agree();
    EXPECT_EQ(Uses(), 2);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(801), owned) << "the servers refuse it";
}

TEST_F(ItemCommandsTest, TellsWhetherTheNewNameWasTaken) {
    std::vector<bool> answers;
    const auto subscription = GameManager::UpdateUserName.Subscribe([&](bool isNew) { answers.push_back(isNew); });
    server.AnswerOnce(useItem, R"({"code":500,"msg":{}})");
    Use(285, {.info = "Kim"});
    server.AnswerOnce(useItem, R"({"code":200,"msg":{}})");
    Use(285, {.info = "Kim"});
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(ItemCommandsTest, AsksBeforeExperienceIsLost) {
    Commander &commander = Game::CommandersHandler.commanders.front();
    const json::object learner{{"commanderId", commander.CommanderID}};
    const std::int64_t needed = commander.GetMaxRemainingExperience();
    ASSERT_GT(needed, 0);
    Use(259, {.amount = static_cast<uint>(needed / 500), .extraParams = learner});
    EXPECT_EQ(Question(), "");
    Use(259, {.amount = static_cast<uint>(needed / 500 + 10), .extraParams = learner});
    EXPECT_NE(Question(), "");
}

TEST_F(ItemCommandsTest, AsksBeforeVipPointsAreWasted) {
    const auto highest = std::prev(Game::VIPLevels.end())->first;
    for (const auto level : {highest - 1, highest}) {
        server.Push("onRefreshVip", ToText({{"level", level}, {"points", 0}}));
        time.Advance(1);
        GameManager::BuyAndUseItem(Get(252));
        time.Advance(1);
        EXPECT_EQ(Uses(), 1) << "at the highest level, nobody pays unasked";
    }
    EXPECT_EQ(Question(), ScriptLocalization::VipPointsHaveNoEffect().toStdString());
    Agree();
    EXPECT_EQ(Uses(), 2);

    const auto missing = Game::VIPLevels.Get(highest).PointsNedeed;
    const uint enough = missing / Get(252).Quantity();
    server.Push("onRefreshVip", ToText({{"level", highest - 1}, {"points", 0}}));
    time.Advance(1);
    GameManager::BuyAndUseItem(Get(252), {.amount = enough + 10});
    time.Advance(1);
    EXPECT_EQ(Question(), ScriptLocalization::VipPointsBeyondHighestLevel()
                              .replace("{AMOUNT}", Utils::FormatNumber((enough + 10) * Get(252).Quantity() - missing))
                              .toStdString());
    practice::AddItems(server, "252", 1);
    time.Advance(1);
    EXPECT_EQ(Question(), "") << "nobody pays for what a gift has brought meanwhile";
}

TEST_F(ItemCommandsTest, BuysForGoldOrSaysThatItFailed) {
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    GameManager::BuyItem(Get(101), 3);
    time.Advance(1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 30);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), 43);
    GameManager::BuyItem(Get(157), 2); // costs more gold than there is
    time.Advance(1);
    EXPECT_EQ(Question(), ScriptLocalization::PleaseTryAgainLater().toStdString());
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 30);
}

TEST_F(ItemCommandsTest, AsksBeforeManyCheapItemsCostMuch) {
    Game::Wallet.m_GoldAmount = 100'000;
    Item item = Get(101);
    item.GoldCost = 500;
    for (const uint amount : {1u, 10u}) {
        GameManager::UseOrBuyItem(item, {.amount = amount});
        time.Advance(1);
        EXPECT_EQ(Question() != "", amount == 10);
    }
}

TEST_F(ItemCommandsTest, GoldIsKeptForWhatIsBeingBought) {
    Item all = Get(101);
    all.GoldCost = Game::m_Items.storeItemsDict[101] = static_cast<int>(Game::Wallet.m_GoldAmount);
    const int price = Game::m_Items.storeItemsDict.Get(231), most = all.GoldCost / price;
    server.connector.delay = 2;
    const std::function<void()> purchases[] = {
        [&] { GameManager::BuyItem(all); }, [&] { GameManager::BuyAndUseItem(all); },
        [&] {
            GameManager::BuyAndUseAmountItems({}, {{231, static_cast<uint>(most)}}, most, "", "", nullptr);
        }};
    for (const std::function<void()> &buy : purchases) {
        for (const char *route : {useItem, "city.cityHandler.useItems", "city.storeItemsHandler.purchaseItem"})
            server.AnswerOnce(route, R"({"code":500,"msg":{}})");
        buy();
        time.Advance(1);
        EXPECT_FALSE(GameManager::CheckIfEnoughGoldAvailable(price));
        EXPECT_NE(Question(), ScriptLocalization::NotEnoughGoldGoToStoreToPurchase().toStdString())
            << "offers no gold to somebody who has some";
        time.Advance(5);
        EXPECT_TRUE(GameManager::CheckIfEnoughGoldAvailable(price)) << "nothing was bought";
    }
}

} // namespace
