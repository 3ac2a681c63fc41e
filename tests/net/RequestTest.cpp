#include "GameScene.h"
#include "net/RequestManager.h"
#include "session/PomeloManager.h"
#include "state/Game.h"
#include "state/User.h"
#include <boost/json/serialize.hpp>

namespace {

struct RequestTest : GameScene {
    std::optional<Response> response;

    static Routine<> Ask(RequestTest *test, json::object body) {
        test->response = co_await RequestManager::Command("city.cityHandler.test", body);
    }
    Response Answer(const char *reply) {
        server.AnswerOnce("city.cityHandler.test", reply);
        StartRoutine(Ask(this, {}));
        time.Advance(0.1);
        return response.value_or(Response());
    }
    std::string SignInKeys(const LoginParams &login) {
        const auto &entries = server.Received("connector.entryHandler.entry");
        PomeloManager::Instance()->InitGame(login);
        EXPECT_TRUE(PassUntil([&, count = entries.size()] { return entries.size() > count; }));
        json::object keys;
        for (const auto &[key, value] : Node(entries.back()).Members())
            if (keys.size() > 0 || key == "loginType" || key == "startNewAccount") keys[key] = value;
        return json::serialize(keys);
    }
};

TEST_F(RequestTest, RepliesFillTheResponseAndAddPower) {
    EnterGame();
    const std::int64_t power = Game::m_User->Power;
    int refreshes = 0;
    const Subscription counting = Response::UpdatePower.Subscribe([&] { ++refreshes; });
    EXPECT_TRUE(Answer(R"({"code":200,"msg":{"addPower":120}})").IsOk());
    EXPECT_EQ(Game::m_User->Power, power + 120);
    EXPECT_EQ(refreshes, 1);

    EXPECT_EQ(ConvertJson::ToString(Answer(R"({"code":500,"msg":"why"})").Message()), "why");
    EXPECT_EQ(response->Code(), Response::FAIL);
    EXPECT_EQ(Answer(R"({"msg":{}})").Code(), 0);
    EXPECT_FALSE(Answer(R"({"code":200})").Message()["anything"]);

    server.Drop();
    time.Advance(0);
    EXPECT_EQ(Answer(R"({"code":200})").Code(), 0) << "without a connection there is no answer";
}

TEST_F(RequestTest, NobodyWaitsForEver) {
    EnterGame();
    server.AnswerOnce("city.messagesHandler.getReports", "");
    const Routine<Response> asked = RequestManager::Request("city.messagesHandler.getReports");
    time.Advance(RequestManager::longestWait - 1);
    EXPECT_FALSE(asked.IsDone());
    time.Advance(2);
    EXPECT_TRUE(asked.IsDone()) << "the player can ask again";
}

TEST_F(RequestTest, ALoginCarriesTheKeysOfOneKindOnly) {
    EnterGame();
    LoginParams login;
    login.SetForEmailSignIn("ann@example.com", "secret");
    login.SetGoogleInfo("g1", "token");
    EXPECT_EQ(SignInKeys(login), R"({"loginType":"googlePlay","loginId":"g1","accessToken":"token"})");
    EXPECT_EQ(SignInKeys({}), "{}") << "a retry or a restart signs in with the device alone";
}

} // namespace
