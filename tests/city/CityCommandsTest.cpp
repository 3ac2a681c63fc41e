#include "city/CityCommands.h"
#include "GameScene.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/Embassy.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "city/buildings/UIModalStats.h"
#include "city/construction/Requirements.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "practice/Jobs.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using namespace BuildingsTypes;

namespace {

constexpr char startUpgrade[] = "city.cityHandler.startUpgrade", instantBuild[] = "city.cityHandler.instantBuild",
               instantDemolish[] = "city.cityHandler.instantDemolish";

struct CityCommandsTest : GameScene {
    void SetUp() override { EnterGame(); }
    // The building shown on a tile, and the one that the player has there.
    static std::string At(int tile) {
        const auto text = [](const Building *building) {
            return building ? stringId(building->Type).toStdString() + " " + std::to_string(building->Level) : "empty";
        };
        const auto &shown = GameManager::buildingTiles[std::size_t(tile)];
        return text(shown ? &*shown : nullptr) + ", " + text(Game::GetBuilding(tile));
    }
};

TEST_F(CityCommandsTest, ABuildingIsBegunAndFinished) {
    GameManager::CreateBuilding(HOUSE, 16);
    time.Advance(1);
    EXPECT_EQ(Sent(startUpgrade), "nothing") << "the only builder is busy on tile 15";
    time.Advance(600);
    ASSERT_EQ(Game::GetFreeBuilder(), 1);

    GameManager::CreateBuilding(HOUSE, 16);
    time.Advance(0.5);
    EXPECT_EQ(Sent(startUpgrade), R"({"tile_id":16,"type_id":5,"slot":1})");
    EXPECT_EQ(At(16), "house 1, empty");
    ASSERT_TRUE(Game::IsBuildingOnTile(16));
    time.Advance(Game::IsBuildingOnTile(16)->TimeLeft() + 1);
    EXPECT_EQ(At(16), "house 1, house 1");
    EXPECT_EQ(Game::GetFreeBuilder(), 1) << "for the next one";
}

TEST_F(CityCommandsTest, TheSecondBuilderIsCalledWhileTheFirstIs) {
    time.Advance(600);
    StoreSubscription &subscription = Game::Store.PlayerSubscriptions[1];
    subscription.Perks = {"secondBuilder"};
    subscription.ExpireDate = Game::ServerNow() + std::chrono::hours(1);
    for (const int tile : {16, 16, 17}) GameManager::CreateBuilding(HOUSE, tile);
    time.Advance(1);
    EXPECT_EQ(Sent(startUpgrade), R"({"tile_id":17,"type_id":5,"slot":2})");
}

TEST_F(CityCommandsTest, AnInstantBuildingIsSeenBeforeTheServersAgree) {
    const std::string barracks = At(5);
    ASSERT_EQ(barracks, "barracks 10, barracks 10");
    const std::uint32_t capacity = Game::City.m_TrainCapacity;
    for (const char *reply : {R"({"code":500,"msg":"no"})", R"({"code":200,"msg":{}})"}) {
        server.AnswerOnce(instantBuild, reply);
        GameManager::InstantBuild(BARRACKS, 5);
        EXPECT_EQ(At(5), "barracks 11, barracks 10");
        time.Advance(0.5);
        EXPECT_EQ(At(5), barracks) << reply;
        EXPECT_EQ(Game::City.m_TrainCapacity, capacity);
    }

    for (int tap = 0; tap < 2; ++tap) {
        server.AnswerOnce(instantBuild, R"({"code":500,"msg":"no"})");
        GameManager::InstantBuild(BARRACKS, 5);
    }
    time.Advance(0.5);
    EXPECT_EQ(At(5), barracks) << "both refused";

    server.AnswerOnce(instantBuild, R"({"code":500,"msg":"no"})");
    GameManager::InstantBuild(STOREHOUSE, 16);
    EXPECT_EQ(At(16), "storehouse 1, empty");
    time.Advance(0.5);
    EXPECT_EQ(At(16), "empty, empty");

    GameManager::InstantBuild(BARRACKS, 5);
    time.Advance(0.5);
    EXPECT_EQ(At(5), "barracks 11, barracks 11");
    EXPECT_GT(Game::City.m_TrainCapacity, capacity);
}

TEST_F(CityCommandsTest, WhatIsShortIsFree) {
    const auto isFree = [this](int seconds) {
        int &time = Game::m_Requirements.BuildRequirementsData.Buildings[BARRACKS]->Levels[11].Time;
        for (time = seconds; Game::m_Bonuses.GetNewConstructionRealTime(time) < seconds;) ++time;
        server.AnswerOnce(instantBuild, R"({"code":500,"msg":"no"})");
        GameManager::InstantBuild(BARRACKS, 5);
        this->time.Advance(0.5);
        EXPECT_THAT(Sent(instantBuild), testing::HasSubstr(R"("realTime":)" + std::to_string(seconds)));
        return Sent(instantBuild).ends_with(R"(,"isFree":1})");
    };
    Game::Store.VipState.IsActive = false;
    EXPECT_TRUE(isFree(300));
    EXPECT_FALSE(isFree(301));
    Game::Store.VipState.IsActive = true;
    Game::VIPLevels[Game::Store.VipState.Level].FreeSpeedUp = 10;
    EXPECT_TRUE(isFree(600));
    EXPECT_FALSE(isFree(601));
}

TEST_F(CityCommandsTest, OnlyWhatTheServersHaveTornDownIsGone) {
    for (const char *reply : {R"({"code":500,"msg":"no"})", R"({"msg":{}})", R"({"code":409,"msg":{}})"}) {
        server.AnswerOnce(instantDemolish, reply);
        GameManager::InstantDemolish(5);
        time.Advance(0.5);
        EXPECT_EQ(At(5), "barracks 10, barracks 10") << reply;
    }
    GameManager::InstantDemolish(5);
    time.Advance(0.5);
    EXPECT_EQ(Sent(instantDemolish), R"({"tileId":"5"})");
    EXPECT_EQ(At(5), "empty, empty");
    EXPECT_EQ(At(6), "barracks 8, barracks 8");
}

TEST_F(CityCommandsTest, TearingDownIsConfirmedFirst) {
    const auto ask = [this](int tile) {
        ScreenManager::Instance()->HideAll(); // the previous question
        CityDoors::OpenBuildingStats(GameManager::BuildingOn(tile)->Type, tile);
        time.Advance(1);
        auto *stats = dynamic_cast<UIModalStats *>(ScreenManager::Instance()->Current);
        if (!stats || !stats->_demolishButton->isVisible()) return std::string("no button");
        stats->_demolishButton->_button->Click();
        time.Advance(1);
        const auto *popup = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        return popup ? popup->content->text().toStdString() : "no question";
    };
    EXPECT_EQ(ask(0), "no button");
    EXPECT_EQ(ask(15), ScriptLocalization::DemolishDisabledToolTip().toStdString()) << "its next level is being built";
    ScreenManager::Instance()->HideAll();
    CityDoors::OpenBuilding(15);
    time.Advance(1);
    Component::FindFirst<UIBuildingsStatusHelper>()->_demolishButton->_button->Click();
    time.Advance(1);
    EXPECT_TRUE(dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current))
        << "the gray button in the building's window explains it, too";
    EXPECT_EQ(ask(5), ScriptLocalization::AreYouSureDemolishPopUp().toStdString());
    EXPECT_EQ(Sent(instantDemolish), "nothing");
    dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current)->okButton->Click();
    time.Advance(1);
    EXPECT_EQ(At(5), "empty, empty");
    const int hospital = GameManager::GetBuildingTileId(HOSPITAL).value();
    EXPECT_EQ(ask(hospital), ScriptLocalization::AreYouSureDemolishPopUp().toStdString());
    GameManager::InstantDemolish(hospital); // the reply to an earlier tap
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
    Game::Wallet.m_GoldAmount = 0;
    EXPECT_NE(ask(6), ScriptLocalization::AreYouSureDemolishPopUp().toStdString());
}

TEST_F(CityCommandsTest, TheCastlesSixthLevelEndsTheBeginning) {
    const auto reach = [this](int level) {
        const auto before = server.Received("city.blackMarketHandler.init").size();
        Game::m_Items.SetPlayerItems(ParseJson(R"({"154":2,"155":1})").get());
        server.Push("onRefreshBuildings", "[[0,1," + std::to_string(level) + "]]");
        time.Advance(0.1);
        const bool asksForOffers = server.Received("city.blackMarketHandler.init").size() > before;
        return std::to_string(Game::m_Items.GetItemsNoOwned(154)) + (asksForOffers ? " market" : "");
    };
    EXPECT_EQ(reach(5), "2");
    EXPECT_EQ(reach(6), "0 market");
    EXPECT_EQ(reach(7), "0 market") << "the list may have skipped levels";
}

TEST_F(CityCommandsTest, AnEmbassySendsItsGuestsHomeFirst) {
    const auto embassy = std::find_if(GameManager::buildingTiles.begin(), GameManager::buildingTiles.end(),
                                      [](const auto &building) { return building && building->Type == EMBASSY; });
    ASSERT_NE(embassy, GameManager::buildingTiles.end());
    Game::EmbassyDetails.TotalReinforcementsReceived = 30;
    bool wereHome = false;
    server.AnswerOnce(instantDemolish, [&](Node) {
        wereHome = !Game::EmbassyDetails.AreReinforcementsPresent();
        return R"({"code":500,"msg":"no"})";
    });
    GameManager::InstantDemolish((*embassy)->Tile);
    time.Advance(0.5);
    EXPECT_TRUE(wereHome);
}

TEST_F(CityCommandsTest, WorkTakesAsLongAsPromised) {
    constexpr int seconds = 100000;
    const Bonuses &bonuses = Game::m_Bonuses;
    for (const auto &[bonus, promised] :
         {std::pair(SentBonuses::Construction, bonuses.GetNewConstructionRealTime(seconds)),
          {SentBonuses::Research, bonuses.GetNewResearchRealTime(seconds)},
          {SentBonuses::TroopTraining, bonuses.GetTrainingRealTime(seconds)},
          {SentBonuses::TroopHealing, bonuses.GetHealingRealTime(seconds)}})
        EXPECT_NEAR(practice::Shortened(server, bonus, seconds), promised, 1) << bonus;
}

} // namespace
