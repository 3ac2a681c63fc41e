// A small game server for practice and tests: it speaks the real protocol and shows a sample world (assets/practice).
// It stands where the game servers stand: a gate, and the connector that the gate sends the client to.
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
    // Gives the text of the whole reply; an empty one is no reply at all.
    using Answer = std::function<std::string(Node body)>;

    Server();
    ~Server();

    // Secure WebSockets on the loopback address. Port 0 takes a free one. Throws std::runtime_error when it is taken.
    // The client must trust CertificateFile() (Certificate.h). The neighbours are awake.
    void Listen(int gatePort = 3015);
    // Whatever this process connects to from now on is this server, without sockets.
    void ListenInMemory();
    void WakeNeighbours(); // who chat, ask for help, rally and raid from now on

    struct Door {
        int port;
        bool refuses = false; // no connection
        bool silent = false;  // a connection on which the server says nothing, open ones included
    };
    Door gate{3015}, connector{3050};

    // What to answer instead of the sample world's own reply. Those for once go first, in their order.
    void AnswerOnce(std::string_view route, Answer answer) {
        answers_[std::string(route)].once.push_back(std::move(answer));
    }
    void AnswerOnce(std::string_view route, std::string reply) { AnswerOnce(route, Always(std::move(reply))); }
    void AnswerAlways(std::string_view route, Answer answer) {
        answers_[std::string(route)].always = std::move(answer);
    }
    void AnswerAlways(std::string_view route, std::string reply) { AnswerAlways(route, Always(std::move(reply))); }
    // The same from a start option, "ROUTE=JSON". False when it is none.
    bool AnswerAlways(const QString &option);

    // To every client that has entered.
    void Push(std::string_view event, std::string_view body);
    void Kick();
    void Drop(); // closes the connections without a word
    void SendBytes(const QByteArray &bytes);

    // The bodies that came on a route, the last few hundred of them.
    const std::deque<JsonPtr> &Received(std::string_view route);

    World world;
    Accounts accounts;

    // What takes time in the sample world, by the name that the client gives its timer: "upgrade", "train" …
    struct Job {
        double end; // by FrameLoop::Now
        std::function<void()> finish;
        FrameLoop::Pending pending;
        int TimeLeft() const { return static_cast<int>(std::lround(end - FrameLoop::Now())); }
    };
    std::map<std::string, Job, std::less<>> jobs;
    void Start(const std::string &job, double seconds, std::function<void()> finish); // again: a new end
    // What windows count down to by the clock: it ends on time also when the computer has slept meanwhile.
    void StartUntil(const std::string &job, DateTime end, std::function<void()> finish);
    void Finish(const std::string &job); // nothing when it does not run

  private:
    class Session;
    struct Answers {
        std::deque<Answer> once;
        Answer always;
    };

    static Answer Always(std::string reply) {
        return [reply = std::move(reply)](Node) { return reply; };
    }
    void ListenAt(Door &door, int port);
    Session &Accept(const Door &door);
    std::string Reply(const Door &door, std::string_view route, const JsonPtr &body);

    protocol::RouteNumbers routes_;
    json::object dictionary_;
    std::map<std::string, Answers, std::less<>> answers_;
    std::map<std::string, std::deque<JsonPtr>, std::less<>> received_;
    std::vector<std::unique_ptr<Session>> sessions_;
    std::vector<std::unique_ptr<QWebSocketServer>> listeners_;
    bool inMemory_ = false;
};

} // namespace practice
