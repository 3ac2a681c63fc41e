// What troubles the servers troubles a million players at the same moment. If their games then log in too often or in
// step, the servers can't come back.
#include "GameScene.h"
#include "messaging/chat/ChatManager.h"
#include "net/ProtocolClient.h"
#include "net/protocol/SecureChannel.h"
#include "platform/Device.h"
#include "session/GameController.h"
#include "session/NetworkConnectionManager.h"
#include "state/Game.h"
#include "store/StoreRequests.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include <QGuiApplication>

namespace {

const char gateRoute[] = "gate.gateHandler.queryEntry", entryRoute[] = "connector.entryHandler.entry",
           dataRoute[] = "city.cityHandler.initGame", purchaseRoute[] = "city.storeItemsHandler.purchaseItem";

struct TroubleTest : GameScene {
    using Step = std::function<void()>;

    std::vector<NativeDialog::Message> questions;
    Subscription listening =
        NativeDialog::Requested.Subscribe([this](const auto &message) { questions.push_back(message); });
    Button button;

    std::size_t Logins() { return server.Received(dataRoute).size(); }
    static bool IsPlaying() { return Game::GameLoaded && ProtocolClient::IsResponding(); }

    // From now on, that is how a route answers; then all connections end.
    Step Cut(const char *route, practice::Server::Answer answer) {
        return [this, route, answer = std::move(answer)] {
            server.AnswerAlways(route, answer);
            server.Drop();
        };
    }
    Step Cut(const char *route, const char *reply) {
        return Cut(route, [reply](Node) { return reply; });
    }
    Step Break(const char *route, const char *reply) {
        return [this, route, reply] { server.AnswerAlways(route, reply); };
    }
    void Buy() {
        if (IsPlaying() && !button.loading()) Ask(&button, RequestManager::PurchaseItem("111", 1));
    }
};

TEST_F(TroubleTest, TheGameLogsInOnlyAsOftenAsServersInTroubleCanBear) {
    const auto drop = [this] { server.Drop(); };
    auto dropEarly = [this, seconds = 0]() mutable {
        seconds = IsPlaying() ? seconds + 1 : 0;
        if (seconds == 2) server.Drop();
    };
    const auto dropAndTap = [this, dropEarly]() mutable {
        dropEarly();
        if (!IsPlaying()) button.Click();
    };
    const auto answer = [this] {
        for (const auto &question : std::exchange(questions, {})) question.onClosed();
    };
    const auto flap = [] {
        Reachability::Current().Set(Reachability::Status::Offline);
        Reachability::Current().Set(Reachability::Status::NetVerified);
    };
    const auto dropAndRefuse = [this, up = 0, refused = 0]() mutable {
        if (refused > 0 && --refused == 0) server.AnswerAlways(gateRoute, practice::Server::Answer());
        up = IsPlaying() ? up + 1 : 0;
        if (up != 2) return;
        server.Drop();
        server.AnswerAlways(gateRoute, R"({"code":2001})");
        refused = 10;
    };
    const auto crash = [this](Node) {
        server.Drop();
        return "";
    };
    const auto buy = [this] { Buy(); };
    const auto close = [this] {
        server.gate.refuses = true;
        server.Drop();
    };
    const struct {
        const char *name;
        Step begin, everySecond;
        std::size_t inFirstMinute, inTenMinutes; // complete logins of one game, at most
    } troubles[] = {
        {"sessions end after two seconds", drop, dropEarly, 4, 10},
        {"the same, and the player taps all the time", drop, dropAndTap, 7, 60},
        {"refused logins, and the player taps all the time", Cut(dataRoute, R"({"code":500})"), answer, 7, 60},
        {"a network that comes and goes", flap, flap, 7, 60},
        {"the gate has no server until the next one has crashed", drop, dropAndRefuse, 4, 10},
        {"a process crashes at each login", Cut(dataRoute, crash), {}, 4, 10},
        {"error pages instead of the login's data", Cut(dataRoute, "<html>"), {}, 4, 10},
        {"data that never come", Cut(dataRoute, ""), {}, 1, 1},
        {"error pages instead of replies to commands", Break(purchaseRoute, "<html>"), buy, 0, 9},
        {"commands without a reply", Break(purchaseRoute, ""), buy, 0, 7},
        {"no server can be reached", close, {}, 0, 0},
        {"maintenance, says the gate", Cut(gateRoute, R"({"code":2002})"), {}, 0, 0},
        {"maintenance, says the connector", Cut(entryRoute, R"({"code":2002})"), {}, 0, 0},
        {"maintenance, says the end of the login", Cut(dataRoute, R"({"code":2002})"), {}, 2, 10},
        {"no server has time", Cut(dataRoute, R"({"code":2001})"), {}, 4, 10},
    };
    EnterGame();
    button.SetButtonActions([this] { Ask(&button, RequestManager::PurchaseItem("111", 1)); });
    for (const auto &[name, begin, everySecond, inFirstMinute, inTenMinutes] : troubles) {
        time.Advance(101); // a long session, without open commands
        const std::size_t before = Logins();
        begin();
        for (int second = 1; second <= 600; ++second) {
            if (everySecond) everySecond();
            time.Advance(1);
            if (second == 60) EXPECT_LE(Logins() - before, inFirstMinute) << name;
        }
        EXPECT_LE(Logins() - before, inTenMinutes) << name;
        for (const char *route : {gateRoute, entryRoute, dataRoute, purchaseRoute})
            server.AnswerAlways(route, practice::Server::Answer());
        server.gate.refuses = false;
        answer();
        EXPECT_TRUE(PassUntil(IsPlaying, 181)) << name;
    }
}

// The servers are well again at once.
TEST_F(TroubleTest, TheLoginsAfterABreakdownAreSpreadOverAFewSeconds) {
    EnterGame();
    std::vector<double> waits;
    for (int player = 0; player < 20; ++player) {
        time.Advance(61);
        const std::size_t before = Logins();
        const double begin = FrameLoop::Now();
        server.Drop();
        ASSERT_TRUE(PassUntil([&] { return Logins() > before; }, 7));
        waits.push_back(FrameLoop::Now() - begin);
        ASSERT_TRUE(PassUntil(IsPlaying));
    }
    const auto [least, most] = std::ranges::minmax(waits);
    EXPECT_GT(most - least, 3);
}

TEST_F(TroubleTest, WhoeverDoesSomethingNeedsNoPause) {
    EnterGame();
    const auto &network = *NetworkConnectionManager::Instance();
    const auto breakOften = [&] {
        for (int session = 0; session < 4; ++session) {
            ASSERT_TRUE(PassUntil(IsPlaying, 200));
            time.Advance(15);
            server.Drop();
            time.Advance(1);
        }
        time.Advance(8);
        ASSERT_FALSE(ProtocolClient::HasConnection());
    };
    breakOften();
    EXPECT_TRUE(network.IsConnectionProblemOverlayVisible());
    std::size_t before = Logins();
    Tap(network._warningOverlay->_reconnectButton);
    EXPECT_EQ(Logins(), before + 1);
    EXPECT_FALSE(network._warningOverlay->_reconnectButton->isVisible());
    breakOften();
    before = Logins();
    button.SetButtonActions([this] { Ask(&button, RequestManager::PurchaseItem("111", 1)); });
    Tap(&button);
    EXPECT_EQ(Logins(), before + 1);
    breakOften();
    before = Logins();
    button.SetButtonActions([] { // the new session also ends the attempts to join rooms of the chat
        ChatManager::SetCurrentActiveChatChannel(ChatChannel::Type::Kingdom);
    });
    Tap(&button);
    EXPECT_EQ(Logins(), before + 1);
    breakOften();
    before = Logins();
    GameManager::Instance()->OnApplicationPause(true);
    GameManager::Instance()->OnApplicationPause(false);
    time.Advance(1);
    EXPECT_EQ(Logins(), before + 1);
    ASSERT_TRUE(PassUntil(IsPlaying));
    time.Advance(300);
    EXPECT_EQ(Logins(), before + 1) << "the pause has ended, too";

    Cut(dataRoute, "<html>")(); // now the login itself pauses
    ASSERT_TRUE(
        PassUntil([&] { return Logins() > before + 1 && network._warningOverlay->_reconnectButton->isVisible(); }));
    before = Logins();
    server.AnswerAlways(dataRoute, practice::Server::Answer());
    Tap(network._warningOverlay->_reconnectButton);
    EXPECT_TRUE(PassUntil(IsPlaying, 10));
    time.Advance(300);
    EXPECT_EQ(Logins(), before + 1);
    EXPECT_FALSE(network.IsConnectionProblemOverlayVisible());
}

TEST_F(TroubleTest, WhoTapsWhileTheConnectionIsLostLearnsWhyNothingHappens) {
    EnterGame();
    const auto &problem = NetworkConnectionManager::Instance()->_warningOverlay;
    for (int session = 0; session < 3; ++session) { // so that the pause is long
        ASSERT_TRUE(PassUntil(IsPlaying, 60));
        server.Drop();
        time.Advance(1);
    }
    ASSERT_TRUE(problem->_reconnectButton->isVisible());
    const QRectF place = problem->_reconnectButton->mapRectToScene(problem->_reconnectButton->boundingRect());
    button.SetButtonActions([this] { Ask(&button, RequestManager::PurchaseItem("111", 1)); });
    Tap(&button);
    time.Advance(0.5);
    const auto *notice = UINotification::Instance()->_notification.Get();
    ASSERT_TRUE(notice->isVisible());
    EXPECT_FALSE(notice->mapRectToScene(notice->boundingRect()).intersects(place)) << "the notice is covered";
    EXPECT_FALSE(problem->_reconnectButton->isVisible()) << "the game connects as soon as it may";
}

TEST_F(TroubleTest, WhoeverComesBackDuringALoginNeedsNoPause) {
    EnterGame();
    for (const bool toGame : {false, true}) {
        Cut(dataRoute, "<html>")();
        time.Advance(60);
        server.AnswerAlways(dataRoute, practice::Server::Answer());
        const std::size_t before = Logins();
        if (toGame) {
            emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        } else {
            Reachability::Current().Set(Reachability::Status::Offline); // a tunnel
            Reachability::Current().Set(Reachability::Status::NetVerified);
        }
        time.Advance(2);
        EXPECT_EQ(Logins(), before + 1) << toGame;
        ASSERT_TRUE(PassUntil(IsPlaying));
        time.Advance(61);
    }
}

TEST_F(TroubleTest, ServersThatRespondAgainNeedNoLogin) {
    EnterGame();
    for (int session = 0; session < 3; ++session) { // so that the pause is long
        server.Drop();
        ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }, 60));
        ASSERT_TRUE(PassUntil(IsPlaying));
    }
    const std::size_t before = Logins();
    const auto &network = *NetworkConnectionManager::Instance();
    server.connector.silent = true;
    ASSERT_TRUE(PassUntil([&] { return network.IsConnectionProblemOverlayVisible(); }));
    server.connector.silent = false;
    EXPECT_TRUE(PassUntil([&] { return !network.IsConnectionProblemOverlayVisible(); }, 15));
    time.Advance(200);
    EXPECT_EQ(Logins(), before);
}

// When the line is back, what was sent in the tunnel may still arrive.
TEST_F(TroubleTest, ACommandWithoutAReplyIsNotSentAgainInATunnel) {
    EnterGame();
    server.AnswerAlways(purchaseRoute, "");
    Buy();
    Reachability::Current().Set(Reachability::Status::Offline);
    for (int second = 0; second < 150; ++second) {
        time.Advance(1);
        Buy();
    }
    EXPECT_EQ(server.Received(purchaseRoute).size(), 1u);
}

// On the way to work, a phone moves from one network to the next.
TEST_F(TroubleTest, AnotherNetworkNeedsNoPause) {
    EnterGame();
    for (int network = 0; network < 5; ++network) {
        time.Advance(10);
        const std::size_t before = Logins();
        SecureChannel::ownAddress = QHostAddress("192.0.2.1"); // the device doesn't have it
        const double begin = FrameLoop::Now();
        ASSERT_TRUE(PassUntil([&] { return Logins() > before; }));
        EXPECT_LT(FrameLoop::Now() - begin, 1.5) << network;
        SecureChannel::ownAddress.clear();
        ASSERT_TRUE(PassUntil(IsPlaying));
    }
}

// Whoever has left the game shows no trouble of the servers.
TEST_F(TroubleTest, ShortVisitsDoNotMakeThePausesLonger) {
    EnterGame();
    for (int visit = 0; visit < 5; ++visit) {
        GameManager::Instance()->OnApplicationPause(true);
        server.gate.refuses = true; // for a moment
        GameManager::Instance()->OnApplicationPause(false);
        time.Advance(1);
        server.gate.refuses = false;
        time.Advance(8);
        ASSERT_TRUE(IsPlaying()) << visit;
    }
}

} // namespace
