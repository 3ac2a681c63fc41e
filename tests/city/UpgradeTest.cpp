#include "GameScene.h"
#include "bonuses/Bonuses.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "city/CityDoors.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/HeroSkillTypes.h"
#include "commanders/PlayerItems.h"
#include "core/ServerClock.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "practice/Belongings.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using testing::ElementsAre;

namespace {

// Upgrades the marketplace; each test defines its next level.
struct UpgradeTest : GameScene {
    static constexpr int marketplace = 10;

    void EnterWith(const char *nextLevel) {
        server.world.player.erase("vip"); // VIP makes more than five minutes free
        server.world.player.erase("upgradeTimer");
        json::object &buildings = server.world.configuration["buildings"].as_object();
        buildings["14"].as_object()["levels"].as_object()["8"] = *ParseJson(nextLevel);
        EnterGame();
        CityDoors::OpenBuilding(marketplace);
        time.Advance(1);
    }
    UIWindowUpgradeRequirements *OpenRequirements() {
        Tap(Component::FindFirst<UIBuildingsStatusHelper>()->_upgradeButton);
        return Component::FindFirst<UIWindowUpgradeRequirements>();
    }
    static QStringList Rows(const UIWindowUpgradeRequirements &window) {
        QStringList rows;
        RowRepeater &list = *window._uiUpgradeRequirementsHelper->_requirements;
        for (int i = 0; i < list.count(); ++i) {
            const auto *row = qobject_cast<const UIComponentDynamicValuesRow *>(list.itemAt(i));
            rows.append((row->_statusIcon->sprite() == "check_dropshadow" ? "+" : "-") + row->_itemName->text());
        }
        return rows;
    }
};

TEST_F(UpgradeTest, WhatIsMissingComesFirstAndBarsTheWay) {
    EnterWith(R"({"time":900,"buildings":{"1":12,"2":30},"resources":{"1":100,"4":5000000}})");
    auto *window = OpenRequirements();
    ASSERT_TRUE(window);
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    const QStringList rows = Rows(*window);
    ASSERT_EQ(rows.size(), 4);
    EXPECT_EQ(rows[0], "-Walls Level 30");
    EXPECT_TRUE(rows[1].startsWith("-")) << "food";
    EXPECT_EQ(rows[2], "+Castle Level 12");
    EXPECT_TRUE(buttons._actionButton->dimmed());
    Tap(buttons._actionButton);
    EXPECT_TRUE(server.Received("city.cityHandler.startUpgrade").empty());

    // Both requirements are met while the window is open.
    server.Push("onRefreshBuildings", "[[1,2,30]]");
    server.Push("onRefreshResources", R"({"4":{"type":4,"amount":6000000,"updated_at":0,"production":0,
        "productionBonus":0,"capacity":9000000,"capacityBonus":0,"upkeep":0,"upkeepReductionBonus":0}})");
    time.Advance(2);
    EXPECT_FALSE(buttons._actionButton->dimmed());
    server.AnswerOnce("city.cityHandler.startUpgrade", R"({"code":200,"msg":{}})");
    Tap(buttons._actionButton);
    EXPECT_EQ(server.Received("city.cityHandler.startUpgrade").size(), 1);
    EXPECT_FALSE(ScreenManager::Instance()->Current); // back to the city, where it is built
}

TEST_F(UpgradeTest, AShortOneIsFree) {
    EnterWith(R"({"time":300})");
    auto *buttons = OpenRequirements()->_uiUpgradeRequirementsStatusHelper;
    EXPECT_EQ(Game::m_Bonuses.GetNewConstructionRealTime(300) <= 300, buttons->_freeActionButton->isVisible());
    EXPECT_FALSE(buttons->_actionButton->isVisible());
    Tap(buttons->_freeActionButton);
    ASSERT_EQ(server.Received("city.cityHandler.instantBuild").size(), 1);
    EXPECT_EQ(ConvertJson::ToInt32(Node(server.Received("city.cityHandler.instantBuild")[0])["isFree"]), 1);
}

TEST_F(UpgradeTest, WhatIsShownIsPaidAfterABonusHasEnded) {
    server.world.events["onRefreshBonuses"] = {{"3", 100}};
    EnterWith(R"({"time":590})");
    const auto &buttons = *OpenRequirements()->_uiUpgradeRequirementsStatusHelper;
    EXPECT_TRUE(buttons._freeActionButton->isVisible());
    server.world.events["onRefreshBonuses"] = json::object();
    server.Push("onRefreshBonuses", "{}");
    time.Advance(2);
    EXPECT_FALSE(buttons._freeActionButton->isVisible());
    const QString price = buttons._instantActionCostLabel->text();
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(buttons._instantActionButton);
    EXPECT_EQ(price, QString::number(gold - Game::Wallet.m_GoldAmount));
}

TEST_F(UpgradeTest, ANewMayorBuildsAtAnotherSpeed) {
    EnterWith(R"({"time":36000})");
    const Label &duration = *OpenRequirements()->_uiUpgradeRequirementsStatusHelper->_realTimeLabel;
    Commander &mason = Game::CommandersHandler.commanders.back();
    mason.playerData.SkillsCurrentLevel[HeroSkillTypes::Construction] = 1;
    const QString before = duration.text();
    StartRoutine(GameManager::SetCommanderRole(CommanderRole::Mayor, mason.CommanderID));
    time.Advance(1);
    const QString now = duration.text();
    EXPECT_NE(now, before);

    Game::SupplyItemsDefinitions.front().Levels.front().BonusesList[Bonuses::Construction] = 50;
    const auto end = std::chrono::floor<std::chrono::seconds>(Game::ServerNow().time_since_epoch()).count() + 60;
    Game::EquipSupplyItem(Game::Commanders.CommanderSupplyItems.front(), 1, mason.CommanderID, static_cast<int>(end));
    GameManager::OnRefreshEquipmentOrSupply();
    time.Advance(1);
    EXPECT_NE(duration.text(), now);
    time.Advance(60);
    EXPECT_EQ(duration.text(), now) << "the supply has run out";
}

TEST_F(UpgradeTest, MuchGoldIsSpentOnlyAfterAQuestion) {
    server.world.configuration["instantBuild"] =
        *ParseJson(R"([{"time":60,"amount":4000},{"time":360000,"amount":4001}])");
    EnterWith(R"({"time":3600})");
    auto *buttons = OpenRequirements()->_uiUpgradeRequirementsStatusHelper;
    Tap(buttons->_instantActionButton); // costs almost all of the player's 4,250 gold
    EXPECT_TRUE(server.Received("city.cityHandler.instantBuild").empty());
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    server.Push("onRefreshBonuses", "{}"); // a bonus ends before the player agrees, at the same price
    time.Advance(1);
    const int seconds = GameManager::ConstructionSeconds(BuildingsTypes::MARKETPLACE, 8);
    Tap(question->okButton);
    ASSERT_EQ(server.Received("city.cityHandler.instantBuild").size(), 1);
    EXPECT_EQ(ConvertJson::ToInt32(Node(server.Received("city.cityHandler.instantBuild")[0])["realTime"]), seconds);
}

TEST_F(UpgradeTest, WhatWasFreeIsNotPaidOnceVipHasEnded) {
    server.world.player["buildings"].as_array()[CityPlots::castle].as_object()["level"] = 5;
    json::object &castle = server.world.configuration["buildings"].as_object()["1"].as_object();
    castle["levels"].as_object()["6"].as_object()["time"] = 560; // less than eight minutes with the bonuses
    practice::AddItems(server, "154", 1);                        // a teleport for beginners: the game asks first
    EnterGame();
    CityDoors::OpenConstruction(CityPlots::castle);
    time.Advance(1);
    const auto &buttons = *Component::FindFirst<UIWindowUpgradeRequirements>()->_uiUpgradeRequirementsStatusHelper;
    Tap(buttons._freeActionButton);
    ASSERT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    server.Push("onRefreshVip", R"({"level":4})");
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
    EXPECT_TRUE(buttons._instantActionButton->isVisible());
    EXPECT_TRUE(server.Received("city.cityHandler.instantBuild").empty());
}

TEST_F(UpgradeTest, AQuestionAboutALevelEndsWhenItIsReached) {
    server.world.configuration["instantBuild"] =
        *ParseJson(R"([{"time":60,"amount":4000},{"time":360000,"amount":4001}])");
    EnterWith(R"({"time":3600})");
    Tap(OpenRequirements()->_uiUpgradeRequirementsStatusHelper->_instantActionButton);
    ASSERT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    const Building *building = GameManager::BuildingOn(marketplace);
    ASSERT_TRUE(building);
    server.Push("onRefreshBuildings", "[[" + std::to_string(marketplace) + "," + std::to_string(building->Type) + ","
                                          + std::to_string(building->Level + 1) + "]]");
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
}

// On a slow line, players open the window again before the reply to their first order.
TEST_F(UpgradeTest, WhatIsBeingBuiltIsNotSoldAgain) {
    server.world.configuration["instantBuild"] = *ParseJson(R"([{"time":360000,"amount":4001}])");
    EnterWith(R"({"time":3600})");
    server.connector.delay = 2;
    Tap(OpenRequirements()->_uiUpgradeRequirementsStatusHelper->_actionButton);
    ScreenManager::Instance()->HideAll();
    CityDoors::OpenConstruction(marketplace);
    time.Advance(2);
    ASSERT_TRUE(Game::IsBuildingOnTile(marketplace));
    const auto *window = Component::FindFirst<UIWindowUpgradeRequirements>();
    ASSERT_TRUE(window);
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    EXPECT_FALSE(buttons._actionButton->isVisible() || buttons._instantActionButton->isVisible());
    Tap(buttons._speedUpButton);
    EXPECT_TRUE(Component::FindFirst<UIWindowSpeedup>());
}

TEST_F(UpgradeTest, APlotTakesOnlyOneOrder) {
    for (const char *type : {"6", "8"}) {
        json::object &definition = server.world.configuration["buildings"].as_object()[type].as_object();
        definition["levels"].as_object()["1"].as_object()["time"] = 3600;
    }
    EnterWith(R"({"time":3600})");
    {
        const Waiting demolition(Component::FindFirst<UIBuildingsStatusHelper>()->_demolishButton->_button);
        EXPECT_TRUE(OpenRequirements()->_uiUpgradeRequirementsStatusHelper->_instantActionButton->loading())
            << "the next level of what is torn down";
    }
    constexpr int plot = 40;
    server.connector.delay = 2;
    const auto open = [this](int type) -> UIUpgradeRequirementsStatusHelper & {
        ScreenManager::Instance()->HideAll();
        CityDoors::OpenConstruction(plot, type);
        time.Advance(0.5);
        return *Component::FindFirst<UIWindowUpgradeRequirements>()->_uiUpgradeRequirementsStatusHelper;
    };
    Tap(open(BuildingsTypes::FARM)._actionButton);
    Tap(open(BuildingsTypes::IRON_MINE)._instantActionButton);
    EXPECT_EQ(server.Received("city.cityHandler.startUpgrade").size(), 1);
    EXPECT_TRUE(server.Received("city.cityHandler.instantBuild").empty()) << "the farm would replace it";
}

TEST_F(UpgradeTest, NothingIsOfferedForABuildingThatIsTornDown) {
    EnterWith(R"({"time":3600})");
    constexpr int house = 14;
    server.connector.delay = 2;
    GameManager::InstantDemolish(house);
    CityDoors::OpenConstruction(house);
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowUpgradeRequirements>());
    time.Advance(4);
    EXPECT_FALSE(Component::FindFirst<UIWindowUpgradeRequirements>());
}

TEST_F(UpgradeTest, NothingIsOfferedForAPlotThatIsTaken) {
    EnterWith(R"({"time":3600})");
    constexpr int plot = 16;
    server.connector.delay = 2;
    GameManager::CreateBuilding(BuildingsTypes::HOUSE, plot);
    CityDoors::OpenBuildMenu(plot);
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIDrawerBuildMenu>());
    time.Advance(4);
    EXPECT_FALSE(Component::FindFirst<UIDrawerBuildMenu>());
}

TEST_F(UpgradeTest, TheBuildingShowsItsUpgrade) {
    EnterWith(R"({"time":900})");
    auto *status = Component::FindFirst<UIBuildingsStatusHelper>();
    const auto offer = [status] { return status->_speedupButton->text().toStdString(); };
    EXPECT_FALSE(status->_speedupUpgradeHolder->isVisible());
    GameManager::SetUpgradeTimer(std::make_shared<UpgradeBuildingTimer>(
        *ParseJson(R"({"tile_id":10,"type_id":14,"level":8,"time_left":303,"real_time":900})"), 1));
    time.Advance(1);
    EXPECT_TRUE(status->_speedupUpgradeHolder->isVisible());
    EXPECT_FALSE(status->_upgradeButton->isVisible());
    EXPECT_EQ(offer(), "Help");
    status->_speedupButton->Click();
    EXPECT_TRUE(status->_speedupButton->loading()) << "players would tap again";
    time.Advance(0.5);
    EXPECT_EQ(offer(), "Speed up");
    time.Advance(4.5);
    EXPECT_EQ(offer(), "Free");
    time.Advance(300);
    EXPECT_FALSE(status->_speedupUpgradeHolder->isVisible());
}

TEST_F(UpgradeTest, HelpIsAwaitedOnlyForTheBuildingForWhichItWasAsked) {
    EnterWith(R"({"time":900})");
    constexpr int house = 14;
    for (const auto &[tile, slot] : {std::pair(marketplace, 1), std::pair(house, 2)}) {
        const Building *building = GameManager::BuildingOn(tile);
        ASSERT_TRUE(building);
        const json::value job{{"tile_id", tile},
                              {"type_id", building->Type},
                              {"level", building->Level + 1},
                              {"time_left", 3600},
                              {"real_time", 3600}};
        GameManager::SetUpgradeTimer(std::make_shared<UpgradeBuildingTimer>(job, slot));
    }
    time.Advance(1);
    server.connector.delay = 3;
    Button *button = Component::FindFirst<UIBuildingsStatusHelper>()->_speedupButton;
    button->Click();
    for (const auto &[tile, waits] : {std::pair(house, false), std::pair(marketplace, true)}) {
        ScreenManager::Instance()->HideAll();
        CityDoors::OpenBuilding(tile);
        time.Advance(1);
        EXPECT_EQ(button->text(), "Help");
        EXPECT_EQ(button->loading(), waits) << tile;
    }
}

} // namespace
