#include "Fingers.h"
#include "GameScene.h"
#include "account/AccountDoors.h"
#include "account/profile/UIModalPlayerProfile.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/help/UIModalAllianceHelpRequests.h"
#include "alliances/managing/UIModalAllianceRecruitment.h"
#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "bonuses/Booster.h"
#include "city/CityDoors.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "city/scene/CityGuides.h"
#include "items/ItemsHandler.h"
#include "items/market/UIWindowBlackMarket.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/MarchDoors.h"
#include "marches/MilitaryManager.h"
#include "marches/own/UIWindowMarchMenu.h"
#include "platform/QtInternals.h"
#include "platform/Scenes.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Routes.h"
#include "research/PlayerTroops.h"
#include "research/ResearchTypes.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Button.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/widgets/ResourcesWindow.h"
#include <QCoreApplication>
#include <private/qquickwindow_p.h>
#include <random>

namespace {

void FindButtons(QQuickItem *root, std::vector<Button *> &found) {
    if (!root->isVisible() || !root->isEnabled() || QtInternals::IsCulled(*root)) return; // lists keep spare rows
    if (auto *button = qobject_cast<Button *>(root)) found.push_back(button);
    for (QQuickItem *child : root->childItems()) FindButtons(child, found);
}

// Simulates a child with the phone: two fingers tap, hold, flick and move at random while windows open and close. The
// game must go on, although the servers refuse some requests and leave others unanswered.
struct TapsTest : GameScene {
    TapsTest() {
        window.setGeometry(30, 200, 450, 800); // as on a split screen
        Scenes::Stage()->setParentItem(window.contentItem());
        for (const std::string_view route : practice::Routes::Names())
            if (route.starts_with("city.") && !route.ends_with("nitGame"))
                server.AnswerAlways(route, [this, route](Node body) -> std::string {
                    const int mood = isServerMoody ? Any(20) : 20;
                    if (mood == 0) return "";
                    return mood < 3 ? R"({"code":500,"msg":{}})"
                                    : ToText(practice::Routes::Find(route)->answer(server, body));
                });
    }
    ~TapsTest() override { Scenes::Stage()->setParentItem(nullptr); }

    int Any(std::size_t count) { return static_cast<int>(random() % count); }

    static QPointF MiddleOf(const QQuickItem &item) { return item.mapToScene(item.boundingRect().center()); }

    QPointF AnyPlace() {
        const ScreenManager &screens = *ScreenManager::Instance();
        std::vector<Button *> buttons;
        FindButtons(screens.Current && Any(8) ? screens.Current : Scenes::Stage(), buttons);
        const QPointF place =
            buttons.empty() ? QPointF() : MiddleOf(*buttons[static_cast<std::size_t>(Any(buttons.size()))]);
        const QRectF display(0, 0, 450, 800);
        return display.contains(place) ? place : QPointF(Any(450), Any(800));
    }

    // Performs a random action and returns its description, for finding faults.
    QString DoAnything() {
        const ScreenManager &screens = *ScreenManager::Instance();
        if (Any(10) == 0) {
            const int building = Any(24);
            GameManager::OpenBuilding(building);
            return QString("building %1").arg(building);
        }
        if (!screens.Current && Any(20) == 0) {
            if (GameManager::IsCityViewActive()) {
                GameManager::OpenKingdomView();
                return "kingdom";
            }
            const GridPosition place = Game::m_User->GridPosition() + QPoint(Any(24) - 12, Any(24) - 12);
            MapDoors::OpenTile(WorldTile(place));
            return QString("place %1,%2").arg(place.x).arg(place.y);
        }
        if (Any(12) == 0) {
            BackKey::Press();
            return "back";
        }
        if (Any(100) == 0) {
            fingers.Cancel();
            return "a call";
        }
        const int finger = Any(2);
        const QPointF place = AnyPlace();
        const auto tell = [&](const char *what) {
            return QString("%1 %2 %3,%4").arg(what).arg(finger).arg(place.x()).arg(place.y());
        };
        if (!fingers.IsDown(finger)) {
            fingers.Press(place, finger);
            if (Any(3) == 0) return tell("press");
            fingers.Release(finger);
            return tell("tap");
        }
        if (Any(2)) {
            for (int step = 1; step <= 4; ++step)
                fingers.Move(fingers.At(finger) + (place - fingers.At(finger)) * step / 4, finger);
            if (Any(2)) return tell("move");
        }
        fingers.Release(finger);
        return tell("release");
    }

    void Pass(int frames) {
        for (; frames > 0; --frames) {
            time.Advance(0.05);
            QQuickWindowPrivate::get(&window)->polishItems();
            QCoreApplication::processEvents();
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        }
    }

    void TapInARow(const QPointF &place, int taps, double pause) { // in seconds
        for (; taps > 0; --taps) {
            fingers.Tap(place);
            Pass(static_cast<int>(pause * 20));
        }
    }

    // Names them so that they differ only by a number.
    void AddApplicants(int count) {
        json::array &applications = server.world.alliance["applications"].as_array();
        for (int id = 1; id <= count; ++id) {
            applications.push_back(json::value(applications[0]));
            applications.back().as_object()["id"] = id;
        }
    }
    void NumberApplicants() {
        json::array &applications = server.world.alliance["applications"].as_array();
        for (json::value &one : applications)
            one.as_object()["name"] = "Player" + std::to_string(&one - &applications[0]);
    }

    QQuickWindow window;
    Fingers fingers{window};
    std::mt19937 random;
    bool isServerMoody = true;
};

struct AnyTapsTest : TapsTest, testing::WithParamInterface<int> {};

TEST_P(AnyTapsTest, NothingThatFingersDoStopsTheGame) {
    // SEED in the environment makes them act differently.
    random.seed(static_cast<unsigned>(GetParam() + qEnvironmentVariableIntValue("SEED")));
    EnterGame();
    const auto before = ReportedErrors().size();
    for (int deeds = 0; deeds < 400; ++deeds) {
        const QString screen =
            ScreenManager::Instance()->Current ? ScreenManager::Instance()->Current->objectName() : "";
        const QString deed = DoAnything();
        Pass(Any(3) ? 12 : Any(3));
        for (const QString &error : ReportedErrors().mid(before))
            ASSERT_TRUE(error.endsWith("UserCancelled") || error.startsWith("help error"))
                << error.toStdString() << " after " << deeds << ", " << deed.toStdString() << " in "
                << screen.toStdString();
    }
    fingers.Cancel();
    isServerMoody = false;
    time.Advance(60);
    EXPECT_FALSE(ServiceLocator::Instance().Get<InputBlocker>()->isVisible()) << "no cover stays for ever";
    EXPECT_EQ(GameManager::BottomLoaders, 0) << "nor does the ring below";
    // Client and server must agree on what was bought, used and won.
    EXPECT_EQ(Game::Wallet.m_GoldAmount, static_cast<std::uint32_t>(practice::Gold(server)));
    EXPECT_EQ(Game::m_User->Power, ConvertJson::ToInt64(server.world.user["power"]));
    TroopsData troops;
    troops.Read(server.world.events["onRefreshTroops"].at("troops"));
    EXPECT_EQ(Game::UserTroops.Value().totalTroopsCount, troops.totalTroopsCount);
    for (const auto &[item, count] : Node(server.world.player["items"]).Members())
        EXPECT_EQ(Game::m_Items.GetItemsNoOwned(ConvertJson::KeyTo<int>(item)), ConvertJson::ToInt32(count)) << item;
    EXPECT_FALSE(Button::IsAnyHeld.Value()) << "nor a button without a finger";
}

INSTANTIATE_TEST_SUITE_P(Seeds, AnyTapsTest, testing::Values(5, 8, 11, 20));

TEST_F(TapsTest, TwoThumbsOnTheMenuReachNoLandBehindIt) {
    isServerMoody = false;
    EnterGame();
    GameManager::OpenKingdomView();
    Pass(60);
    fingers.Press({272, 755});
    fingers.Tap({342, 755}, 1);
    Pass(20);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "a tile's window";
    fingers.Release();
    Pass(20);
    ASSERT_TRUE(ScreenManager::Instance()->Current) << "the first is heard";
    EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), "Inventory");
}

TEST_F(TapsTest, AThumbThatRestsOnAFrameOrBesideItLeavesTheOtherFingersFree) {
    isServerMoody = false;
    EnterGame();
    for (const qreal thumb : {15, 2}) {
        ScreenManager::Instance()->OpenScreen("User Profile");
        Pass(60);
        fingers.Tap({thumb, 600});
        Pass(60);
        EXPECT_TRUE(ScreenManager::Instance()->Current) << "a hand that takes another grip";
        fingers.Press({thumb, 600});
        Pass(60);
        fingers.Tap({426, 48}, 1); // closes the window
        Pass(60);
        EXPECT_FALSE(ScreenManager::Instance()->Current) << thumb;
        fingers.Release();
    }
    ScreenManager::Instance()->OpenScreen("Window - Missions"); // has a list
    Pass(60);
    const BaseScreen *behind = ScreenManager::Instance()->Current;
    GameManager::ShowGeneralModal("", "");
    Pass(60);
    fingers.Press({6, 440});
    Pass(60);
    fingers.Tap(MiddleOf(*dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current).okButton), 1);
    Pass(60);
    EXPECT_EQ(ScreenManager::Instance()->Current, behind);
    fingers.Release();
    ScreenManager::Instance()->HideAll();
    Pass(60);
    for (const bool rests : {true, false}) {
        if (rests) fingers.Press({2, 600}); // on the city
        Pass(60);
        fingers.Tap({225, 370}, rests);
        Pass(60);
        EXPECT_TRUE(ScreenManager::Instance()->Current) << "the castle's window";
        if (rests) fingers.Release();
        ScreenManager::Instance()->HideAll();
    }
}

TEST_F(TapsTest, NoTapGetsThroughTheCoverOfAWait) {
    isServerMoody = false;
    EnterGame();
    Pass(20);
    const QPointF inventory(272, 755);
    fingers.Press(inventory);
    GameManager::BlockUI("");
    fingers.Release();
    Pass(20);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "the finger was already there";
    fingers.Press(inventory);
    fingers.Press({100, 400}, 1);
    fingers.Release();
    for (int tap = 0; tap < 2; ++tap) fingers.Tap(inventory); // quickly, beside a resting finger
    fingers.Release(1);
    const auto tapLater = [&] {
        Pass(20);
        fingers.Tap(inventory);
        Pass(20);
    };
    tapLater();
    EXPECT_FALSE(ScreenManager::Instance()->Current);
    GameManager::UnBlockUI("");
    tapLater();
    EXPECT_TRUE(ScreenManager::Instance()->Current);
}

TEST_F(TapsTest, ImpatientTapsAnswerOnePlayerOnly) {
    isServerMoody = false;
    NumberApplicants();
    EnterGame();
    for (const AllianceWindowType list :
         {AllianceWindowType::AllianceApplicants, AllianceWindowType::AllianceInvites}) {
        server.connector.delay = 0;
        AllianceDoors::OpenAlliance(list);
        Pass(40);
        const std::size_t before = server.Received("city.allianceHandler.allianceManagement").size();
        const auto *player = Component::FindFirst<UIComponentRecruitmentUser>();
        const bool areInvites = list == AllianceWindowType::AllianceInvites;
        const QPointF answer = MiddleOf(areInvites ? *player->_rejectButton : *player->_actionButton);
        server.connector.delay = 1;
        TapInARow(answer, areInvites ? 14 : 6, 0.3);
        Pass(60);
        EXPECT_EQ(server.Received("city.allianceHandler.allianceManagement").size(), before + 1);
    }
}

// Another officer answers the first applicant meanwhile, so that the next one moves up.
TEST_F(TapsTest, APressedButtonIsForTheRowThatTheFingerCameDownOn) {
    isServerMoody = false;
    AddApplicants(3);
    NumberApplicants();
    EnterGame();
    AllianceDoors::OpenAlliance(AllianceWindowType::AllianceApplicants);
    Pass(40);
    const QPointF accept = MiddleOf(*Component::FindFirst<UIComponentRecruitmentUser>()->_actionButton);
    const auto accepted = [&] { return server.Received("city.allianceHandler.allianceManagement").size(); };
    for (const bool isHeld : {false, true}) {
        fingers.Press(accept);
        while (isHeld && !Button::IsAnyHeld) // lists pass a touch on late
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        const int answered = Game::OwnAlliance.AllianceApplications.front().Id;
        server.Push("onApplicationRefresh", {{"isRemoved", true}, {"playerId", answered}});
        Pass(1);
        ASSERT_NE(Game::OwnAlliance.AllianceApplications.front().Id, answered);
        fingers.Release();
        Pass(40);
        EXPECT_EQ(accepted(), 0u) << isHeld;
    }
    for (const int pause : {3, 40}) { // the first tap is already on its way
        server.Push("onApplicationRefresh",
                    {{"isRemoved", true}, {"playerId", Game::OwnAlliance.AllianceApplications.front().Id}});
        Pass(pause);
        fingers.Tap(accept);
        Pass(40);
        EXPECT_EQ(accepted(), pause > 10 ? 1u : 0u);
    }
}

TEST_F(TapsTest, NoButtonStaysPressedWithoutAFinger) {
    isServerMoody = false;
    EnterGame();
    AllianceDoors::OpenAlliance(AllianceWindowType::AllianceApplicants);
    Pass(40);
    const auto *row = Component::FindFirst<UIComponentRecruitmentUser>();
    const QPointF button = MiddleOf(*row->_actionButton), beside = MiddleOf(*row->_expiresIn);
    fingers.Press(beside, 0);
    fingers.AtOnce([&] {
        fingers.Release(0);
        fingers.Press(button, 1);
    });
    fingers.Release(1);
    EXPECT_FALSE(Button::IsAnyHeld) << "one leaves when the other comes";
    Pass(40);
    fingers.Press(button, 1);
    fingers.Press(beside, 0);
    fingers.AtOnce([&] {
        fingers.Release(0);
        fingers.Release(1);
    });
    EXPECT_FALSE(Button::IsAnyHeld) << "both leave";
    Pass(40);
    AccountDoors::OpenUserMenu(4712);
    Pass(40);
    fingers.Press({225, 780}, 0);
    EXPECT_TRUE(Button::IsAnyHeld) << "behind the window, which it closes";
    fingers.Press(MiddleOf(*Component::FindFirst<UIModalPlayerProfile>()->_header), 1);
    fingers.Release(1);
    fingers.Release(0);
    EXPECT_FALSE(Button::IsAnyHeld) << "the other finger took its place";
}

TEST_F(TapsTest, AFingerStaysWithItsRowWhenOthersGo) {
    isServerMoody = false;
    AddApplicants(15);
    EnterGame();
    AllianceDoors::OpenAlliance(AllianceWindowType::AllianceApplicants);
    Pass(40);
    ScrollList &list = *Component::FindFirst<UIModalAllianceRecruitment>()->_scroller;
    for (const int index : {1, 8}) {
        const int id = Game::OwnAlliance.AllianceApplications[static_cast<std::size_t>(index)].Id;
        const auto *row = qobject_cast<UIComponentRecruitmentUser *>(list.itemAtIndex(index));
        const QPointF accept = MiddleOf(*row->_actionButton);
        fingers.Press(accept);
        while (!Button::IsAnyHeld) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        server.Push("onApplicationRefresh",
                    {{"isRemoved", true}, {"playerId", Game::OwnAlliance.AllianceApplications.front().Id}});
        Pass(2);
        EXPECT_EQ(MiddleOf(*row->_actionButton), accept) << index;
        fingers.Move(accept + QPointF(3, 3)); // no finger is quite still
        fingers.Release();
        Pass(40);
        EXPECT_EQ(Sent("city.allianceHandler.allianceManagement"),
                  QString(R"({"action":"accept","userId":%1})").arg(id).toStdString());
        EXPECT_GE(list.contentY(), list.originY()) << "no gap remains above the rows";
        list.setContentY(list.originY() + 900);
        Pass(20); // time to see it
    }
}

TEST_F(TapsTest, EachTapInARowHelpsSomebody) {
    isServerMoody = false;
    EnterGame();
    AllianceDoors::OpenAlliance(AllianceWindowType::HelpRequests);
    Pass(40);
    const auto waiting = Game::AllianceHelpRequests.size();
    ASSERT_GE(waiting, 3u);
    server.connector.delay = 0.15;
    std::vector<Button *> buttons;
    FindButtons(Component::FindFirst<UIModalAllianceHelpRequests>()->_scroller, buttons);
    TapInARow(MiddleOf(*buttons.at(0)), 3, 0.35);
    Pass(20);
    EXPECT_EQ(Game::AllianceHelpRequests.size(), waiting - 3);
}

// The rows of two wagons differ only in their destinations.
TEST_F(TapsTest, NobodyCallsBackTheArmyThatHasMovedUpBelowTheFinger) {
    isServerMoody = false;
    EnterGame();
    server.Schedule("marches", 1e6, [] {}); // keeps the neighbours from marching
    const GridPosition home = practice::Home(server);
    for (const int seconds : {20, 60})
        practice::SendArmy(server, March::Type::Trade, home, home + QPoint(seconds, 0), seconds, practice::Army());
    Pass(10);
    MarchDoors::OpenMarches();
    Pass(40);
    const auto first = [] {
        return qobject_cast<UIMarchMenuEntry *>(Component::FindFirst<UIWindowMarchMenu>()->scrollView->itemAtIndex(0));
    };
    std::vector<Button *> buttons;
    FindButtons(first()->buttons->parentItem(), buttons);
    ASSERT_FALSE(buttons.empty());
    const QPointF recall = MiddleOf(*buttons.front());
    for (const bool hasMoved : {true, false}) {
        const QString destination = first()->marchCoordinates->text();
        fingers.Press(recall);
        if (hasMoved) Pass(400);
        EXPECT_EQ(first()->marchCoordinates->text() != destination, hasMoved);
        fingers.Release();
        Pass(40);
        EXPECT_EQ(dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current) == nullptr, hasMoved);
    }
}

// The button to the city then becomes the one back to the map.
TEST_F(TapsTest, TwoQuickTapsChangeTheViewOnce) {
    isServerMoody = false;
    EnterGame();
    Pass(20);
    for (const bool toCity : {false, true}) {
        TapInARow({46, 750}, 2, 0.2);
        Pass(20);
        EXPECT_EQ(GameManager::IsCityViewActive(), toCity);
    }
}

// Behind a window's X is that of the window below, and behind all of them the button to the store.
TEST_F(TapsTest, ASecondTapReachesNothingBehindWhatTheFirstOneClosed) {
    isServerMoody = false;
    EnterGame();
    const ScreenManager &screens = *ScreenManager::Instance();
    for (const int taps : {2, 1}) { // quick ones, or as soon as the next window can be seen
        for (const char *name : {"Modal - Support", "Inventory"}) {
            ScreenManager::Instance()->OpenScreen(name);
            Pass(20);
        }
        const QPointF x = MiddleOf(*screens.Current->cancelSelection);
        for (const char *left : {"Modal - Support", ""}) {
            TapInARow(x, taps, 0.2);
            Pass(5);
            EXPECT_EQ(screens.Current ? screens.Current->objectName() : "", left);
        }
        Pass(20);
    }
}

// The window for resources closes once it has brought as much as is needed.
TEST_F(TapsTest, WhoeverTapsOnReachesNothingBehindAWindowThatHasClosed) {
    isServerMoody = false;
    EnterGame();
    GameManager::OpenCityView();
    const ScreenManager &screens = *ScreenManager::Instance();
    ResourcesWindow::Open(ResourcesTypes::FOOD, 1000);
    Pass(40);
    std::vector<Button *> buttons;
    FindButtons(screens.Current, buttons);
    const auto use = std::ranges::find(buttons, Button::Green, &Button::kind);
    ASSERT_NE(use, buttons.end());
    const QPointF place = MiddleOf(**use);
    TapInARow(place, 9, 0.3);
    EXPECT_FALSE(screens.Current);
    Pass(2);
    fingers.Tap(place);
    Pass(20);
    EXPECT_TRUE(screens.Current) << "a building is there";
}

// The "+" that leads to the store lies below the button that closes large windows.
TEST_F(TapsTest, WhoeverClosesAWindowWithTwoSlowTapsIsOfferedNothing) {
    isServerMoody = false;
    EnterGame();
    GameManager::OpenCityView();
    GameManager::OpenBuilding(BuildingsTypes::CASTLE);
    Pass(40);
    const ScreenManager &screens = *ScreenManager::Instance();
    std::vector<Button *> buttons;
    FindButtons(screens.Current, buttons);
    const auto close = std::ranges::find(buttons, "close", &Button::icon);
    ASSERT_NE(close, buttons.end());
    TapInARow(MiddleOf(**close), 2, 0.6);
    Pass(20);
    EXPECT_FALSE(screens.Current);
}

// The land's window opens with the teleport below the finger.
TEST_F(TapsTest, WhoeverTapsFreeLandTwiceLeavesTheCityWhereItIs) {
    isServerMoody = false;
    EnterGame();
    GameManager::OpenKingdomView();
    Pass(40);
    KingdomGridHandler::Instance()->CenterGridPosition(Game::m_User->GridPosition() - QPoint(1, 1));
    Pass(20);
    TapInARow({225, 458}, 2, 0.6);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), 0u);
    TapInARow({225, 458}, 1, 0.6);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), 1u) << "that was the teleport";
}

// The scouts' price appears where the player has just agreed to lose the shield.
TEST_F(TapsTest, ManyTapsSendScoutsOnlyIfThePriceWasThereWhenTheyBegan) {
    isServerMoody = false;
    EnterGame();
    GameManager::OpenKingdomView();
    Game::AddActiveBoostWarFrenzy(Booster(3600, 0, Booster::peaceShield, false));
    const GridPosition city = Game::m_User->GridPosition() + QPoint(0, 4);
    practice::AddObject(server, "castle", {{"x", city.x}, {"y", city.y}, {"id", 9001}, {"name", "Kim"}, {"level", 15}});
    Pass(40);
    for (const bool looks : {false, true}) {
        MilitaryManager::StartScout(WorldTile(city));
        Pass(20);
        const auto *question = qobject_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(question);
        const QPointF place = MiddleOf(*question->okButton);
        if (looks) TapInARow(place, 1, 0.5);
        TapInARow(place, 9, 0.3);
        EXPECT_EQ(server.Received("city.cityHandler.startMarch").size(), looks ? 1u : 0u);
        ScreenManager::Instance()->HideAll();
        Pass(20);
    }
}

TEST_F(TapsTest, ATapIsNotForWhatAWindowUncoversWhenItClosesByItself) {
    isServerMoody = false;
    EnterGame();
    ScreenManager::Instance()->OpenScreen("User Profile");
    Pass(40);
    BaseScreen *profile = ScreenManager::Instance()->Current;
    GameManager::ShowGeneralModal("", "");
    Pass(40);
    ScreenManager::Instance()->Hide(ScreenManager::Instance()->Current);
    const QPointF rankings(356, 356);
    for (const bool isLater : {false, true}) {
        Pass(isLater ? 40 : 3);
        fingers.Tap(rankings);
        Pass(40);
        EXPECT_EQ(ScreenManager::Instance()->Current != profile, isLater);
    }
    ScreenManager::Instance()->HideAll();
    Pass(40);
    UIWindow::ShowClean(); // closes nothing
    fingers.Tap({272, 755});
    Pass(40);
    EXPECT_TRUE(ScreenManager::Instance()->Current) << "the bag";
}

TEST_F(TapsTest, WhoeverReachesForANoticeThatIsJustGoingStillGetsThereButNotToTheNext) {
    EnterGame();
    for (const char *leadsTo : {"Events", "Inventory"})
        UINotification::Show({.title = leadsTo, .description = {}, .iconName = "shield", .open = [leadsTo] {
                                  ScreenManager::Instance()->OpenScreen(leadsTo);
                              }});
    Pass(10);
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    const QPointF place = MiddleOf(notice);
    while (notice.Title() == "Events") Pass(1);
    fingers.Tap(place);
    Pass(20);
    EXPECT_FALSE(ScreenManager::Instance()->Current);
    while (notice.opacity() > 0) Pass(1);
    Pass(3);
    fingers.Tap(place);
    Pass(20);
    const BaseScreen *opened = ScreenManager::Instance()->Current;
    EXPECT_EQ(opened ? opened->objectName() : "", "Inventory");
}

TEST_F(TapsTest, WhoeverTapsAsSoonAsTheReplyIsTherePaysNoNewPrice) {
    isServerMoody = false;
    EnterGame();
    ScreenManager::Instance()->OpenScreen("Black Market Items");
    Pass(40);
    const Button *refresh = Component::FindFirst<UIWindowBlackMarket>()->_refreshItemsButton;
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    server.connector.delay = 1;
    fingers.Tap(MiddleOf(*refresh)); // free
    while (!refresh->loading()) Pass(1);
    while (refresh->loading()) Pass(1);
    Pass(4);
    fingers.Tap(MiddleOf(*refresh));
    Pass(60);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold);
    fingers.Tap(MiddleOf(*refresh));
    Pass(60);
    EXPECT_LT(Game::Wallet.m_GoldAmount, gold);
}

// The next research may take donations where the arrow to it was.
TEST_F(TapsTest, WhoeverTapsOnAlongRequirementsDonatesOnlyWhatTheyCouldSee) {
    isServerMoody = false;
    EnterGame();
    const auto donations = [&] { return server.Received("city.allianceHandler.donateToResearch").size(); };
    for (const bool looks : {false, true}) {
        UIModalAllianceResearchDetails::Open(static_cast<int>(AllianceResearchType::AllRallyCapacity));
        Pass(40);
        std::vector<Button *> arrows;
        FindButtons(Component::FindFirst<UIModalAllianceResearchDetails>()->_requirementsPanel, arrows);
        const QPointF place = MiddleOf(*arrows.at(0));
        TapInARow(place, 2, looks ? 1 : 0.5);
        EXPECT_EQ(donations(), looks ? 1u : 0u);
        ScreenManager::Instance()->HideAll();
        Pass(40);
    }
}

// Their price appears where the arrow to them was, on a slow device perhaps a second later.
TEST_F(TapsTest, ASecondTapBuysNoSpeedUpsThatASlowDeviceHasNotShownYet) {
    isServerMoody = false;
    EnterGame();
    CityDoors::OpenConstruction(*GameManager::GetBuildingTileId(BuildingsTypes::UNIVERSITY));
    Pass(40);
    std::vector<Button *> buttons;
    FindButtons(ScreenManager::Instance()->Current, buttons);
    const auto arrow = std::ranges::find(buttons, "next", &Button::icon);
    ASSERT_NE(arrow, buttons.end());
    const QPointF place = MiddleOf(**arrow);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    fingers.Tap(place);
    Pass(1);
    const auto slow = FrameLoop::OnNextFrame([this] { time.Advance(1); });
    Pass(2);
    for (const bool looks : {false, true}) {
        fingers.Tap(place);
        Pass(20);
        EXPECT_EQ(Game::Wallet.m_GoldAmount < gold, looks);
    }
}

// Its window goes on with the next level.
TEST_F(TapsTest, WhoeverBuysAResearchWithManyTapsGetsOneLevel) {
    isServerMoody = false;
    server.world.configuration["instantBuild"] = *ParseJson(R"([{"time":36000000,"amount":7}])"); // each costs the same
    EnterGame();
    CityDoors::OpenResearch(ResearchTypes::Economy_Construction);
    Pass(40);
    const auto *window = Component::FindFirst<UIWindowUpgradeRequirements>();
    TapInARow(MiddleOf(*window->_uiUpgradeRequirementsStatusHelper->_instantActionButton), 6, 0.3);
    EXPECT_EQ(server.Received("city.researchHandler.instantResearch").size(), 1u);
}

} // namespace
