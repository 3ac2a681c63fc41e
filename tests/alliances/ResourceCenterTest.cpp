#include "GameScene.h"
#include "alliances/AllianceDoors.h"
#include "alliances/UIComponentUserDisplay.h"
#include "alliances/centre/UIModalAllianceBuildings.h"
#include "alliances/centre/UIModalResourceCenterMembers.h"
#include "alliances/research/UIWindowAllianceResearch.h"
#include "alliances/window/AllianceContent.h"
#include "alliances/window/UIWindowAlliance.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTile.h"
#include "map/MapObjects.h"
#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

namespace {

struct ResourceCenterTest : GameScene {
    UIAllianceBuildingListItem *FirstBuilding() {
        AllianceDoors::OpenAlliance(AllianceWindowType::AllianceBuildings);
        time.Advance(1);
        auto *panel = Component::FindFirst<UIModalAllianceBuildings>();
        return panel ? dynamic_cast<UIAllianceBuildingListItem *>(panel->_buildings->itemAt(0)) : nullptr;
    }
    // Opens them in the same way as a tap on the map.
    UIModalResourceCenterMembers *OpenMembers(GridPosition place = {6460, 480}) {
        auto center = std::make_shared<ResourceCenterCacheResource>();
        center->AmountLeft = 500000;
        center->ExpireAt = static_cast<std::uint32_t>(practice::SecondsSince1970() + 60);
        center->ResourceId = 4;
        WorldTile tile(place);
        tile.cacheResource = center;
        AllianceDoors::OpenResourceCenter(tile);
        time.Advance(1);
        return Component::FindFirst<UIModalResourceCenterMembers>();
    }
};

TEST_F(ResourceCenterTest, TheListLeadsToTheCentreOrToItsExpertise) {
    EnterGame();
    auto *building = FirstBuilding();
    ASSERT_TRUE(building);
    EXPECT_FALSE(building->_activeState->isVisible() || building->_location->isVisible());
    Tap(building->_actionButton);
    auto *research = Component::FindFirst<UIWindowAllianceResearch>();
    ASSERT_TRUE(research);
    EXPECT_EQ(research->_tabs->Current(), 2) << "the expertises";
    practice::OpenResourceCenter(server, 1, 4, 7200);
    server.Push("onRefreshAllianceExpertise", "{}");
    research->Close();
    time.Advance(2);
    building = Component::FindFirst<UIAllianceBuildingListItem>();
    ASSERT_TRUE(building);
    EXPECT_TRUE(building->_activeState->isVisible() && building->_location->isVisible());
    EXPECT_EQ(building->_reserves->_amount->text(), "500,000");
    EXPECT_EQ(building->_actionButton->text(), ScriptLocalization::AllianceBuildingSendTroopsButton());

    Component::FindFirst<UIWindowAlliance>()->Close();
    time.Advance(1);
    server.AnswerOnce("city.allianceHandler.getAllianceBuildings", R"({"code":500,"msg":{}})");
    EXPECT_FALSE(FirstBuilding()) << "told, and nothing is listed";
}

TEST_F(ResourceCenterTest, TheButtonFollowsTheOwnMarch) {
    EnterGame();
    server.AnswerOnce("city.allianceHandler.getAllianceGatherings", R"({"code":200,"msg":{"allianceGatherings":[]}})");
    auto *window = OpenMembers();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::Join());
    window->Close();
    time.Advance(1);

    const auto arrival = std::to_string(practice::SecondsSince1970() + 10);
    server.AnswerOnce("city.allianceHandler.getAllianceGatherings",
                      R"({"code":200,"msg":{"allianceGatherings":[{"userId":4712,"name":"Bertram","troopCount":900}],
        "incomingMarches":[{"userId":4711,"name":"Ann","marchId":77,"finishAt":)"
                          + arrival + "}]}}");
    window = OpenMembers();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_membersCount->_amount->text(), "2");
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::SpeedUp());
    time.Advance(11);
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::RecallTroops()) << "arrived meanwhile";
    time.Advance(60);
    EXPECT_TRUE(window->_actionButton->isVisible()) << "also when the centre has expired";
    server.AnswerOnce("city.allianceHandler.stopAllianceGathering", R"({"code":200,"msg":{}})");
    Tap(window->_actionButton);
    EXPECT_EQ(server.Received("city.allianceHandler.stopAllianceGathering").size(), 1u);
    EXPECT_FALSE(window->IsShown());
}

TEST_F(ResourceCenterTest, TheOwnTroopsArriveSoonerIfSpedUpAndLeaveWhenLoaded) {
    EnterGame();
    const json::value shown = practice::OpenResourceCenter(server, 1, 4, 7200);
    const GridPosition center = practice::PlaceOfDisplayed(shown);
    practice::Army army;
    army.march = {{"troops", {{"1", {{"1", 50}}}}}, {"commanderId", 1}};
    practice::SendArmy(server, March::Type::Gather, practice::Home(server), center, 600, army);
    time.Advance(0.5);
    const auto *window = OpenMembers(center);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::SpeedUp());
    practice::SpeedUpMarch(server, server.world.marches, 1);
    time.Advance(2);
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::RecallTroops());
    server.FinishJob("alliance gathering");
    time.Advance(1);
    EXPECT_EQ(window->_actionButton->text(), ScriptLocalization::Join());
}

TEST_F(ResourceCenterTest, TheListFollowsTheOtherMembers) {
    EnterGame();
    const json::value shown = practice::OpenResourceCenter(server, 1, 4, 7200);
    const GridPosition center = practice::PlaceOfDisplayed(shown);
    GameManager::OpenKingdomView();
    time.Advance(3);
    AllianceDoors::OpenResourceCenter(WorldTile(center));
    time.Advance(1);
    const auto *window = Component::FindFirst<UIModalResourceCenterMembers>();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_membersCount->_amount->text(), "3");
    json::array &members = server.world.alliance["resourceCenter"].as_object()["members"].as_array();
    members.pop_back(); // without a push of its own
    server.FinishJob("gatherer 1");
    time.Advance(2);
    EXPECT_EQ(window->_membersCount->_amount->text(), "2");

    practice::ClearTile(server, "resourceCenters", center);
    time.Advance(1);
    EXPECT_EQ(window->_expiration->text(), ScriptLocalization::ExpiredAllianceGift()) << "empty before its time";
}

} // namespace
