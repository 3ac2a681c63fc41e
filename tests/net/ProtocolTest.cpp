#include "TestMain.h"
#include "net/ProtocolClient.h"
#include "net/protocol/SecureChannel.h"
#include "platform/Files.h"
#include "practice/Certificate.h"
#include "practice/Server.h"
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QFileInfo>

using namespace protocol;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ProtocolTest : GameTest {
    practice::Server server;
    std::unique_ptr<ProtocolClient> client;
    std::string connected; // "yes", or why not
    std::vector<bool> closures;
    std::vector<JsonPtr> replies;

    ProtocolTest() { server.ListenInMemory(); }

    Routine<> Connecting(int port) {
        connected.clear();
        client =
            std::make_unique<ProtocolClient>("127.0.0.1", port, [this](bool kicked) { closures.push_back(kicked); });
        try {
            co_await client->Connect();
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
    // None when no reply came.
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

// The one test with real sockets. It waits for their events, never for a time.
TEST_F(ProtocolTest, RefusesCertificatesThatItDoesNotTrust) {
    Channel::SetOpener(nullptr);
    server.Listen(0);
    const auto connect = [&] {
        StartRoutine(Connecting(server.gate.port));
        for (const QDeadlineTimer limit(10'000); connected.empty() && !limit.hasExpired(); time.Advance(0))
            QCoreApplication::processEvents();
        return connected;
    };
    EXPECT_THAT(connect(), testing::HasSubstr("certificate"));
    ASSERT_TRUE(SecureChannel::Trust(practice::CertificateFile()));
    EXPECT_EQ(connect(), "yes");
    EXPECT_EQ(QFileInfo(Files::InDataFolder("practice.key")).permissions() & (QFile::ReadGroup | QFile::ReadOther), 0);
}

} // namespace
