#include "GameScene.h"
#include "account/AccountDefinitions.h"
#include "account/AccountManager.h"
#include "account/signin/UIAccountOverlay.h"
#include "alliances/AllianceState.h"
#include "app/SignInStandIn.h"
#include "bonuses/Booster.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/GameSwitcher.h"
#include "core/Network.h"
#include "core/ServerClock.h"
#include "core/device/NTPTime.h"
#include "core/utils/Constants.h"
#include "events/GameEvent.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "overlay/MainUIView.h"
#include "platform/DeviceSleep.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "platform/SessionLock.h"
#include "practice/Routes.h"
#include "research/PlayerTroops.h"
#include "session/GameController.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QGuiApplication>
#include <QNetworkDatagram>
#include <QUdpSocket>

namespace {

const char gateRoute[] = "gate.gateHandler.queryEntry", entryRoute[] = "connector.entryHandler.entry";

struct SessionTest : GameScene {
    std::vector<NativeDialog::Message> dialogs;
    Subscription listening =
        NativeDialog::Requested.Subscribe([this](const auto &message) { dialogs.push_back(message); });

    std::size_t Logins() { return server.Received(entryRoute).size(); }
    QString LastConfigId() { return ConvertJson::ToString(Node(server.Received(gateRoute).back())["configMd5Json"]); }
};

TEST_F(SessionTest, TheStartEndsInTheGame) {
    EnterGame();
    ASSERT_TRUE(Game::m_User);
    EXPECT_EQ(MainUIView::Instance()->_userHeader->_powerText->text(), Utils::FormatNumber(Game::m_User->Power));
    EXPECT_EQ(LastConfigId(), "EMPTY");
    EXPECT_FALSE(StartSceneManager::Instance()->_splashScreen->isVisible());
    server.Push("onRefreshGold", R"({"gold":{"amount":77}})");
    time.Advance(0.1);
    EXPECT_EQ(MainUIView::Instance()->_mainGoldButton->_amount->text(), "77");
}

TEST_F(SessionTest, AStartAtSlowServersDoesNotLookAsIfItHung) {
    server.AnswerAlways("city.cityHandler.initGame", "");
    Begin();
    const auto &ring = StartSceneManager::Instance()->_ring;
    EXPECT_FALSE(ring.IsVisible());
    time.Advance(10);
    EXPECT_TRUE(ring.IsVisible());
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }, 125));
    time.Advance(10);
    EXPECT_FALSE(ring.IsVisible()) << "nothing moves behind the question";
    dialogs.back().onClosed();
    time.Advance(10);
    EXPECT_TRUE(ring.IsVisible());
}

TEST_F(SessionTest, NoticesLeaveBeginnersToTheirTutorial) {
    server.world.player["buildings"] = {{{"type", 1}, {"level", 1}}, {{"type", 2}, {"level", 1}}};
    server.world.player.erase("upgradeTimer");
    EnterGame();
    GameManager::ShowComingSoonNotification();
    time.Advance(0.5);
    EXPECT_FALSE(UINotification::Instance()->_notification->isVisible());
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
    GameTutorial::IsActive.Set(false);
    GameManager::ShowComingSoonNotification();
    time.Advance(0.5);
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
}

TEST_F(SessionTest, DefinitionsAreFetchedOnceAndAgainWhenTheirFileIsDamaged) {
    EnterGame();
    const QString document = Files::InDataFolder("config.json");
    ASSERT_TRUE(Files::Read(document));
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([this] { return Logins() == 2; }));
    EXPECT_NE(LastConfigId(), "EMPTY");
    Files::Write(document, Files::Read(document)->chopped(1000));
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([this] { return Logins() == 3; }));
    EXPECT_EQ(LastConfigId(), "EMPTY");
}

TEST_F(SessionTest, ALongDownloadOfDefinitionsNeedsNoGateAndIsTriedAgain) {
    QTcpServer storage; // accepts connections, but never answers
    storage.listen(QHostAddress::LocalHost);
    auto &settings = GameSwitcherSettings::Instance().ConfigStorage;
    settings = {QString("http://127.0.0.1:%1/").arg(storage.serverPort()), "us-east-1", "id", "the secret"};
    server.AnswerOnce(gateRoute, R"({"code":200,"configS3":"cfg_12"})");
    Begin();
    ASSERT_TRUE(PassUntil([this] { return !server.Received(gateRoute).empty(); }));
    WaitFor(time, [&] { return storage.hasPendingConnections(); });
    server.Drop();
    time.Advance(60);
    EXPECT_EQ(server.Received(gateRoute).size(), 1u);
    storage.close();
    delete storage.nextPendingConnection();
    WaitFor(time, [] { return ReportedErrors().contains("The configuration file could not be found."); });
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_TRUE(dialogs.empty());
    settings = {};
}

TEST_F(SessionTest, TheTimeIsAskedForWhenTheNetworkOrThePlayerComesBackOrTheClockIsSet) {
    EnterGame();
    QUdpSocket timeServer;
    timeServer.bind(QHostAddress::LocalHost);
    NTPTime::Servers() = {QString("127.0.0.1:%1").arg(timeServer.localPort())};
    Reachability::Current().Set(Reachability::Status::Offline);
    Reachability::Current().Set(Reachability::Status::NetVerified);
    EXPECT_TRUE(PassUntil([&] { return timeServer.hasPendingDatagrams(); }));
    timeServer.receiveDatagram();
    time.SetUtc(FrameLoop::UtcNow() + std::chrono::hours(3));
    EXPECT_TRUE(PassUntil([&] { return timeServer.hasPendingDatagrams(); }));
    timeServer.receiveDatagram();
    const SessionLock purchase; // keeps the session
    GameManager::Instance()->OnApplicationPause(true);
    GameManager::Instance()->OnApplicationPause(false);
    EXPECT_TRUE(PassUntil([&] { return timeServer.hasPendingDatagrams(); }));
}

TEST_F(SessionTest, WhatRunsIsShownOnceTheTimeIsKnown) {
    const auto setOffset = [](TimeSpan offset) {
        Game::m_TimeOffset = offset;
        Game::ClockSet();
    };
    setOffset(std::chrono::days(1)); // the device's clock is ahead
    EnterGame();
    EXPECT_TRUE(Game::ActiveBoosts.empty());
    setOffset(std::chrono::hours(18));
    time.Advance(3);
    EXPECT_TRUE(ProtocolClient::HasConnection()); // until the next login needn't wait
    {
        const SessionLock purchase; // must not be interrupted
        setOffset(std::chrono::hours(12));
        EXPECT_FALSE(PassUntil([this] { return Logins() == 2; }));
        NetworkConnectionManager::Instance()->Tell(Fact::ServersSilent); // for a moment
    }
    // Now a new login is possible. Setting the clock during that login causes no other one.
    const Subscription login = GameManager::OnResetData.Subscribe([&] { setOffset({}); });
    EXPECT_TRUE(PassUntil([] { return !Game::ActiveBoosts.empty(); }));
    time.Advance(30);
    EXPECT_EQ(Logins(), 2u);
}

TEST_F(SessionTest, AGateThatCannotBeReachedIsTriedTwentyTimesAndThenThePlayerDecides) {
    server.gate.refuses = true;
    Begin();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }, 120));
    EXPECT_NEAR(FrameLoop::Now(), 20 * 4.5, 15);
    server.gate.refuses = false;
    dialogs.back().onClosed();
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
}

TEST_F(SessionTest, EveryBreakOfALoginIsFollowedByAnotherAttempt) {
    server.connector.refuses = true;
    Begin();
    ASSERT_TRUE(PassUntil([this] { return server.Received(gateRoute).size() == 2; }));
    server.connector.refuses = false;
    server.connector.silent = true; // answers nothing, not even a heartbeat
    ASSERT_TRUE(PassUntil([this] { return server.Received(gateRoute).size() == 4; }, 60));
    server.connector.silent = false;
    server.AnswerOnce("city.cityHandler.initGame", [this](Node) {
        server.Drop();
        return "";
    });
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }, 90));
    EXPECT_TRUE(dialogs.empty());
}

TEST_F(SessionTest, ASessionThatBreaksWhileTheGameLoadsIsReplacedByTheNextOne) {
    Begin();
    ASSERT_TRUE(PassUntil([] { return PomeloManager::Instance()->UserData.Value() != nullptr; }));
    StartSceneManager::Instance()->CanLoadScene.Set(false); // a slow phone
    server.Drop();
    server.gate.work = 5;
    ASSERT_TRUE(PassUntil([this] { return server.Received(gateRoute).size() == 2; }));
    StartSceneManager::Instance()->CanLoadScene.Set(true);
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_TRUE(dialogs.empty());
}

TEST_F(SessionTest, WhoeverIsBackInTheGameLosesNothingByALateAnswerAboutTheNetwork) {
    Begin();
    ASSERT_TRUE(PassUntil([] { return PomeloManager::Instance()->UserData.Value() != nullptr; }));
    Reachability::Current().Set(Reachability::Status::Offline);
    ASSERT_EQ(dialogs.size(), 1u);
    ASSERT_TRUE(PassUntil([] { return StartSceneManager::Instance()->IsInMainScene; }));
    Reachability::Current().Set(Reachability::Status::NetVerified);
    GameManager::Instance()->OnApplicationPause(true);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    dialogs.back().onClosed();
    time.Advance(30);
    EXPECT_EQ(Logins(), 2u);
}

// Whatever keeps a login from succeeding, the attempts end, and the player can decide.
TEST_F(SessionTest, ALoginThatCannotSucceedIsLeftToThePlayerInTheEnd) {
    const struct {
        const char *name, *route, *answer;
    } cases[] = {{"a gate that names itself as the new gate", gateRoute, R"({"code":2005,"host":"a","port":3015})"},
                 {"a login that is never answered", entryRoute, ""},
                 {"a login without a player", entryRoute, R"({"code":200,"msg":{}})"},
                 {"a login reply that is no JSON", entryRoute, "what?"},
                 {"a refused token of who has none", entryRoute, R"({"code":1001,"msg":{}})"},
                 {"data that never come", "city.cityHandler.initGame", ""},
                 {"data without a player", "city.cityHandler.initGame", R"({"code":200,"msg":{"events":[]}})"}};
    Begin();
    for (const auto &[name, route, answer] : cases) {
        const std::size_t before = dialogs.size(), asked = server.Received(gateRoute).size();
        server.AnswerAlways(route, answer);
        if (before > 0) dialogs.back().onClosed();
        ASSERT_TRUE(PassUntil([&] { return dialogs.size() > before; }, 200)) << name;
        EXPECT_LT(server.Received(gateRoute).size() - asked, 130u) << name;
        time.Advance(60);
        EXPECT_EQ(dialogs.size(), before + 1) << name << ": nothing goes on behind the question";
        server.AnswerAlways(route, practice::Server::Answer());
    }
    dialogs.back().onClosed();
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
}

TEST_F(SessionTest, WhoeverStartsWithoutANetworkIsAskedUntilThereIsOne) {
    Begin();
    Reachability::Current().Set(Reachability::Status::Offline);
    ASSERT_EQ(dialogs.size(), 1u);
    Reachability::Current().Set(Reachability::Status::NetVerified);
    Reachability::Current().Set(Reachability::Status::Offline);
    time.Advance(30);
    EXPECT_EQ(dialogs.size(), 1u) << "it is still open";
    EXPECT_EQ(Logins(), 0u);
    dialogs.back().onClosed();
    Reachability::Current().Set(Reachability::Status::Offline);
    ASSERT_EQ(dialogs.size(), 2u);
    dialogs.back().onClosed();
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(dialogs.size(), 2u);
}

TEST_F(SessionTest, AConnectorThatIsAwayIsLeftToThePlayerInTheEnd) {
    EnterGame();
    server.connector.refuses = true;
    server.Drop();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }, 130));
    time.Advance(60); // behind the waiting overlay
    EXPECT_EQ(dialogs.size(), 1u);
    const InputBlocker &cover = *ServiceLocator::Instance().Get<InputBlocker>();
    EXPECT_TRUE(cover.isVisible());
    EXPECT_FALSE(cover._ring->isVisible()) << "nothing moves while the player is asked";
    server.connector.refuses = false;
    dialogs.back().onClosed();
    EXPECT_TRUE(cover._ring->isVisible());
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
}

TEST_F(SessionTest, OneUnreadableThingDoesNotKeepThePlayerOut) {
    const std::string player = ToText(server.world.player);
    server.AnswerOnce("city.cityHandler.initGame",
                      R"({"code":200,"msg":{"landmarks":{"first":{},"1":{"a":{},"7":{"x":3,"y":5}}},
                          "events":[{"scope":"solo","id":1e99},{"scope":"solo","id":5}],"player":)"
                          + player + "}}");
    EnterGame();
    EXPECT_EQ(Logins(), 1u);
    EXPECT_EQ(Game::m_GameEvents.size(), 1u);
}

TEST_F(SessionTest, BusyServersAreAskedTenTimesBeforeTheMaintenanceScreen) {
    FrameLoop::Pending closing;
    server.AnswerAlways(gateRoute, [&](Node) {
        closing = FrameLoop::After(1, [this] { server.Drop(); });
        return R"({"code":2001})";
    });
    Begin();
    QQuickItem *maintenance = StartSceneManager::Instance()->_maintenanceScreen.Get();
    ASSERT_TRUE(PassUntil([&] { return maintenance->isVisible(); }, 60));
    EXPECT_EQ(server.Received(gateRoute).size(), 11u);
}

TEST_F(SessionTest, WhoeverStartsDuringMaintenanceGetsInAfterwards) {
    for (const char *route : {gateRoute, entryRoute}) { // either may announce it
        server.AnswerAlways(route, R"({"code":2002})");
        route == gateRoute ? Begin() : server.Drop();
        const std::size_t before = server.Received(route).size();
        time.Advance(900);
        EXPECT_TRUE(StartSceneManager::Instance()->_maintenanceScreen->isVisible()) << route;
        EXPECT_FALSE(StartSceneManager::Instance()->_ring.IsVisible()) << "nothing moves behind it";
        EXPECT_NEAR(server.Received(route).size() - before, 14, 4) << route;
        server.AnswerAlways(route, practice::Server::Answer());
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }, 95)) << route;
        EXPECT_FALSE(StartSceneManager::Instance()->_maintenanceScreen->isVisible()) << route;
    }
}

TEST_F(SessionTest, WhoeverComesBackWithoutTheUpdateIsAskedAgain) {
    server.AnswerAlways(gateRoute, R"({"code":2003})");
    Begin();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }));
    time.Advance(150);
    EXPECT_EQ(dialogs.size(), 1u) << "it is still open";
    dialogs.back().onClosed();
    emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    EXPECT_TRUE(PassUntil([this] { return dialogs.size() == 2; }, 5));
}

TEST_F(SessionTest, AccountsThatCannotPlayAreToldWhy) {
    GameManager::googleConnectCheckedThisSession = false;
    server.world.configuration["forceGooglePlaySignIn"] = true; // only once there is a player to ask
    server.AnswerOnce(entryRoute, R"({"code":1004,"msg":{}})");
    Begin();
    StartSceneManager *scene = StartSceneManager::Instance();
    ASSERT_TRUE(PassUntil([&] { return scene->AccountOverlay->isVisible(); }));
    EXPECT_TRUE(server.Received("city.cityHandler.initGame").empty());

    scene->AccountOverlay->signIn->_newAccountButton->Click();
    time.Advance(5);
    EXPECT_EQ(Logins(), 1u) << "a new city is not begun by a single tap";
    ASSERT_EQ(dialogs.size(), 1u);
    EXPECT_NE(dialogs.back().cancelButton, "");
    server.AnswerOnce(entryRoute, R"({"code":1004,"msg":{}})");
    dialogs.back().onClosed();
    ASSERT_TRUE(PassUntil([this] { return Logins() == 2; }));
    EXPECT_TRUE(ConvertJson::ToBoolean(Node(server.Received(entryRoute).back())["startNewAccount"]));

    server.AnswerOnce(entryRoute, R"({"code":1005,"msg":{"bannedUntil":"soon","message":"Bad words"}})");
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([&] { return scene->userBanned->isVisible(); }));
    EXPECT_EQ(scene->userBanned->_reasonText->text(), "Bad words");
    time.Advance(5); // a date that cannot be read must not look like a ban that is over
    EXPECT_EQ(Logins(), 3u);

    server.Kick();
    time.Advance(1);
    dialogs.back().onClosed();
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; })) << "the ban has been lifted";
    EXPECT_FALSE(scene->userBanned->isVisible());
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<SignInSheet>(); }));
    Tap(Component::FindFirst<SignInSheet>()->_cancelButton);
}

TEST_F(SessionTest, ABanThatOnlyTheServersKnowIsAskedAboutOnceAMinute) {
    server.AnswerAlways(entryRoute, R"({"code":1005,"msg":{"bannedUntil":"2001-01-01T00:00:00.000Z"}})");
    Begin();
    ASSERT_TRUE(PassUntil([] { return StartSceneManager::Instance()->userBanned->isVisible(); }));
    time.Advance(600);
    EXPECT_GT(Logins(), 5U);
    EXPECT_LE(Logins(), 11U);
}

TEST_F(SessionTest, TheDataOfALoginDoNotUndoWhatHappensMeanwhile) {
    constexpr char route[] = "city.cityHandler.initGame";
    server.AnswerOnce(route, [&](Node body) {
        const json::value data = practice::Routes::Find(route)->answer(server, body);
        practice::SendAllianceGift(server, 1);
        server.Push("onRefreshGold", R"({"gold":{"amount":77}})");
        return ToText(data);
    });
    const std::size_t gifts = server.world.player["allianceGifts"].as_array().size();
    EnterGame();
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 77U);
    EXPECT_EQ(Game::OwnAlliance.PlayerAllianceGifts.size(), gifts + 1);
}

TEST_F(SessionTest, AnotherPlayerFindsNothingOfTheLastOne) {
    EnterGame();
    ASSERT_GT(Game::Wallet.m_GoldAmount, 0U);
    ASSERT_GT(Game::Inventory.playerOwnedItemsDict.size(), 0U);
    server.world.user["id"] = 815;
    server.world.user.erase("power");
    for (const char *key : {"gold", "items"}) server.world.player.erase(key);
    for (const char *push : {"onRefreshResources", "onRefreshTroops"}) server.world.events.erase(push);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 0U);
    EXPECT_EQ(Game::ResourceAmount(ResourcesTypes::WOOD), 0U);
    EXPECT_EQ(Game::UserTroops.Value().totalTroopsCount, 0);
    EXPECT_EQ(Game::Inventory.playerOwnedItemsDict.size(), 0U);
    EXPECT_EQ(Game::m_User->Power, 0);
    EXPECT_EQ(MainUIView::Instance()->_mainGoldButton->_amount->text(), "0");
}

TEST_F(SessionTest, ALostConnectionIsMadeAnewAndThePlayersRecordStays) {
    EnterGame();
    const auto *user = Game::m_User.get();
    int refreshes = 0;
    const Subscription counting = GameManager::UpdateGoldAmount.Subscribe([&](std::uint32_t) { ++refreshes; });
    server.Drop();
    ASSERT_TRUE(PassUntil([this] { return Logins() == 2 && Game::GameLoaded; }));
    time.Advance(2);
    EXPECT_EQ(Game::m_User.get(), user);
    refreshes = 0;
    server.Push("onRefreshGold", R"({"gold":{"amount":5}})");
    time.Advance(60);
    EXPECT_EQ(refreshes, 1);
    EXPECT_EQ(Logins(), 2u) << "one reconnection is enough";
}

TEST_F(SessionTest, TheCityStandsWhileTheConnectionIsMadeAnew) {
    EnterGame();
    const CityPicture &castle = *CityView::Instance()->GetCityTileScript(0)->_buildingImage;
    server.gate.refuses = true;
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !GameManager::buildingTiles[0]; }));
    time.Advance(2);
    EXPECT_EQ(castle.sprite(), "castle_3");
}

TEST_F(SessionTest, TheBackgroundEndsTheSessionUnlessItMustNotBeInterrupted) {
    EnterGame();
    GameController *controller = GameManager::Instance();
    controller->OnApplicationPause(true);
    EXPECT_FALSE(ProtocolClient::HasConnection());
    time.Advance(60);
    EXPECT_EQ(Logins(), 1u) << "nothing logs in behind the player's back";
    Device::simulatedSleep += 60;
    controller->OnApplicationPause(false);
    time.Advance(1);
    EXPECT_EQ(Logins(), 2u) << "at the first try";
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));

    ScreenManager *screens = ScreenManager::Instance();
    const auto lookElsewhere = [&](const char *screen) {
        screens->OpenScreen(screen);
        time.Advance(1);
        controller->OnApplicationPause(true);
        EXPECT_TRUE(ProtocolClient::HasConnection()) << screen;
        controller->OnApplicationPause(false);
        time.Advance(5);
        EXPECT_EQ(Logins(), 2u) << screen;
        EXPECT_TRUE(screens->IsScreenShown(screen));
    };
    lookElsewhere("Modal - Compose Mail");
    const SessionLock purchase;
    lookElsewhere("Modal - Support");

    controller->OnApplicationPause(true);
    server.Drop();
    time.Advance(25);
    controller->OnApplicationPause(false);
    time.Advance(1);
    EXPECT_EQ(Logins(), 3u) << "nobody waits for the next try";
}

// A phone shows the shop in front of the game, which reads nothing from the servers meanwhile.
TEST_F(SessionTest, ALongPaymentDoesntLookLikeALostConnection) {
    EnterGame();
    const auto payment = FrameLoop::OnNextFrame([this] {
        emit qGuiApp->applicationStateChanged(Qt::ApplicationInactive);
        time.Advance(60);
        Device::simulatedSleep += 60; // it may be locked, too
        emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    });
    bool isWarned = false;
    PassUntil([&] { return isWarned = NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible(); });
    EXPECT_FALSE(isWarned);
    EXPECT_EQ(Logins(), 1u);
}

// Its lock screen may be gone before the game has noticed that the laptop slept.
TEST_F(SessionTest, LogsInOnceWhenALaptopIsUnlockedTheNextMorning) {
    EnterGame();
    time.Advance(30);
    emit qGuiApp->applicationStateChanged(Qt::ApplicationInactive);
    Device::simulatedSleep += 30000;
    emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    time.Advance(5);
    EXPECT_EQ(Logins(), 2u) << "without waiting for a heartbeat";
    time.Advance(60);
    EXPECT_EQ(Logins(), 2u);
}

TEST_F(SessionTest, WhoIsSignedOutDuringTheOpeningCanSignIn) {
    server.world.BecomeNewPlayer();
    Begin();
    const StartSceneManager &scene = *StartSceneManager::Instance();
    ASSERT_TRUE(PassUntil([&] { return scene.IsIntroPlaying && !scene._splashScreen->isVisible(); }));
    server.AnswerOnce(entryRoute, R"({"code":1004,"msg":{}})");
    server.Drop();
    ASSERT_TRUE(PassUntil([&] { return scene.AccountOverlay.IsVisible(); }, 60));
    scene.AccountOverlay->signIn->email->setText("mika@example.com");
    scene.AccountOverlay->signIn->password->setText("practice");
    scene.AccountOverlay->signIn->_loginButton->Click();
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
}

TEST_F(SessionTest, TheOpeningGoesOnAfterTheDeviceHasSlept) {
    server.world.BecomeNewPlayer();
    Begin();
    const StartSceneManager &scene = *StartSceneManager::Instance();
    ASSERT_TRUE(PassUntil([&] { return scene.IsIntroPlaying && !scene._splashScreen->isVisible(); }));
    emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended);
    Device::simulatedSleep += 3000;
    emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    time.Advance(5);
    EXPECT_EQ(Logins(), 2u);
    EXPECT_TRUE(scene.IsIntroPlaying);
}

TEST_F(SessionTest, AfterAKickThePlayerDecides) {
    server.AnswerOnce("city.cityHandler.initGame", [this](Node) {
        server.Kick(); // another device has entered the same city
        return "";
    });
    Begin();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }));
    time.Advance(120);
    EXPECT_EQ(Logins(), 1u) << "in the midst of a login, too";
    dialogs.back().onClosed();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    server.connector.silent = true; // the game is about to log in again
    ASSERT_TRUE(PassUntil([] { return NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible(); }));
    server.connector.silent = false;
    server.Kick();
    time.Advance(60);
    EXPECT_EQ(Logins(), 2u);
    ASSERT_EQ(dialogs.size(), 2u);
    GameManager::Instance()->OnApplicationPause(true);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([this] { return Logins() == 3 && Game::GameLoaded; }));
    dialogs.back().onClosed();
    time.Advance(60);
    EXPECT_EQ(Logins(), 3u) << "the session had come back already";
}

TEST_F(SessionTest, ASignInIsRepeatedUntilTheServersHaveAnsweredIt) {
    EnterGame();
    const auto breakDown = [this](Node) {
        server.Drop();
        return "";
    };
    const auto says = [this](const char *key) {
        return ConvertJson::ToString(Node(server.Received(entryRoute).back())[key]);
    };
    server.AnswerOnce(entryRoute, breakDown);
    AccountManager::SignInAccount("rook@example.com", "secret");
    ASSERT_TRUE(PassUntil([this] { return Logins() == 3; }));
    EXPECT_EQ(says("email"), "rook@example.com");

    server.AnswerOnce(entryRoute, breakDown);
    AccountManager::StartNewAccount();
    ASSERT_TRUE(PassUntil([this] { return Logins() == 5; }));
    EXPECT_EQ(says("email") + says("startNewAccount"), "") << "the new city may exist already";

    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    UIAccountOverlay::Instance()->SetBusy(true);
    AccountManager::SignInAccount("rook@example.com", "secret");
    Reachability::Current().Set(Reachability::Status::Offline);
    GameManager::Instance()->OnApplicationPause(true);
    Reachability::Current().Set(Reachability::Status::NetVerified);
    GameManager::Instance()->OnApplicationPause(false);
    EXPECT_TRUE(PassUntil([this] { return Logins() == 6; })) << "after a look into the settings of the device";
}

} // namespace
