#include "Network.h"
#include "core/device/HTTPRequestManager.h"

using HttpTest = NetworkTest;

TEST_F(HttpTest, TellsExactlyOneOutcome) {
    WebServer server;
    server.replies = {{"200 OK", "größer"}, {"200 OK", ""}, {"404 Not Found", "no such thing"}};
    QStringList replies, errors;
    const auto onReply = [&](const QString &text) { replies.append(text); };
    const auto onError = [&](const QString &text) { errors.append(text); };

    HTTPRequestManager::GET(server.Address(), {{"X-Key", "abc"}}, onReply, onError);
    WaitFor([&] { return replies.size() == 1; });
    EXPECT_EQ(replies[0], "größer");
    EXPECT_TRUE(server.requests[0].startsWith("GET / "));
    EXPECT_TRUE(server.requests[0].toLower().contains("x-key: abc\r\n"));

    HTTPRequestManager::POST(server.Address(), {{"q", "1 + 1 & more"}, {"target", "ü"}}, {}, onReply, onError);
    WaitFor([&] { return replies.size() == 2; });
    EXPECT_EQ(replies[1], "");
    EXPECT_TRUE(server.requests[1].endsWith("\r\n\r\nq=1%20%2B%201%20%26%20more&target=%C3%BC"));

    HTTPRequestManager::GET(server.Address(), {}, onReply, onError);
    WaitFor([&] { return !errors.isEmpty(); });
    EXPECT_FALSE(errors[0].isEmpty());
    EXPECT_EQ(replies.size(), 2);
}

static Routine<> Fetch(Http::Request request, std::optional<Http::Reply> *reply) {
    *reply = co_await Http::Send(request);
}

TEST_F(HttpTest, GivesUpWhenTheTimeIsOver) {
    WebServer server;
    std::optional<Http::Reply> reply;
    routine::Owner owner;
    Http::Request request(server.Address());
    request.timeOut = 5;
    owner.Start(Fetch(request, &reply));
    WaitFor([&] { return !server.requests.isEmpty(); });
    time.Advance(4.9);
    EXPECT_FALSE(reply);
    time.Advance(0.2);
    ASSERT_TRUE(reply);
    EXPECT_TRUE(reply->failure == Http::Failure::TimedOut);

    server.replies = {{"200 OK", "text"}};
    owner.Start(Fetch(Http::Request(server.Address(), "HEAD"), &reply));
    WaitFor([&] { return owner.IsIdle(); });
    EXPECT_EQ(reply->headers["etag"], "\"7\"");
}
