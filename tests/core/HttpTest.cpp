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

TEST_F(HttpTest, ReadsAWholeReplyInWhateverWayItIsSent) {
    const QByteArray inTwoParts = QByteArray::fromHex("1f8b0800000000000203cbcc53284e2d4b2d4acc51000082813c000b000000"
                                                      "1f8b08000000000002032b482c2a290600fea7406905000000");
    WebServer server; // also sends the length of what it writes
    server.replies = {{"200 OK\r\nContent-Encoding: gzip", inTwoParts},
                      {"200 OK\r\nTransfer-Encoding: chunked", "d\r\nseveral parts\r\n0\r\n\r\n"}};
    for (const char *text : {"in several parts", "several parts"}) {
        std::optional<Http::Reply> reply;
        routine::Owner owner;
        owner.Start(Fetch(Http::Request(server.Address()), &reply));
        WaitFor([&] { return reply.has_value(); });
        EXPECT_TRUE(reply->IsOk()) << reply->error.toStdString();
        EXPECT_EQ(reply->body, text);
    }
}
