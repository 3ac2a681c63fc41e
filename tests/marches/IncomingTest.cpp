// What the watchtower reveals of approaching armies.
#include "GameScene.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/Embassy.h"
#include "city/buildings/UIWindowWatchtower.h"
#include "items/BoostUse.h"
#include "items/ItemsHandler.h"
#include "marches/MarchDoors.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "marches/garrison/UIWindowReinforcementsList.h"
#include "marches/incoming/UIModalIncomingMarchDetails.h"
#include "practice/Armies.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

struct IncomingTest : GameScene {
    IncomingTest() {
        EnterGame();
        tower = *GameManager::GetBuildingTileId(BuildingsTypes::WATCHTOWER);
    }
    void Grow(int level) {
        server.Push("onRefreshBuildings",
                    ToText(json::array{json::value{tower, static_cast<int>(BuildingsTypes::WATCHTOWER), level}}));
        time.Advance(1);
    }
    void Approach(GridPosition target) {
        server.Push("onRefreshIncomingMarch", {{"id", 1},
                                               {"type", static_cast<int>(March::Type::Attack)},
                                               {"time_left", 200},
                                               {"real_time", 300},
                                               {"targetCoordinates", {{"x", target.x}, {"y", target.y}}},
                                               {"playerName", "Ottokar"},
                                               {"allianceAcronym", "RAV"},
                                               {"playerSide", 2},
                                               {"estimatedTroopsNumber", 520},
                                               {"commanderId", 2},
                                               {"troops", {{"1", {{"1", 500}}}, {"4", {{"1", 20}}}}}});
        time.Advance(1);
    }
    const UIIncomingMarchListing &Row(int index = 0) {
        CityDoors::OpenBuilding(tower);
        time.Advance(1);
        auto *list = Component::FindFirst<UIWindowWatchtower>()->_scrollerContainer;
        list->forceLayout();
        return dynamic_cast<UIIncomingMarchListing &>(*list->itemAtIndex(index));
    }
    static std::string IconsIn(const RowRepeater &rows) {
        QStringList icons;
        for (int i = 0; i < rows.count(); ++i)
            icons += dynamic_cast<const UIComponentDynamicValuesRow &>(*rows.itemAt(i))._icon->sprite();
        return icons.join(' ').toStdString();
    }

    int tower = 0;
};

TEST_F(IncomingTest, AnArmyThatHasArrivedIsNoLongerListed) {
    Approach(Game::m_User->GridPosition());
    EXPECT_EQ(Row()._title->text(), "Attack: <RAV> Ottokar");
    const QQuickItem *quiet = Component::FindFirst<UIWindowWatchtower>()->_noIncomingMarches;
    time.Advance(190);
    EXPECT_FALSE(quiet->isVisible());
    time.Advance(10);
    EXPECT_TRUE(quiet->isVisible()) << "even if the servers don't say so yet";
}

// The windows stay open while the tower grows.
TEST_F(IncomingTest, ListAndDetailsTellWhatTheTowersLevelPromises) {
    Grow(1);
    Approach(Game::m_User->GridPosition());
    const UIIncomingMarchListing &row = Row();
    MarchDoors::OpenIncoming(GameManager::m_PlayerIncomingMarches.front());
    time.Advance(1);
    const auto *details = Component::FindFirst<UIModalIncomingMarchDetails>();
    const struct {
        int level;
        const char *title, *sender, *commander, *troops;
        bool tellsArrival;
    } cases[] = {{4, "Someone is marching towards Ann", "", "", "", false},
                 {6, "Attack: Ottokar", "Ottokar", "", "", false},
                 {8, "Attack: Ottokar", "Ottokar", "", "", true},
                 {12, "Attack: <RAV> Ottokar", "<RAV> Ottokar", "", "", true},
                 {14, "Attack: <RAV> Ottokar", "<RAV> Ottokar", "", "icon_infantry", true},
                 {15, "Attack: <RAV> Ottokar", "<RAV> Ottokar", "commander_2_South_avatar",
                  "troop_tier_1_1 troop_tier_4_1", true}};
    for (const auto &[level, title, sender, commander, troops, tellsArrival] : cases) {
        SCOPED_TRACE(level);
        Grow(level);
        EXPECT_EQ(row._title->text(), title);
        EXPECT_EQ(row._date->text().startsWith("Time left"), tellsArrival);
        EXPECT_EQ(details->_progress->isVisible(), tellsArrival);
        EXPECT_EQ(details->_senderName->isVisible() ? details->_senderName->text() : "", sender);
        EXPECT_EQ(IconsIn(*details->_commander), commander);
        EXPECT_EQ(IconsIn(*details->_troops), troops);
    }
}

TEST_F(IncomingTest, AnAttackOnGatherersIsNotTakenForOneOnTheCity) {
    const GridPosition place = Game::m_User->GridPosition() + QPoint(6, 0);
    PlayerGathering &own = Game::Marches.Gatherings.emplace_back();
    own.Place = place;
    own.Timer = std::make_shared<GatheringTimer>();
    Approach(place);
    EXPECT_TRUE(Row()._title->text().startsWith("Enemy troops are marching towards your gatherers"));
    GameManager::StartBoost(*Game::m_Items.GetItem(801));
    EXPECT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u) << "a Peace Shield covers only the city";
    Tap(Row(1)._button);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("March Menu")) << "where the gatherers can be recalled";
}

TEST_F(IncomingTest, WhoHelpsToHoldAnAllysWonderIsWarnedOfEnemies) {
    const GridPosition wonder = Game::m_User->GridPosition() + QPoint(6, 0);
    const auto station = [&](bool areReleased) {
        server.Push("onUpdateReinforcementsSent",
                    ToText(json::array{json::object{{"wonder", {{"id", 9}, {"type", 1}}},
                                                    {"coordinates", practice::DisplayedPlace(wonder)},
                                                    {"troopsCount", 500},
                                                    {"released", areReleased}}}));
        time.Advance(1);
    };
    server.Push("onRefreshIncomingMarch", {{"id", 1},
                                           {"type", static_cast<int>(March::Type::Attack)},
                                           {"time_left", 200},
                                           {"target", "wonder"},
                                           {"targetOwnType", 1},
                                           {"targetOwner", 5},
                                           {"targetCoordinates", practice::PlaceToJson(wonder)}});
    time.Advance(1);
    EXPECT_FALSE(GameManager::IsUnderAttack());
    station(false);
    EXPECT_TRUE(GameManager::IsUnderAttack());
    EXPECT_EQ(Row()._title->text(), "Someone is marching towards Wonder");
    const json::value help{{"incomingMarches", json::array()}};
    Game::WonderDetails.Read(Node(help));
    EXPECT_TRUE(GameManager::IsUnderAttack()) << "after a look at those who reinforce a wonder";
    station(true);
    EXPECT_FALSE(GameManager::IsUnderAttack());
    time.Advance(300); // the servers needn't report the battle to a player without troops there
    station(false);
    EXPECT_FALSE(GameManager::IsUnderAttack());
}

TEST_F(IncomingTest, ReinforcementsStayInTheListWhenTheyArrive) {
    practice::ScheduleWarActions(server);
    time.Advance(185);
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    UIWindowReinforcementsList::Open({});
    time.Advance(1);
    const auto *list = Component::FindFirst<UIWindowReinforcementsList>();
    EXPECT_EQ(list->_rows->count(), 1);
    time.Advance(55);
    ASSERT_EQ(Game::Reinforcements.ReinforcementsReceived.size(), 1u);
    EXPECT_TRUE(list->IsShown());
    EXPECT_EQ(list->_rows->count(), 1);
}

TEST_F(IncomingTest, ReinforcementsAreListedWhereTheyMarch) {
    constexpr int bank = 31; // the battlefield has two
    const GridPosition place{30, 41}, other{30, 93};
    for (const GridPosition target : {place, other})
        server.Push("onRefreshIncomingMarch", {{"id", target.y},
                                               {"type", static_cast<int>(March::Type::Reinforce)},
                                               {"target", "wonder"},
                                               {"targetOwnType", bank},
                                               {"targetCoordinates", practice::PlaceToJson(target)}});
    time.Advance(1);
    const auto marches = Garrison{KingdomsHandler::GetGridPositionAsInt(place), bank}.IncomingMarches();
    ASSERT_EQ(marches.size(), 1u);
    EXPECT_EQ(marches.front().Way.To(), place);
}

} // namespace
