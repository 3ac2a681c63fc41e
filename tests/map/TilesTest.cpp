#include "GameScene.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "core/ServerClock.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapDefinitions.h"
#include "map/MapDoors.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "map/tiles/UIModalGather.h"
#include "map/tiles/UIModalMiniWonder.h"
#include "map/tiles/UIModalMonster.h"
#include "map/tiles/UIModalScout.h"
#include "map/tiles/UIWindowMapModals.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCounts.h"
#include "marches/MarchDoors.h"
#include "marches/MilitaryManager.h"
#include "marches/garrison/UIWindowWonderReinforcements.h"
#include "marches/selection/SelectTroops.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct TileTest : GameScene {
    TileTest() {
        EnterGame();
        server.Schedule("marches", 1e6, [] {}); // keeps the neighbours from marching
        GameManager::OpenKingdomView();
        time.Advance(3);
        here = Game::m_User->GridPosition() + QPoint(4, 0);
    }

    // Puts an object at `here`; the details omit x and y.
    void Place(const char *kind, const QString &details) {
        const QString text = QString(R"({"%1":{"x":%2,"y":%3,%4}})").arg(kind).arg(here.x).arg(here.y).arg(details);
        server.Push("onRefreshTile", text.toStdString());
        time.Advance(0.1);
    }
    const QQuickItem *Open() {
        const WorldTile tile(here);
        const QString screen = tile.ScreenName();
        MapDoors::OpenTile(tile);
        time.Advance(1);
        const auto found = ScreenManager::Instance()->Screens().find(screen);
        if (found == ScreenManager::Instance()->Screens().end()) return nullptr;
        const QQuickItem *panel = found->second->property("panel").value<QQuickItem *>();
        return panel ? panel : found->second;
    }
    // The visible buttons, with dimmed ones in brackets.
    static std::string Buttons(const QQuickItem *panel) {
        QStringList names;
        for (int i = 0; panel && i < panel->metaObject()->propertyCount(); ++i) {
            const QMetaProperty property = panel->metaObject()->property(i);
            const auto *button = qobject_cast<Button *>(property.read(panel).value<QObject *>());
            if (!button || !button->isVisible() || property.name() == QByteArray("cancelSelection")) continue;
            const QString name = QString(property.name()).remove('_');
            names += button->dimmed() ? "(" + name + ")" : name;
        }
        return names.join(' ').toStdString();
    }

    GridPosition here;
};

TEST_F(TileTest, EachKindOfTileOffersWhatCanBeDoneThere) {
    Game::Monsters.DefaultMonsters.LastKilledMonsterLevel = 4;
    Game::AttackableTilesLevels = {{MapCacheResource::ResourceType::Food, 3}};
    const QString enemy =
        R"("id":9001,"name":"Kim","level":15,"allianceId":70,"allianceAcronym":"ABC","allianceName":"Abc")";
    const QString gatherer =
        R"("resourceType":4,"userName":"Kim","amountLeft":90000,"totalAmount":90000,"gatheringSpeed":1,)";
    const std::tuple<const char *, QString, const char *> cases[] = {
        {"castle", enemy, "message assignTitle scout attack rally"},
        {"castle", QString(enemy).replace("70", QString::number(Game::m_User->AllianceId)),
         "message assignTitle sendResources reinforce"},
        {"monster", R"("level":5,"type":1)", "actionButton"},
        {"monster", R"("level":6,"type":1)", "actionButton"}, // leads to a monster that the player can fight
        {"fort", R"("level":1,"type":1)", "actionButton"},
        {"resource", R"("type":4,"level":3,"quantity":5000)", "occupy"},
        {"gathering", gatherer + R"("resourceLevel":3,"userId":9001,"userAllianceId":70)", "attack scout"},
        {"gathering", gatherer + R"("resourceLevel":2,"userId":9001,"userAllianceId":70)", ""},
        {"gathering", gatherer + QString(R"("resourceLevel":3,"userId":%1,"userAllianceId":7)").arg(Game::m_User->Id),
         "recall"},
        {"wonder", R"("type":20,"status":"contested")", "infoButton scoutButton attackButton rallyButton"},
        {"wonder", R"("type":20,"status":"protected","expireAt":"2099-01-01T00:00:00.000Z")",
         "infoButton (scoutButton) (attackButton) (rallyButton)"},
        {"wonder", QString(R"("type":1,"status":"contested","kingId":9,"allianceId":%1)").arg(Game::m_User->AllianceId),
         "open reinforce infoButton"},
        {"wonder", R"("type":1,"status":"contested","expireAt":"2001-01-01T00:00:00.000Z")", "open infoButton"},
    };
    for (const auto &[kind, details, buttons] : cases) {
        Place(kind, details);
        EXPECT_EQ(Buttons(Open()), buttons) << kind << details.toStdString();
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
    Game::m_User->KingdomId = 13;
    Place("gathering", gatherer + R"("resourceLevel":3,"userId":9001,"userAllianceId":70)");
    EXPECT_EQ(Buttons(Open()), "(attack) (scout)") << "armies stay in their kingdom";
}

TEST_F(TileTest, AClosedWonderSaysWhetherItIsProtectedOrTooFarAway) {
    const std::pair<int, const char *> wonders[] = {{1, "_attack"}, {20, "_attackButton"}};
    const int home = Game::m_User->KingdomId;
    for (const auto &[type, button] : wonders)
        for (const bool isProtected : {true, false}) {
            Game::m_User->KingdomId = isProtected ? home : 13;
            Place("wonder", QString(R"("type":%1,"status":"%2","expireAt":"2099-01-01T00:00:00.000Z")")
                                .arg(type)
                                .arg(isProtected ? "protected" : "contested"));
            UINotification::StopShowingNotifications();
            Tap(qobject_cast<Button *>(Open()->property(button).value<QObject *>()));
            const QString reason = UINotification::Instance()->_notification->Description();
            EXPECT_EQ(reason.contains("another kingdom"), !isProtected) << type << reason.toStdString();
            ScreenManager::Instance()->HideAll();
            time.Advance(1);
        }
}

TEST_F(TileTest, TheWindowFollowsTheTileAndClosesWhenItIsAnotherKindOfThing) {
    Place("castle", R"("id":9001,"name":"Kim","level":15,"allianceId":0)");
    const QQuickItem *panel = Open();
    const auto title = [panel] { return panel->property("_head").value<UITileHead *>()->_title->text(); };
    EXPECT_EQ(title(), "Kim");
    Place("castle", R"("id":9001,"name":"Lee")");
    EXPECT_EQ(title(), "Lee");
    Place("monster", R"("level":5,"type":1)");
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Map Modals"));

    Place("wonder", R"("type":1,"status":"contested","kingId":9,"name":"Kim")");
    UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo, WorldTile(here));
    time.Advance(1);
    Place("wonder", R"("type":1,"status":"contested","kingId":8,"name":"Lee")");
    EXPECT_TRUE(Component::FindFirst<UIWindowWonderInfo>()->_kingName->text().contains("Lee"));
}

TEST_F(TileTest, ANewKingCanGiveTitlesAtOnceAndTheOldOneNoLonger) {
    Place("castle", R"("id":9001,"name":"Kim","level":15,"allianceId":70)");
    const QQuickItem *panel = Open();
    const QString own = Game::m_User->Name;
    for (const QString &king : {QString("Kim"), own, QString("Lee")}) {
        server.Push("onRefreshTitle",
                    {{"id", 1}, {"kingdomId", Game::m_User->KingdomId}, {"ownerName", king.toStdString()}});
        time.Advance(0.1);
        EXPECT_EQ(Buttons(panel),
                  king == own ? "message assignTitle scout attack rally" : "message scout attack rally");
        EXPECT_EQ(Game::m_User->IsAKing(), king == own) << "who can't raise a Peace Shield";
    }
}

TEST_F(TileTest, TheDefendersOfAWonderAreThereUntilItIsLost) {
    const auto place = [this](const char *status, int alliance) {
        Place("wonder", QString(R"("type":20,"status":"%1","kingId":9,"allianceId":%2)").arg(status).arg(alliance));
        time.Advance(1);
    };
    const int own = Game::m_User->AllianceId;
    place("protected", own);
    MarchDoors::OpenWonderReinforcements(WorldTile(here));
    time.Advance(1);
    const auto *window = Component::FindFirst<UIWindowWonderReinforcements>();
    const Button *reinforce = window->_reinforcementsStatusHelper->_reinforceButton;
    EXPECT_TRUE(reinforce->dimmed());
    place("contested", own);
    EXPECT_FALSE(reinforce->dimmed());
    practice::SendArmy(server, March::Type::Reinforce, Game::m_User->GridPosition(), here, 500, practice::Army());
    time.Advance(1);
    EXPECT_TRUE(reinforce->dimmed()) << "troops of the player are on their way there";
    place("contested", own + 1);
    EXPECT_FALSE(window->IsShown());
}

TEST_F(TileTest, ANewHolderOfATitleIsNamedAtOnce) {
    Place("wonder", R"("type":1,"status":"contested","kingId":9,"name":"Kim")");
    const auto open = [this] {
        UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo, WorldTile(here));
        time.Advance(1);
        return Component::FindFirst<UIWindowWonderInfo>();
    };
    auto *list = open()->_scrollRect;
    list->forceLayout();
    const auto *queen = dynamic_cast<const UIComponentWonderTitle *>(list->itemAtIndex(0));
    ASSERT_TRUE(queen);
    EXPECT_EQ(queen->_player->text(), "Nobody");
    server.world.titles[2] = {{"titleId", 2}, {"kingdomId", 12}, {"userId", 5}, {"userName", "Lee"}};
    const auto grant = [this] {
        server.Push("onRefreshTitle", R"({"id":2,"kingdomId":12,"ownerName":"Lee"})");
        time.Advance(1);
    };
    grant();
    EXPECT_TRUE(queen->_player->text().endsWith(" Lee"));

    ScreenManager::Instance()->HideAll();
    server.AnswerOnce("city.wonderHandler.getAssignableTitles", R"({"code":500})");
    const UILoadingNote &note = *open()->_note;
    EXPECT_EQ(note.shown(), UILoadingNote::Failed);
    grant();
    EXPECT_EQ(note.shown(), UILoadingNote::Content);
}

TEST_F(TileTest, AQuestionEndsWhenSomebodyElseGetsThePlaceOrTheTitle) {
    const auto isAsked = [this] {
        time.Advance(1);
        return Component::FindFirst<UIWindowGeneralPopup>() != nullptr;
    };
    while (WorldTile(here).cacheResource) here = here + QPoint(1, 1);
    GameManager::m_PlayerIncomingMarches.emplace_back().Type = March::Type::Attack;
    MilitaryManager::StartTeleport(here);
    EXPECT_TRUE(isAsked());
    const GridPosition there = std::exchange(here, here + QPoint(1, 1));
    Place("castle", R"("id":76,"name":"Lee","level":10)");
    EXPECT_TRUE(isAsked()) << "next to it";
    here = there;
    Place("castle", R"("id":77,"name":"Kim","level":10)");
    EXPECT_FALSE(isAsked());

    const int kingdom = Game::m_User->KingdomId;
    Game::m_User->MyWonderTitles = {{kingdom, 1}};
    UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::AssignTitles, WorldTile(here));
    time.Advance(1);
    const auto *window = Component::FindFirst<UIWindowWonderInfo>();
    ASSERT_TRUE(window);
    window->_scrollRect->forceLayout();
    Tap(dynamic_cast<UIComponentWonderTitle &>(*window->_scrollRect->itemAtIndex(0))._button);
    EXPECT_TRUE(isAsked());
    for (const int title : {3, 2}) {
        server.world.titles[title] = {{"titleId", title}, {"kingdomId", kingdom}, {"userId", 5}, {"userName", "Lee"}};
        server.Push("onRefreshTitle",
                    QString(R"({"id":%1,"kingdomId":%2,"ownerName":"Lee"})").arg(title).arg(kingdom).toStdString());
        EXPECT_EQ(isAsked(), title == 3) << "of title 2";
    }
}

TEST_F(TileTest, WhoJoinsAnAllianceMeanwhileCanHelpItsMembers) {
    const auto join = [this](int alliance) {
        server.world.user["allianceId"] = alliance;
        server.Push("onRefreshUser", {{"user", server.world.user}});
        time.Advance(1);
    };
    join(0);
    Place("castle", R"("id":9001,"name":"Kim","level":15,"allianceId":70)");
    const QQuickItem *panel = Open();
    EXPECT_EQ(Buttons(panel), "message assignTitle scout attack (rally)");
    join(70);
    EXPECT_EQ(Buttons(panel), "message assignTitle sendResources reinforce");
}

// The servers move cities, too, for instance home after a war of kingdoms.
TEST_F(TileTest, TheMapHasTheLandmarksOfTheKingdomWhereTheCityStands) {
    for (const int kingdom : {3, 12}) {
        server.world.user["k"] = kingdom;
        server.Push("onRefreshUser", {{"user", server.world.user}});
        time.Advance(1);
        EXPECT_EQ(Game::Places.KingdomLandmarks[0].Id, kingdom == 12 ? 1 : 0);
    }
}

TEST_F(TileTest, NobodyCanBeAttackedWhileAllArmiesAreOut) {
    Place("castle", R"("id":9001,"name":"Kim","level":15,"allianceId":70)");
    const QQuickItem *panel = Open();
    EXPECT_EQ(Buttons(panel), "message assignTitle scout attack rally");
    const int free = MarchManager::NrOfAvailableMarchesLeft();
    const auto march = [&](int left) {
        for (int id = 1; id <= free; ++id)
            server.Push("onRefreshMarch", {{"id", id}, {"type", 3}, {"time_left", left}, {"real_time", 90}});
        time.Advance(1);
    };
    march(90);
    EXPECT_EQ(Buttons(panel), "message assignTitle (scout) (attack) (rally)");
    march(0);
    EXPECT_EQ(Buttons(panel), "message assignTitle scout attack rally");
}

TEST_F(TileTest, ScoutsStayWhenTheSilverIsSpentOrTheCityIsGone) {
    Place("castle", R"("id":9001,"name":"Kim","level":15,"allianceId":70,"watchtowerLevel":10)");
    MapDoors::OpenScouting(WorldTile(here));
    time.Advance(1);
    const auto *modal = Component::FindFirst<UIModalScout>();
    ASSERT_TRUE(modal);
    EXPECT_FALSE(modal->_scout->dimmed());
    server.AnswerOnce("city.cityHandler.startMarch", R"({"code":500,"msg":{}})");
    Tap(modal->_scout);
    EXPECT_TRUE(modal->IsShown()) << "refused";
    practice::AddResource(server, "5", -practice::AmountOf(server, "5"));
    time.Advance(1);
    EXPECT_TRUE(modal->_scout->dimmed());
    server.Push("onRefreshTile", {{"emptyTile", {{"x", here.x}, {"y", here.y}}}});
    time.Advance(1);
    EXPECT_FALSE(modal->IsShown());
}

TEST_F(TileTest, ArmiesStayWhenTheirTargetIsProtectedTakenOrGone) {
    using enum March::Type;
    const QString enemy = R"("id":9001,"name":"Kim","level":15,"allianceId":70)", monster = R"("level":3,"type":1)",
                  ally = QString(enemy).replace("70", QString::number(Game::m_User->AllianceId)),
                  field = R"("type":4,"level":3,"quantity":5000)", building = R"("type":20,"status":"contested")",
                  wagon = R"("type":27,"level":1,"quantity":300)",
                  gatherers = R"("resourceType":27,"userId":9001,"userName":"Kim","userAllianceId":70)";
    const struct {
        const char *kind;
        QString details;
        March::Type type;
        const char *nextKind;
        QString next;
        const char *notice; // null if the army can still go
    } cases[] = {
        {"castle", enemy, Attack, "castle", enemy + R"(,"castleState":"shield")", "Protected by a Peace Shield"},
        {"castle", enemy, Attack, "castle", enemy + R"(,"power":5)", nullptr},
        {"castle", enemy, Attack, "castle", ally, "Please note"},
        {"castle", ally, Reinforce, "castle", enemy, "Please note"},
        {"monster", monster, AttackMonster, "emptyTile", R"("level":0)", "Please note"},
        {"resource", field, Gather, "resource", QString(field).replace("5000", "4000"), nullptr},
        {"resource", field, Gather, "gathering", R"("resourceType":4,"userId":9001,"userName":"Kim")", "Please note"},
        {"resource", wagon, Attack, "resource", QString(wagon).replace("300", "200"), nullptr},
        {"resource", wagon, Attack, "gathering", gatherers, "Please note"},
        {"gathering", gatherers, Attack, "gathering", gatherers + R"(,"amountLeft":100)", nullptr},
        {"wonder", building, Attack, "wonder", building + R"(,"kingId":9,"allianceId":70)", nullptr},
        {"wonder", building, Attack, "wonder", building + R"(,"kingId":0,"allianceId":7)", nullptr}, // given up
    };
    for (const auto &[kind, details, type, nextKind, next, notice] : cases) {
        Place("emptyTile", R"("level":0)");
        Place(kind, details);
        GameManager::OpenWindowSelectTroops({.Type = type, .Target = WorldTile(here)});
        time.Advance(1);
        Place(nextKind, next);
        time.Advance(0.5);
        EXPECT_EQ(ScreenManager::Instance()->IsScreenShown("Window - Select Troops"), !notice) << next.toStdString();
        if (notice) EXPECT_EQ(UINotification::Instance()->_notification->Title(), notice) << next.toStdString();
        ScreenManager::Instance()->HideAll();
        time.Advance(10);
    }
}

TEST_F(TileTest, AFieldThatIsUsedUpClosesItsOwnWindowOnly) {
    Place("gathering", R"("resourceType":4,"resourceLevel":3,"userId":9001,"userName":"Kim","totalAmount":20,
        "gatheringSpeed":1)");
    Open();
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    time.Advance(30);
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Map Modals"));
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Modal - Support"));
}

TEST_F(TileTest, AFieldTellsWhatOneMarchCarries) {
    for (const int resource : {ResourcesTypes::WOOD, ResourcesTypes::GOLDKVK}) {
        Place("resource", QString(R"("type":%1,"level":3,"quantity":9000000)").arg(resource));
        const auto *panel = qobject_cast<const UIModalGather *>(Open());
        ASSERT_TRUE(panel);
        const QString load = panel->_totalLoad->_amount->text();
        Tap(panel->_occupy);
        const auto *army = dynamic_cast<UIWindowSelectTroops *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(army);
        EXPECT_TRUE(army->selectedTroopLoad->text().endsWith(" " + load))
            << army->selectedTroopLoad->text().toStdString();
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
}

TEST_F(TileTest, OwnGatherersCountWhatTheyHadBefore) {
    server.Push("onStartGathering",
                QString(R"({"gatheringId":6,"x":%1,"y":%2,"resource_type":4,"speed":1,"current_amount":200,
        "total_amount":500,"time_left":300})")
                    .arg(here.x)
                    .arg(here.y)
                    .toStdString());
    Place("gathering", QString(R"("resourceType":4,"resourceLevel":3,"userId":%1,"totalAmount":500,"gatheringSpeed":1)")
                           .arg(Game::m_User->Id));
    const auto *panel = qobject_cast<const UIModalGather *>(Open());
    ASSERT_TRUE(panel);
    time.Advance(10);
    const int carried = panel->_slider->text().section(' ', 0, 0).toInt(),
              left = panel->_quantity->_amount->text().toInt();
    EXPECT_GT(carried, 200);
    EXPECT_EQ(carried + left, 500);
}

TEST_F(TileTest, BuildingsOfTheBattlefieldShowTheirBenefits) {
    server.Push("onRefreshEvents", R"([{"id":3,"scope":"ava","type":"ava",
        "howToEarnPoints":{"buildings":{"stables":{"occupationPointsPerMinute":15,"firstOccupationBonus":true,
        "troopsRequired":300}}},
        "buildings":{"stables":{"buildingBonuses":{"occupation":{"marchSpeed":5},"firstOccupation":{"occupationTimer":30,
        "unheardOf":1}},"extraTeleports":{"occupation":2,"perMinute":0}}}}])");
    Place("wonder", R"("type":28,"status":"contested")");
    const auto *window = qobject_cast<const UIModalMiniWonder *>(Open());
    ASSERT_TRUE(window);
    QStringList lines;
    for (int i = 0; i < window->_layoutGroup->count(); ++i) {
        const auto *row = qobject_cast<const UIComponentDynamicValuesRow *>(window->_layoutGroup->itemAt(i));
        lines += row->_itemName->text() + ": " + row->_greenText->text();
    }
    EXPECT_EQ(lines.join("\n").toStdString(), "Taken first: 150 points\n"
                                              "While you hold it: 15 points per minute\n"
                                              "Troops needed: 300\n"
                                              "Occupation time for taking it first: 30 sec\n"
                                              "March speed: 5 %\n"
                                              "Teleports for taking it: 2");
}

TEST_F(TileTest, MonstersShowWhatAnEventAddsToTheirLoot) {
    Game::m_GameEvents.clear();
    Place("monster", R"("level":5,"type":1)");
    const auto *panel = qobject_cast<const UIModalMonster *>(Open());
    ASSERT_TRUE(panel);
    const int usual = panel->_rewards->count();
    ASSERT_GT(usual, 0);
    const std::string extra =
        R"("extraRewardsByMarchType":{"defeatMonster":[{"id":101},{"id":999999}],"defeatFort":[{"id":102}]})";
    const std::string dates = R"("startAt":"2020-01-01T00:00:00.000Z","claimBy":"2099-01-01T00:00:00.000Z",)";
    server.Push("onRefreshEvents", R"([{"id":1,"scope":"solo",)" + dates + R"("finishAt":"2099-01-01T00:00:00.000Z",)"
                                       + extra + R"(},{"id":2,"scope":"solo",)" + dates
                                       + R"("finishAt":"2021-01-01T00:00:00.000Z",)" + extra + "}]");
    time.Advance(1);
    EXPECT_EQ(panel->_rewards->count(), usual + 1);
}

TEST_F(TileTest, AFortTellsWhetherThePlayersRallyIsTooSmallForIt) {
    const auto hall = static_cast<std::size_t>(*GameManager::GetBuildingTileId(BuildingsTypes::HALL_OF_WAR));
    const std::tuple<const char *, int, const char *, Label::Tone> cases[] = {
        {"fort", 5, "Bring around 17,000 Tier 2 troops\nRally size: 4,600", Label::Missing},
        {"monster", 5, "", Label::SoftInk},
        {"fort", 12, "Bring around 17,000 Tier 2 troops", Label::SoftInk},
    };
    for (const auto &[kind, level, advice, tone] : cases) {
        Game::City.m_Buildings[hall]->Level = level;
        Place(kind, R"("level":4,"type":1)");
        const auto *panel = qobject_cast<const UIModalMonster *>(Open());
        ASSERT_TRUE(panel);
        EXPECT_EQ(panel->_infoLabel->text(), advice);
        EXPECT_EQ(panel->_infoLabel->tone(), tone) << kind << level;
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
}

TEST_F(TileTest, WhoComesToAMonumentInTimeIsNotWarned) {
    Game::Commanders.DefenderCommanderId = 0;
    const auto end = std::chrono::floor<std::chrono::seconds>(Game::ServerNow().time_since_epoch()).count() + 7200;
    Place("resource", QString(R"("type":11,"level":1,"id":5,"expireAt":%1)").arg(end));
    const auto *panel = qobject_cast<const UIModalGather *>(Open());
    ASSERT_TRUE(panel);
    GameManager::UpdateBonuses();
    time.Advance(1);
    EXPECT_EQ(server.Received("map.mapHandler.isMonumentGathered").size(), 1u) << "the monument is the same";
    Tap(panel->_occupy);
    const auto *army = dynamic_cast<UIWindowSelectTroops *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(army);
    Tap(army->marchButton);
    EXPECT_EQ(server.Received("city.cityHandler.startMarch").size(), 1u);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "the army is in sight";
}

TEST_F(TileTest, WhatCouldNotBeReadCanBeAskedForAgain) {
    Place("resource", R"("type":11,"level":1,"id":5)");
    const WorldTile tile(here);
    const std::pair<const char *, std::function<void()>> doors[] = {
        {"city.wonderHandler.getWonders", [] { MapDoors::OpenMiniMap(112); }},
        {"city.wonderHandler.getAssignableTitles",
         [&] { UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo, tile); }},
        {"city.cityHandler.getTargetEmbassy", [&] { MarchDoors::OpenWonderReinforcements(tile); }},
        {"city.cityHandler.getTargetEmbassy", [&] { MarchDoors::Reinforce(here, "Kim"); }},
        {"map.mapHandler.isMonumentGathered", [&] { MapDoors::OpenTile(tile); }}};
    for (const auto &[route, open] : doors) ExpectAskedAgain(route, open);
}

TEST(MiniWonder, PointsAreShownWhole) {
    for (const auto &[points, whole] : {std::pair(3.f, 3), {0.5f, 5}, {1.25f, 125}, {0.07f, 7}, {20.f, 20}})
        EXPECT_EQ(UIModalMiniWonder::WholePoints(points), whole) << points;
}

} // namespace
