// A small game server for practice and tests: it speaks the real protocol and shows a practice world (assets/practice).
// Like the game servers, it consists of a gate and the connector to which the gate sends the client.
//
//     practice::Server server;
//     server.ListenInMemory();                                    // a test; play calls Listen() instead
//     server.AnswerOnce("gate.gateHandler.queryEntry", R"({"code":2001})");
//     … the client logs in, time.Advance(3) …
//     server.Push("onRefreshGold", R"({"gold":{"amount":500}})");
//     EXPECT_EQ(server.Received("connector.entryHandler.entry").size(), 1);
#pragma once
#include "net/protocol/Channel.h"
#include "net/protocol/Package.h"
#include "platform/FrameLoop.h"
#include "practice/Accounts.h"
#include <cmath>
#include <deque>

class QWebSocketServer;

namespace practice {

class Server {
  public:
    // Returns the text of the whole reply; if it is empty, the server doesn't reply.
    using Answer = std::function<std::string(Node body)>;

    Server();
    ~Server();

    // Listens for secure WebSockets on the loopback address and wakes the neighbours. Port 0 takes a free one; a taken
    // one throws std::runtime_error. The client must trust CertificateFile() (Certificate.h).
    void Listen(int gatePort = 3015);
    // From now on, all connections of this process lead to this server, without sockets.
    void ListenInMemory();
    void ActivateNeighbours(); // from now on, they chat, ask for help, rally and raid

    struct Endpoint {
        int port;
        bool refuses = false; // accepts no connection
        bool silent = false;  // sends nothing, not even on open connections
        double delay = 0;     // seconds that its messages take
        double work = 0;      // seconds until it replies to a request; its heartbeats go on
    };
    Endpoint gate{3015}, connector{3050};

    // Replace the practice world's own replies. One-time answers come first, in their order.
    void AnswerOnce(std::string_view route, Answer answer) {
        answers_[std::string(route)].once.push_back(std::move(answer));
    }
    void AnswerOnce(std::string_view route, std::string reply) { AnswerOnce(route, Always(std::move(reply))); }
    void AnswerAlways(std::string_view route, Answer answer) {
        answers_[std::string(route)].always = std::move(answer);
    }
    void AnswerAlways(std::string_view route, std::string reply) { AnswerAlways(route, Always(std::move(reply))); }
    // The same from an option, "ROUTE=JSON". False if it has another form.
    bool AnswerAlways(const QString &option);

    // To every client that has connected.
    void Push(std::string_view event, std::string_view body);
    void Push(std::string_view event, json::object body) { Push(event, std::string_view(ToText(std::move(body)))); }
    void Kick();
    void Drop(); // closes the connections without a message
    void SendBytes(const QByteArray &bytes);

    // The last few hundred request bodies of a route.
    const std::deque<JsonPtr> &Received(std::string_view route);

    World world;
    Accounts accounts;

    // Timed jobs of the practice world. Those with a timer in the client have its name: "upgrade", "train" …
    struct Job {
        double end; // by FrameLoop::Now
        std::function<void()> finish;
        FrameLoop::Pending pending;
        int TimeLeft() const { return static_cast<int>(std::lround(end - FrameLoop::Now())); }
    };
    std::map<std::string, Job, std::less<>> jobs;
    void Schedule(const std::string &job, double seconds, std::function<void()> finish); // or restarts it
    // For ends that windows count down to by the clock: on time even if the computer has slept meanwhile.
    void ScheduleAt(const std::string &job, DateTime end, std::function<void()> finish);
    void FinishJob(const std::string &job); // no effect if it isn't running

  private:
    class Session;
    struct Answers {
        std::deque<Answer> once;
        Answer always;
    };

    static Answer Always(std::string reply) {
        return [reply = std::move(reply)](Node) { return reply; };
    }
    void ListenAt(Endpoint &endpoint, int port);
    Session &Accept(const Endpoint &endpoint);
    std::string Reply(const Endpoint &endpoint, std::string_view route, const JsonPtr &body);

    protocol::RouteNumbers routes_;
    json::object dictionary_;
    std::map<std::string, Answers, std::less<>> answers_;
    std::map<std::string, std::deque<JsonPtr>, std::less<>> received_;
    std::vector<std::unique_ptr<Session>> sessions_;
    std::vector<std::unique_ptr<QWebSocketServer>> listeners_;
    bool inMemory_ = false;
};

} // namespace practice
