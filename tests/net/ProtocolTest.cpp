#include "TestMain.h"
#include "core/DebugVariables.h"
#include "net/ProtocolClient.h"
#include "net/protocol/SecureChannel.h"
#include "platform/DeviceSleep.h"
#include "platform/Files.h"
#include "platform/QtInternals.h"
#include "practice/Certificate.h"
#include "practice/Server.h"
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QFileInfo>
#include <QSslSocket>

using namespace protocol;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ProtocolTest : GameTest {
    practice::Server server;
    std::string connected; // "yes" or the reason why not
    std::vector<bool> closures;
    std::vector<JsonPtr> replies;
    std::unique_ptr<ProtocolClient> client; // its destructor answers open requests

    ProtocolTest() { server.ListenInMemory(); }

    Routine<> Connecting(int port, double patience = ProtocolClient::HeartbeatTimeout) {
        connected.clear();
        client =
            std::make_unique<ProtocolClient>("127.0.0.1", port, [this](bool kicked) { closures.push_back(kicked); });
        try {
            co_await client->Connect(patience);
            connected = "yes";
        } catch (const std::exception &error) {
            connected = error.what();
        }
    }
    std::string Connect(int port) {
        StartRoutine(Connecting(port));
        time.Advance(0);
        return connected;
    }
    // Empty if no reply came.
    Node Ask(std::string_view route, std::string_view body = "{}") {
        replies.emplace_back();
        client->Request(route, ParseJson(body)->get_object(), [this](const JsonPtr &reply) { replies.back() = reply; });
        time.Advance(0);
        return replies.back();
    }
};

TEST_F(ProtocolTest, LogsInThroughTheGateAndTheConnector) {
    ASSERT_EQ(Connect(server.gate.port), "yes");
    const Node entry = Ask("gate.gateHandler.queryEntry", R"({"configMd5Json":"EMPTY"})");
    EXPECT_TRUE(entry["config"].IsObject());
    const std::string known = R"({"configMd5Json":)" + ToText(*entry["configMd5Json"]) + "}";
    EXPECT_FALSE(Ask("gate.gateHandler.queryEntry", known)["config"]);
    server.world.configuration["landmarkRadius"] = 6;
    EXPECT_EQ(ToText(*Ask("gate.gateHandler.queryEntry", known)["config"]), R"({"landmarkRadius":6})");

    ASSERT_EQ(Connect(ConvertJson::ToInt32(entry["port"])), "yes");
    EXPECT_TRUE(Ask("connector.entryHandler.entry")["msg"]["user"]["name"]);
    EXPECT_TRUE(Ask("city.cityHandler.initGame")["msg"]["player"]["gold"]);
    for (const char *route : {"city.cityHandler.postInitGame", "city.trackingHandler.gameStart",
                              "city.cityHandler.getFaq", "chat.chatHandler.joinChannel"})
        EXPECT_EQ(ConvertJson::ToInt32(Ask(route)["code"]), 200) << route;
    EXPECT_EQ(ConvertJson::ToInt32(Ask("city.cityHandler.fly")["code"]), 500);
}

TEST_F(ProtocolTest, ToldAnswersGoFirst) {
    Connect(server.connector.port);
    server.AnswerAlways("city.cityHandler.getFaq", "[0]");
    server.AnswerOnce("city.cityHandler.getFaq", [](Node body) { return "[" + ToText(*body["n"]) + "]"; });
    server.AnswerOnce("city.cityHandler.getFaq", "");
    EXPECT_EQ(ToText(*Ask("city.cityHandler.getFaq", R"({"n":7})")), "[7]");
    EXPECT_FALSE(Ask("city.cityHandler.getFaq"));
    EXPECT_EQ(ToText(*Ask("city.cityHandler.getFaq")), "[0]");
    EXPECT_EQ(server.Received("city.cityHandler.getFaq").size(), 3);
}

TEST_F(ProtocolTest, EachRequestGetsItsOwnReply) {
    Connect(server.connector.port);
    server.AnswerAlways("echo", [](Node body) { return ToText(*body); });
    int right = 0;
    const int count = 20'000; // ids of one, two and three bytes
    for (int i = 0; i < count; ++i)
        client->Request("echo", {{"n", i}},
                        [&right, i](const JsonPtr &reply) { right += ConvertJson::ToInt32(Node(reply)["n"]) == i; });
    time.Advance(0);
    EXPECT_EQ(right, count);
}

TEST_F(ProtocolTest, PushesReachEveryHandlerInOrder) {
    Connect(server.connector.port);
    std::vector<std::string> heard;
    for (const char *event : {"onRefreshGold", "onSomethingRare"}) { // the first is sent as a number
        client->On(event, [&](const JsonPtr &body) { heard.push_back("first " + ToText(*body)); });
        client->On(event, [](const JsonPtr &) { throw std::runtime_error("broken handler"); });
        client->On(event, [&](const JsonPtr &) { heard.push_back("last"); });
        server.Push(event, "1");
    }
    time.Advance(0);
    EXPECT_THAT(heard, ElementsAre("first 1", "last", "first 1", "last"));
    EXPECT_THAT(ReportedErrors(), ElementsAre("broken handler", "broken handler"));

    client->On("onLast", [&](const JsonPtr &) { client.reset(); });
    client->On("onLast", [&](const JsonPtr &) { heard.push_back("heard by a client that is gone"); });
    server.Push("onLast", "1");
    server.Push("onRefreshGold", "1");
    time.Advance(0);
    EXPECT_EQ(heard.size(), 4);
}

TEST_F(ProtocolTest, HeartbeatsGoOnUntilTheServerFallsSilent) {
    Connect(server.connector.port);
    for (int i = 0; i < 60; ++i) {
        time.Advance(1);
        ASSERT_LT(client->HeartbeatAge(), 10) << i;
    }
    server.connector.silent = true;
    time.Advance(60);
    EXPECT_GT(client->HeartbeatAge(), 55);
    EXPECT_TRUE(client->IsConnected());
    EXPECT_THAT(closures, IsEmpty());
    client->RestartHeartbeat();
    EXPECT_LT(client->HeartbeatAge(), ProtocolClient::HeartbeatTimeout);
    time.Advance(ProtocolClient::HeartbeatTimeout);
    EXPECT_GE(client->HeartbeatAge(), ProtocolClient::HeartbeatTimeout) << "it has had the time to answer";
    client->RestartHeartbeat();
    Device::simulatedSleep += 60;
    EXPECT_GE(client->HeartbeatAge(), 60) << "a laptop was closed";
}

TEST_F(ProtocolTest, TellsOnceHowAConnectionEnded) {
    Connect(server.connector.port);
    server.Kick();
    time.Advance(0);
    EXPECT_THAT(closures, ElementsAre(true));
    EXPECT_THROW(client->Request("city.cityHandler.getFaq", {}, {}), std::runtime_error);

    Connect(server.connector.port);
    server.Drop();
    time.Advance(0);
    EXPECT_THAT(closures, ElementsAre(true, false));

    Connect(server.connector.port);
    client->DetachClosed();
    client->Disconnect();
    Connect(server.connector.port);
    client.reset();
    time.Advance(100);
    EXPECT_THAT(closures, ElementsAre(true, false));
}

TEST_F(ProtocolTest, ConnectingFailsInsteadOfWaitingForEver) {
    server.gate.refuses = true;
    EXPECT_EQ(Connect(server.gate.port), "Connection refused");
    server.gate = {server.gate.port, false, true};
    EXPECT_EQ(Connect(server.gate.port), "");
    time.Advance(15);
    EXPECT_EQ(connected, "The server does not answer.");
    Connect(server.gate.port);
    client.reset();
    time.Advance(0);
    EXPECT_EQ(connected, "Disconnected.");
    EXPECT_THAT(closures, IsEmpty());
}

TEST_F(ProtocolTest, SlowRoundTripsKeepNobodyOut) {
    static int sent;
    struct SlowChannel : Channel {
        void Send(const QByteArray &) override { ++sent; }
    };
    Channel::Listener *line = nullptr;
    Channel::SetOpener([&](const QString &, int, Channel::Listener &listener) {
        line = &listener;
        return std::make_unique<SlowChannel>();
    });
    for (const bool isAccepted : {false, true}) {
        StartRoutine(Connecting(server.gate.port, 60));
        if (isAccepted) line->Accepted();
        time.Advance(15);
        EXPECT_EQ(connected, isAccepted ? "" : "The server does not answer.") << "only a slow server gets more time";
    }
    Connect(server.gate.port);
    for (int roundTrip = 0; roundTrip < 3; ++roundTrip) {
        time.Advance(12);
        line->Receiving();
    }
    line->Opened();
    time.Advance(12);
    EXPECT_LT(client->HeartbeatAge(), ProtocolClient::HeartbeatTimeout);
    line->Received(MakePackage(PackageType::Handshake, R"({"code":200,"sys":{"heartbeat":3}})"));
    time.Advance(0);
    EXPECT_EQ(connected, "yes");
    sent = 0;
    time.Advance(3);
    EXPECT_EQ(sent, 0) << "a server that counts anew with each of our heartbeats comes to answer";
    time.Advance(3);
    EXPECT_EQ(sent, 1) << "before two are due, though it has not answered yet";
}

TEST_F(ProtocolTest, BadInputIsReportedOnceAndEndsWhatCannotBeTrusted) {
    const auto data = [](std::string_view body) { return MakePackage(PackageType::Data, body); };
    const auto push = [](std::string_view route, std::string_view body) {
        return MakeData({MessageType::Push, 0, route, body}, {});
    };
    const struct {
        const char *what;
        QByteArray bytes;
        bool ends;
    } cases[] = {
        {"unknown package type", QByteArray::fromHex("09000000"), true},
        {"half a header", QByteArray::fromHex("0400"), true},
        {"length beyond the end", QByteArray::fromHex("04000009") + "ab", true},
        {"second handshake", MakePackage(PackageType::Handshake, R"({"code":200})"), true},
        {"empty message", data(""), true},
        {"unknown message type", data("\x0e"), true},
        {"a client's message", MakeData({MessageType::Notify, 0, "a", "{}"}, {}), true},
        {"route beyond the end", data("\x06\x09onNews"), true},
        {"endless id", data("\x04\xff\xff\xff\xff\xff\xff"), true},
        {"reply to nothing", data("\x04\x63{}"), false},
        {"unknown route number", data("\x07\x7f\x7f{}"), false},
        {"push that is no JSON", push("onNews", "{\"a\":"), false},
    };
    for (const auto &bad : cases) {
        ASSERT_EQ(Connect(server.connector.port), "yes");
        int news = 0;
        client->On("onNews", [&](const JsonPtr &) { ++news; });
        const auto reported = ReportedErrors().size();
        closures.clear();
        server.SendBytes(bad.bytes + push("onNews", "1"));
        server.SendBytes(bad.bytes + push("onNews", "2"));
        time.Advance(0);
        EXPECT_EQ(ReportedErrors().size(), reported + 1) << bad.what;
        EXPECT_EQ(closures, std::vector<bool>(bad.ends ? 1 : 0)) << bad.what;
        EXPECT_EQ(news, bad.ends ? 0 : 2) << bad.what;
    }

    closures.clear();
    server.AnswerOnce("city.cityHandler.getFaq", "<html>");
    EXPECT_FALSE(Ask("city.cityHandler.getFaq"));
    EXPECT_TRUE(closures.empty()) << "one request has failed, not the connection";
    EXPECT_TRUE(Ask("city.cityHandler.getFaq"));
}

TEST_F(ProtocolTest, MessagesAreLoggedWithoutSecrets) {
    static QString log;
    DebugVariables::VerboseLogs = true;
    const auto print =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &text) { log += text + "\n"; });
    Connect(server.connector.port);
    log.clear();
    server.AnswerAlways("renew", R"({"code":200,"name":"Ann","qornToken":{"token" : "hidden"}})");
    Ask("renew", R"({"newUid":"hidden","password":"hid\"den\\","n":7})");
    server.AnswerAlways("redeem", R"({"code":500,"msg":"Duplicate entry 'hidden.too@example.com'"})");
    Ask("redeem", R"({"code":"hidden","countryCode":"DE","email":"hidden@example.com"})");
    server.Push("onSomethingRare", "[1]");
    time.Advance(0);
    qInstallMessageHandler(print);
    DebugVariables::VerboseLogs = false;
    EXPECT_EQ(log, R"(request 1 renew: {"newUid":"...","password":"...","n":7}
reply 1: {"code":200,"name":"Ann","qornToken":{"token":"..."}}
request 2 redeem: {"code":"...","countryCode":"DE","email":"..."}
reply 2: {"code":500,"msg":"Duplicate entry '...'"}
push that nothing handles onSomethingRare: [1]
)");
}

// The only test here with real sockets. It waits for their events, never for a fixed time.
TEST_F(ProtocolTest, SecureConnectionsNeedATrustedCertificate) {
    const auto waitFor = [this](auto done) {
        for (const QDeadlineTimer limit(10'000); !done() && !limit.hasExpired(); time.Advance(0))
            QCoreApplication::processEvents();
    };
    const auto connect = [&] {
        StartRoutine(Connecting(server.gate.port));
        waitFor([this] { return !connected.empty(); });
        return connected;
    };
    Channel::SetOpener(nullptr);
    server.Listen(0);
    EXPECT_THAT(connect(), testing::HasSubstr("certificate"));
    ASSERT_TRUE(SecureChannel::Trust(practice::CertificateFile()));
    ASSERT_EQ(connect(), "yes");
    EXPECT_EQ(QFileInfo(Files::InDataFolder("practice.key")).permissions() & (QFile::ReadGroup | QFile::ReadOther), 0);
    QSslSocket line;
    line.connectToHostEncrypted("127.0.0.1", server.gate.port);
    EXPECT_TRUE(QtInternals::AddressTimer(line)) << "this version of Qt has changed what shortens the wait";

    // What was sent before the connection ended still arrives, however long it is.
    std::size_t length = 0;
    client->On("onNews", [&](const JsonPtr &body) { length = body->get_string().size(); });
    server.AnswerOnce("gate.gateHandler.queryEntry", [this](Node) {
        server.Push("onNews", '"' + std::string(5'000'000, 'x') + '"');
        server.Kick();
        return "";
    });
    client->Request("gate.gateHandler.queryEntry", {}, {});
    time.Advance(60); // on a slow line
    waitFor([this] { return !closures.empty(); });
    EXPECT_EQ(length, 5'000'000);
    EXPECT_EQ(client->LastActivity(), FrameLoop::Now()) << "it counts as a heartbeat while it is on its way";
    EXPECT_THAT(closures, ElementsAre(true));
}

} // namespace
