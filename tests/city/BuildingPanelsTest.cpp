#include "GameScene.h"
#include "alliances/UIComponentUserDisplay.h"
#include "city/ActiveSkin.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "city/buildings/UIModalStats.h"
#include "city/buildings/UIViewCastleSkins.h"
#include "city/buildings/UIWindowCastle.h"
#include "city/buildings/UIWindowMarketplace.h"
#include "city/buildings/UIWindowWatchtower.h"
#include "commanders/PlayerItems.h"
#include "commanders/UIWindowCommanderPopup.h"
#include "core/GameManager.h"
#include "map/scene/KingdomGridHandler.h"
#include "platform/Scenes.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include <private/qquickwindow_p.h>

using testing::ElementsAre;

namespace {

struct BuildingPanelsTest : GameScene {
    template<class Panel> Panel *Open(int buildingType) {
        CityDoors::OpenBuilding(*GameManager::GetBuildingTileId(buildingType));
        time.Advance(1);
        return Component::FindFirst<Panel>();
    }
};

TEST_F(BuildingPanelsTest, ACastlesLookIsWornOnceTheServersAgree) {
    EnterGame();
    CityDoors::OpenCastleSkins();
    time.Advance(1);
    auto *view = Component::FindFirst<UIViewCastleSkins>();
    ASSERT_TRUE(view) << "and not the leaders";
    EXPECT_FALSE(view->_applyButton->isEnabled()); // this skin is in use already
    Tap(view->_nextButton);
    EXPECT_EQ(view->_title->text(), "Snowy Castle");
    ASSERT_TRUE(view->_applyButton->isEnabled());
    const int looks = view->_skinsGroup->count();
    server.Push("onRefreshItems", R"({"items":{"613":1}})");
    time.Advance(1);
    EXPECT_EQ(view->_skinsGroup->count(), looks + 1) << "another one was bought";
    EXPECT_EQ(view->_title->text(), "Snowy Castle");

    server.AnswerOnce("city.cityHandler.useSkin", R"({"code":500,"msg":{}})");
    Tap(view->_applyButton);
    EXPECT_TRUE(Game::ActiveSkin.IsDefaultSkin());

    view->_applyButton->Click();
    view->_nextButton->Click(); // the player looks at another one before the servers answer
    time.Advance(1);
    EXPECT_EQ(Game::ActiveSkin.SkinItemId, "612");
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(612), 0);
    EXPECT_EQ(view->_title->text(), "Snowy Castle");
    EXPECT_EQ(ConvertJson::ToString(Node(server.Received("city.cityHandler.useSkin").back())["itemId"]), "612");

    Tap(view->_previousButton);
    Tap(view->_applyButton); // asks first, as remaining time would be lost
    EXPECT_EQ(server.Received("city.cityHandler.useSkin").size(), 2);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 2);
    Game::ActiveSkin.ChangeSkin("613"); // on another device
    GameManager::OnRefreshCity();
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 1) << "the question was about the other one's time";
}

TEST_F(BuildingPanelsTest, AUsedLookIsCountedOnceWhoeverIsFirst) {
    server.world.player["items"].as_object()["612"] = 3;
    EnterGame();
    Open<UIWindowCastle>(BuildingsTypes::CASTLE)->ViewSkins();
    auto *view = Component::FindFirst<UIViewCastleSkins>();
    server.AnswerOnce("city.cityHandler.useSkin", [this](Node) {
        server.Push("onRefreshItems", R"({"items":{"612":2}})");
        return std::string(R"({"code":200,"msg":{}})");
    });
    Tap(view->_nextButton);
    Tap(view->_applyButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(612), 2);
}

TEST_F(BuildingPanelsTest, ALookThatLastsForEverIsKept) {
    server.world.player["items"] = {{"762", 1}};
    EnterGame();
    Open<UIWindowCastle>(BuildingsTypes::CASTLE)->ViewSkins();
    auto *view = Component::FindFirst<UIViewCastleSkins>();
    Tap(view->_previousButton); // the last of them
    Tap(view->_applyButton);
    EXPECT_EQ(Game::ActiveSkin.SkinItemId, "762");
    EXPECT_EQ(server.world.player["items"].at("762"), Game::m_Items.GetItemsNoOwned(762));
}

TEST_F(BuildingPanelsTest, AnotherCommanderBecomesMayor) {
    EnterGame();
    Open<UIWindowCastle>(BuildingsTypes::CASTLE);
    auto *mayor = Component::FindFirst<UIComponentCastleLeader>();
    EXPECT_EQ(mayor->_commanderName->text(), "Matilda of the Marsh");
    Tap(mayor->_switchButton);
    auto *picker = Component::FindFirst<UIWindowCommanderPopup>();
    ASSERT_TRUE(picker);
    const int resting = picker->commandersScrollRect->count();
    server.Push("onRefreshCommander", R"({"id":1,"status":"inMarch"})");
    time.Advance(1);
    EXPECT_EQ(picker->commandersScrollRect->count(), resting - 1);
    picker->onItemSelected(4);
    time.Advance(1);
    EXPECT_EQ(Game::Commanders.MayorCommaderId, 4u);
    EXPECT_EQ(mayor->_commanderName->text(), Game::CommandersHandler.GetCommander(4)->Name());
    EXPECT_FALSE(Component::FindFirst<UIWindowCommanderPopup>());
}

TEST_F(BuildingPanelsTest, AMayorIsChosenThoughTheCastleHasClosed) {
    EnterGame();
    Open<UIWindowMarketplace>(BuildingsTypes::MARKETPLACE);
    const QPointer castle = Open<UIWindowCastle>(BuildingsTypes::CASTLE); // a copy, as another building is open
    ScreenManager::Instance()->HideAll();                                 // as when a construction ends at that moment
    Tap(Component::FindFirst<UIComponentCastleLeader>()->_switchButton);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    ASSERT_TRUE(castle) << "the picker still answers to it";
    Component::FindFirst<UIWindowCommanderPopup>()->onItemSelected(4);
    time.Advance(1);
    EXPECT_EQ(Game::Commanders.MayorCommaderId, 4u);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_FALSE(castle);
}

TEST_F(BuildingPanelsTest, ANewPlayersCastleHasNoMayorYet) {
    EnterGame();
    Open<UIWindowCastle>(BuildingsTypes::CASTLE);
    auto *mayor = Component::FindFirst<UIComponentCastleLeader>();
    ASSERT_FALSE(mayor->_commanderName->text().isEmpty());
    server.world.player.erase("commanderRoles"); // as in another account
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_FALSE(Game::CommandersHandler.GetMayor());
    Open<UIWindowCastle>(BuildingsTypes::CASTLE);
    EXPECT_EQ(mayor->_commanderName->text(), "Nobody yet");
    EXPECT_FALSE(mayor->_bonusesButton->isEnabled());
}

TEST_F(BuildingPanelsTest, TheMarketplaceListsAlliesByTheirPower) {
    server.world.alliance["members"] = *ParseJson(R"([{"id":4711,"name":"Ann","power":9,"rank":3},
        {"id":2,"name":"Bo","power":5,"rank":2},{"id":3,"name":"Cy","power":5,"rank":4},{"id":4,"name":"Di","power":7}])");
    EnterGame();
    auto *market = Open<UIWindowMarketplace>(BuildingsTypes::MARKETPLACE);
    market->_layoutGroup->forceLayout(); // needed without a QQuickWindow
    QStringList names;
    for (const QQuickItem *row : market->_layoutGroup->contentItem()->childItems())
        if (const auto *ally = qobject_cast<const UIComponentUserDisplay *>(row)) names.append(ally->_name->text());
    EXPECT_THAT(names, ElementsAre("Di", "Cy", "Bo"));
}

TEST_F(BuildingPanelsTest, ABuildingIsUsedOnceItsFirstLevelIsFinished) {
    constexpr int tile = 10;
    server.world.player["buildings"].as_array().at(tile) = nullptr;
    server.world.player["upgradeTimer"] = {{"tile_id", tile},
                                           {"type_id", +BuildingsTypes::MARKETPLACE},
                                           {"level", 1},
                                           {"time_left", 30},
                                           {"real_time", 60}};
    EnterGame();
    EXPECT_FALSE(Open<UIWindowMarketplace>(BuildingsTypes::MARKETPLACE));
    const Label *level = Component::FindFirst<UIBuildingsStatusHelper>()->_buildingLevelText;
    EXPECT_EQ(level->text(), "Level 0/30");
    time.Advance(40);
    EXPECT_TRUE(Component::FindFirst<UIWindowMarketplace>()) << "in the same window";
    EXPECT_EQ(level->text(), "Level 1/30");
}

TEST_F(BuildingPanelsTest, TheWatchtowerNamesWhatIsUnderAttack) {
    EnterGame();
    Game::m_User->MyWonderTitles.clear();
    const auto &user = *Game::m_User;
    const auto march = [&](March::Type type, GridPosition target) {
        IncomingMarch incoming;
        incoming.Type = type;
        incoming.Way = {{}, target};
        return incoming;
    };
    const GridPosition castle = user.GridPosition();
    GameManager::m_PlayerIncomingMarches = {march(March::Type::Rally, castle), march(March::Type::Scout, {}),
                                            march(March::Type::Gather, castle + QPoint(2, 0))};
    auto *tower = Open<UIWindowWatchtower>(BuildingsTypes::WATCHTOWER);
    EXPECT_FALSE(tower->_noIncomingMarches->isVisible());
    tower->_scrollerContainer->forceLayout();
    std::map<double, std::string> titles;
    Button *collision = nullptr;
    for (const QQuickItem *row : tower->_scrollerContainer->contentItem()->childItems())
        if (const auto *listing = qobject_cast<const UIIncomingMarchListing *>(row)) {
            titles[row->y()] = listing->_icon->sprite().toStdString() + ": " + listing->_title->text().toStdString();
            if (listing->_title->text().contains("X:")) collision = listing->_button;
        }
    ASSERT_EQ(titles.size(), 4u);
    EXPECT_EQ(titles.rbegin()->second, "peaceShield: Nobody can attack while the Peace Shield is up.");
    auto title = titles.begin();
    EXPECT_THAT((title++)->second, testing::StartsWith("watchtower_offensive_rally_icon: "));
    EXPECT_EQ((title++)->second, "watchtower_scout_icon: Someone is marching towards Ann");
    EXPECT_THAT(title->second, testing::HasSubstr("X:"));
    Game::m_User->MyWonderTitles = {{user.KingdomId, 1}};
    GameManager::OnRefreshUser();
    EXPECT_EQ(tower->_scrollerContainer->count(), 3) << "a king can't raise a Peace Shield";
    Tap(collision);
    EXPECT_EQ(KingdomGridHandler::Instance()->currentGridRefferencePoint, QPointF(castle + QPoint(2, 0)))
        << "also if the player's troops are there already";
}

TEST_F(BuildingPanelsTest, ATableKeepsItsOwnHeadingInSight) {
    EnterGame();
    ScreenManager::Instance()->OpenScreen("Modal - Stats");
    time.Advance(1);
    UIStatTable *table = Component::FindFirst<UIModalStats>()->_table;
    for (const char *heading : {"Farms", "Mines"}) {
        StatTable rows;
        rows.AddTitle(heading);
        for (int level = 1; level <= 30; ++level) rows.AddLevel(level, 1, {"5"});
        table->Show(rows.rows);
        time.Advance(1);
        EXPECT_EQ(table->_pinnedHeader->Name(), heading);
        table->_scrollRect->setContentY(300);
        table->_scrollRect->setContentY(0);
    }
}

TEST_F(BuildingPanelsTest, ATableOpensWithAWholeRowBelowItsHeader) {
    QQuickWindow window; // lays out the rows
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    EnterGame();
    for (const int type : {BuildingsTypes::CASTLE, BuildingsTypes::STOREHOUSE}) { // headers of two lines and of one
        CityDoors::OpenBuildingStats(type, *GameManager::GetBuildingTileId(type));
        for (int frame = 0; frame < 30; ++frame) {
            time.Advance(1 / 60.);
            QQuickWindowPrivate::get(&window)->polishItems();
        }
        const UIStatTable &table = *Component::FindFirst<UIModalStats>()->_table;
        const qreal top = table._scrollRect->contentY() + table._pinnedHeader->height();
        const QQuickItem *row = table._scrollRect->itemAt(0, top + 1);
        ASSERT_TRUE(row);
        EXPECT_EQ(row->y(), top) << type;
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
}

TEST_F(BuildingPanelsTest, ATableFollowsTheLevelThatIsReachedAndTheBonuses) {
    EnterGame();
    const Building castle = *GameManager::BuildingOn(CityPlots::castle);
    CityDoors::OpenBuildingStats(castle.Type, castle.Tile);
    time.Advance(1);
    UIStatTable *table = Component::FindFirst<UIModalStats>()->_table;
    const auto ownRow = [table] {
        for (int i = 0; i < table->_scrollRect->count(); ++i)
            if (const auto *row = qobject_cast<UIComponentStat *>(table->_scrollRect->itemAtIndex(i));
                row && row->IsCurrent())
                return row->Values() + QStringList(row->Name());
        return QStringList("none");
    };
    EXPECT_EQ(ownRow().last(), QString::number(castle.Level));
    GameManager::buildingTiles[CityPlots::castle]->Level = castle.Level + 1;
    GameManager::OnRefreshCity();
    time.Advance(1);
    EXPECT_EQ(ownRow().last(), QString::number(castle.Level + 1));

    CityDoors::OpenBuildingStats(BuildingsTypes::HOSPITAL, *GameManager::GetBuildingTileId(BuildingsTypes::HOSPITAL));
    time.Advance(1);
    const QStringList before = ownRow();
    server.Push("onRefreshBonuses", R"({"62":80})");
    time.Advance(1);
    EXPECT_NE(ownRow(), before) << "the bonus adds beds";
}

} // namespace
