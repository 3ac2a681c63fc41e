#include "practice/Server.h"
#include "net/protocol/SecureChannel.h"
#include "platform/FrameLoop.h"
#include "practice/Armies.h"
#include "practice/Certificate.h"
#include "practice/MemoryChannel.h"
#include "practice/Routes.h"
#include <QWebSocketServer>

using namespace protocol;

namespace practice {

namespace {
constexpr double heartbeatInterval = 5; // clients count a connection as lost after 15 s without one
constexpr std::size_t keptBodies = 500;

// Frequent events are sent as numbers, like the routes.
constexpr std::string_view frequentEvents[] = {"onRefreshResources", "onRefreshPower", "onRefreshGold"};
} // namespace

class Server::Session final : public Channel::Listener {
  public:
    Session(Server &server, const Endpoint &endpoint) : server_(server), endpoint_(endpoint) {}

    std::unique_ptr<Channel> channel; // null after the end
    bool ready = false;               // the client has acknowledged the handshake

    void Send(const QByteArray &bytes, double work = 0) {
        if (!channel || endpoint_.silent) return;
        const double delay = endpoint_.delay + work;
        delay > 0 ? sending_.Start(ISendLate(bytes, delay)) : channel->Send(bytes);
    }

    void Received(const QByteArray &bytes) override {
        try {
            std::string_view rest(bytes.constData(), bytes.size());
            while (channel && !rest.empty()) Take(TakePackage(rest));
        } catch (const Malformed &error) {
            qWarning("Practice server: %s", error.what());
            channel.reset();
        }
    }

    void Closed(const QString &) override {
        channel.reset();
        heartbeat_.Cancel();
    }

  private:
    void Take(const Package &package) {
        if (package.type == PackageType::Handshake && !ready) {
            const json::object answer{{"code", 200},
                                      {"sys", {{"heartbeat", heartbeatInterval}, {"dict", server_.dictionary_}}}};
            Send(MakePackage(PackageType::Handshake, ToText(answer)));
        } else if (package.type == PackageType::HandshakeAck && !ready) {
            ready = true;
            AnswerHeartbeat();
        } else if (package.type == PackageType::Heartbeat && ready) {
            AnswerHeartbeat();
        } else if (package.type == PackageType::Data && ready) {
            const Message request = ReadMessage(package.body, server_.routes_);
            const JsonPtr body = ParseJson(request.body);
            if (!body || request.route.empty()) throw Malformed("a request without a route or a JSON body");
            const std::string reply = server_.Reply(endpoint_, request.route, body);
            if (request.type == MessageType::Request && !reply.empty())
                Send(MakeData({MessageType::Response, request.id, {}, reply}, server_.routes_), endpoint_.work);
        } else {
            throw Malformed("a package out of turn");
        }
    }

    Routine<> ISendLate(QByteArray bytes, double delay) {
        co_await Seconds(delay);
        if (channel) channel->Send(bytes);
    }

    void AnswerHeartbeat() {
        heartbeat_ = FrameLoop::After(heartbeatInterval, [this] { Send(MakePackage(PackageType::Heartbeat)); });
    }

    Server &server_;
    const Endpoint &endpoint_;
    FrameLoop::Pending heartbeat_;
    routine::Owner sending_;
};

Server::Server() {
    int number = 0;
    for (const std::string_view route : Routes::Names()) dictionary_[route] = ++number;
    for (const std::string_view event : frequentEvents) dictionary_[event] = ++number;
    routes_ = RouteNumbers(json::value(dictionary_));
}

Server::~Server() {
    if (inMemory_) Channel::SetOpener(nullptr);
}

void Server::Listen(int gatePort) {
    ListenAt(gate, gatePort);
    ListenAt(connector, 0);
    ActivateNeighbours();
}

void Server::ActivateNeighbours() {
    ScheduleNeighbourActions(*this);
    ScheduleWarActions(*this);
}

void Server::ListenAt(Endpoint &endpoint, int port) {
    auto listener = std::make_unique<QWebSocketServer>("practice", QWebSocketServer::SecureMode);
    listener->setSslConfiguration(ServerConfiguration());
    if (!listener->listen(QHostAddress::LocalHost, static_cast<quint16>(port)))
        throw std::runtime_error("The practice server cannot listen on port " + std::to_string(port) + ": "
                                 + listener->errorString().toStdString() + ". Is another game running?");
    endpoint.port = listener->serverPort();
    QObject::connect(listener.get(), &QWebSocketServer::newConnection, [this, &endpoint, from = listener.get()] {
        while (QWebSocket *socket = from->nextPendingConnection()) {
            Session &session = Accept(endpoint);
            session.channel = std::make_unique<SecureChannel>(socket, session);
            if (endpoint.refuses) session.channel.reset();
        }
    });
    listeners_.push_back(std::move(listener));
}

void Server::ListenInMemory() {
    inMemory_ = true;
    Channel::SetOpener([this](const QString &, int port, Channel::Listener &client) {
        const Endpoint *endpoint = port == gate.port ? &gate : port == connector.port ? &connector : nullptr;
        if (!endpoint || endpoint->refuses) return MemoryChannel::Refuse(client);
        Session &session = Accept(*endpoint);
        auto [here, there] = MemoryChannel::Connect(client, session);
        session.channel = std::move(there);
        return std::move(here);
    });
}

Server::Session &Server::Accept(const Endpoint &endpoint) {
    std::erase_if(sessions_, [](const auto &session) { return !session->channel; });
    return *sessions_.emplace_back(std::make_unique<Session>(*this, endpoint));
}

std::string Server::Reply(const Endpoint &endpoint, std::string_view name, const JsonPtr &body) {
    std::deque<JsonPtr> &bodies = received_[std::string(name)];
    bodies.push_back(body);
    if (bodies.size() > keptBodies) bodies.pop_front();

    if (const auto replaced = answers_.find(name); replaced != answers_.end()) {
        Answers &answers = replaced->second;
        if (!answers.once.empty()) {
            const Answer answer = std::move(answers.once.front());
            answers.once.pop_front();
            return answer(body);
        }
        if (answers.always) return answers.always(body);
    }
    std::string reason = "The practice server knows no route " + std::string(name);
    const bool isMetric = name.find(".trackingHandler.") != name.npos; // clients send them to the gate, too
    const bool isRightEndpoint = isMetric || (&endpoint == &gate) == name.starts_with("gate.");
    try {
        if (const Route *route = isRightEndpoint ? Routes::Find(name) : nullptr)
            return ToText(route->answer(*this, body));
    } catch (const std::exception &error) {
        reason = std::string(name) + ": " + error.what();
    }
    qWarning("%s", reason.c_str());
    return ToText(Failure(reason));
}

bool Server::AnswerAlways(const QString &option) {
    const QString route = option.section('=', 0, 0), reply = option.section('=', 1);
    if (route.isEmpty() || !ParseJson(reply.toStdString())) return false;
    AnswerAlways(route.toStdString(), reply.toStdString());
    return true;
}

void Server::Push(std::string_view event, std::string_view body) {
    const QByteArray bytes = MakeData({MessageType::Push, 0, event, body}, routes_);
    for (const auto &session : sessions_)
        if (session->ready) session->Send(bytes);
}

void Server::Schedule(const std::string &job, double seconds, std::function<void()> finish) {
    jobs[job] = {FrameLoop::Now() + seconds, std::move(finish),
                 FrameLoop::After(seconds, [this, job] { FinishJob(job); })};
}

void Server::ScheduleAt(const std::string &job, DateTime end, std::function<void()> finish) {
    constexpr double longest = 60, late = 0.01; // never early: what is renewed at that time would end at once
    const double left = ToSeconds(end - FrameLoop::UtcNow()) + late;
    Schedule(job, left, finish);
    if (left > longest)
        jobs[job].pending = FrameLoop::After(longest, [this, job, end, finish] { ScheduleAt(job, end, finish); });
}

void Server::FinishJob(const std::string &job) {
    if (const auto ended = jobs.extract(job)) ended.mapped().finish();
}

void Server::Kick() {
    for (const auto &session : sessions_) session->Send(MakePackage(PackageType::Kick));
    Drop();
}

void Server::Drop() {
    for (const auto &session : sessions_) session->channel.reset();
}

void Server::SendBytes(const QByteArray &bytes) {
    for (const auto &session : sessions_) session->Send(bytes);
}

const std::deque<JsonPtr> &Server::Received(std::string_view route) { return received_[std::string(route)]; }

} // namespace practice
