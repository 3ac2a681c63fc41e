#include "net/ProtocolClient.h"
#include "core/DebugVariables.h"
#include "net/protocol/Channel.h"
#include "net/protocol/Package.h"
#include "platform/Build.h"
#include "platform/CrashLog.h"
#include "platform/DeviceSleep.h"
#include "platform/Log.h"
#include <QRegularExpression>
#include <boost/json/serialize.hpp>
#include <deque>
#include <set>

using namespace protocol;
using CrashLog::Guarded; // an exception in one handler must not stop the others or the next message

// Leaves out e-mail addresses, and the texts with which a reader of the log could sign in, pay or redeem a code as the
// player.
static void Trace(const char *kind, const Message &message) {
    if (!isDevelopmentBuild || !DebugVariables::VerboseLogs) return;
    static const QRegularExpression secret(
        R"re((password|token|key|uid|identifier|notificationid|purchasedata|receipt|signature|"code)")re"
        R"re(\s*:\s*"[^"\\]*+(\\.[^"\\]*+)*+)re",
        QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression address(R"re([^\s"',@]++@[^\s"',\\]++)re"); // also within the text of a refusal
    QString name = kind;
    if (message.id != 0) name += " " + QString::number(message.id);
    if (!message.route.empty()) name += " " + QString::fromUtf8(message.route);
    Log::InfoMax(name, QString::fromUtf8(message.body).replace(secret, R"(\1":"...)").replace(address, "..."));
}

struct ProtocolClient::Connection final : Channel::Listener, std::enable_shared_from_this<Connection> {
    QString host;
    int port;
    ProtocolClient::Closed onClosed;

    std::unique_ptr<Channel> channel;
    Completion<bool> handshake;
    FrameLoop::Pending handshakeTimeout, heartbeat;
    double heartbeatInterval = 0, patience = HeartbeatTimeout, patienceIfAccepted = 0;
    double lastHeartbeat = Device::Uptime(), lastPart = FrameLoop::Now();

    RouteNumbers routes;
    std::uint32_t lastId = 0;
    std::unordered_map<std::uint32_t, Handler> replies;
    std::map<std::string, std::deque<Handler>, std::less<>> pushes;
    std::set<std::string> reported;

    Connection(QString h, int p, ProtocolClient::Closed closed)
        : host(std::move(h))
        , port(p)
        , onClosed(std::move(closed)) {}

    static Routine<> Connect(std::shared_ptr<Connection> connection, double patience) {
        connection->patienceIfAccepted = patience;
        connection->channel = Channel::Open(connection->host, connection->port, *connection);
        connection->Receiving();
        co_await connection->handshake;
    }

    bool IsOpen() const { return channel && handshake.IsDone(); }

    void End(const QString &reason, bool kicked = false) {
        if (!channel) return;
        const auto self = shared_from_this(); // callbacks may destroy the client
        channel.reset();
        heartbeat.Cancel();
        handshakeTimeout.Cancel();
        const auto unanswered = std::exchange(replies, {});
        const auto notifyClosed = std::exchange(onClosed, nullptr);
        if (!handshake.IsDone())
            handshake.Fail(std::make_exception_ptr(std::runtime_error(reason.toStdString())));
        else if (notifyClosed)
            Guarded([&] { notifyClosed(kicked); });
        for (const auto &[id, reply] : unanswered) Guarded([&, &answer = reply] { answer(nullptr); });
    }

    void Send(const QByteArray &package) {
        if (channel) channel->Send(package);
    }

    // Records each kind of fault only once.
    void Report(const std::string &fault, const std::string &detail = {}) {
        if (reported.insert(fault).second) CrashLog::Record("Protocol: " + QString::fromStdString(fault + detail));
    }

    void Accepted() override {
        patience = patienceIfAccepted;
        Receiving();
    }

    void Opened() override {
        Receiving();
        Send(MakePackage(PackageType::Handshake, R"({"sys":{"type":"websocket","version":"1.0.0"},"user":{}})"));
    }

    void Closed(const QString &reason) override {
        const auto self = shared_from_this();
        End(reason);
    }

    // On a slow line, connecting takes several round trips of some seconds each, and the definitions take minutes. No
    // heartbeat arrives meanwhile, so all progress counts as one.
    void Receiving() override {
        TakeHeartbeat();
        lastPart = FrameLoop::Now();
        if (!handshake.IsDone())
            handshakeTimeout = FrameLoop::After(patience, [this] { End("The server does not answer."); });
    }

    void Received(const QByteArray &message) override {
        const auto self = shared_from_this(); // a handler may destroy the client
        try {
            std::string_view rest(message.constData(), message.size());
            while (channel && !rest.empty()) Take(TakePackage(rest));
        } catch (const std::exception &error) {
            Report(error.what());
            End(error.what());
        }
    }

    void Take(const Package &package) {
        const bool handshakeDone = handshake.IsDone();
        if (package.type == PackageType::Kick)
            End("The server has ended the connection.", true);
        else if (package.type == PackageType::Handshake && !handshakeDone)
            TakeHandshake(ParseJson(package.body));
        else if (package.type == PackageType::Heartbeat && handshakeDone)
            TakeHeartbeat();
        else if (package.type == PackageType::Data && handshakeDone)
            TakeMessage(ReadMessage(package.body, routes));
        else
            throw Malformed("a package out of turn, type " + std::to_string(static_cast<int>(package.type)));
    }

    void TakeHandshake(const JsonPtr &answer) {
        if (!answer) throw Malformed("a handshake that is no JSON");
        const Node node(answer);
        if (const int code = ConvertJson::ToInt32(node["code"]); code != 200)
            return End("The server refuses the handshake, code " + QString::number(code) + ".");
        routes = RouteNumbers(node["sys"]["dict"]);
        handshakeTimeout.Cancel();
        Send(MakePackage(PackageType::HandshakeAck));
        TakeHeartbeat();
        heartbeatInterval = ConvertJson::ToDouble(node["sys"]["heartbeat"]);
        if (heartbeatInterval > 0) ScheduleHeartbeat();
        handshake.Complete(true);
    }

    void TakeHeartbeat() { lastHeartbeat = Device::Uptime(); }

    // Our heartbeats follow our own timer instead of replying to the server's: the server closes the connection when
    // two are missing, and on a slow line a reply takes a whole interval. A server may restart its interval with each
    // of ours, so we wait longer than that, even if the line's delay varies, or it would never send its own. With a
    // long interval, we still send one early enough to get an answer before the server counts as silent.
    void ScheduleHeartbeat() {
        constexpr double more = 1.2, latest = HeartbeatTimeout - 3;
        heartbeat =
            FrameLoop::After(std::min(more * std::max(heartbeatInterval, 1.), latest), [this] { SendHeartbeat(); });
    }
    void SendHeartbeat() {
        Send(MakePackage(PackageType::Heartbeat));
        ScheduleHeartbeat();
    }

    void TakeMessage(const Message &message) {
        if (message.type == MessageType::Response) {
            Trace("reply", message);
            const auto reply = replies.find(message.id);
            if (reply == replies.end()) return Report("a reply to a request that was never sent");
            const JsonPtr body = ParseJson(message.body);
            const Handler handler = reply->second; // a copy, as it may send another request
            if (body)
                replies.erase(reply);
            else
                Report("a reply that is no JSON"); // such as a proxy's error page
            Guarded([&] { handler(body); });
        } else if (message.type == MessageType::Push) {
            if (message.route.empty()) return Report("a push with an unknown route number");
            const auto handlers = pushes.find(message.route);
            Trace(handlers == pushes.end() ? "push that nothing handles" : "push", message);
            if (handlers == pushes.end()) return;
            const JsonPtr body = ParseJson(message.body);
            if (!body) return Report("a push that is no JSON: ", handlers->first);
            const std::size_t count = handlers->second.size(); // handlers added meanwhile only receive the next push
            for (std::size_t i = 0; i < count && channel; ++i) Guarded([&] { handlers->second[i](body); });
        } else {
            throw Malformed("a message that only clients send");
        }
    }
};

ProtocolClient::ProtocolClient(QString host, int port, Closed onClosed)
    : connection_(std::make_shared<Connection>(std::move(host), port, std::move(onClosed))) {}

ProtocolClient::~ProtocolClient() {
    DetachClosed();
    Disconnect();
}

Routine<> ProtocolClient::Connect(double patience) { return Connection::Connect(connection_, patience); }
bool ProtocolClient::IsConnected() const { return connection_->IsOpen(); }

void ProtocolClient::Request(std::string_view route, const json::object &body, Handler reply) {
    if (!IsConnected()) throw std::runtime_error("Not connected to the server.");
    const std::uint32_t id = ++connection_->lastId;
    const std::string text = json::serialize(body);
    const Message message{MessageType::Request, id, route, text};
    Trace("request", message);
    const QByteArray package = MakeData(message, connection_->routes);
    connection_->replies.emplace(id, std::move(reply));
    connection_->Send(package);
}

void ProtocolClient::On(std::string_view event, Handler push) {
    connection_->pushes[std::string(event)].push_back(std::move(push));
}

void ProtocolClient::DetachClosed() { connection_->onClosed = nullptr; }
void ProtocolClient::Disconnect() { connection_->End("Disconnected."); }
double ProtocolClient::HeartbeatAge() const { return Device::Uptime() - connection_->lastHeartbeat; }
double ProtocolClient::LastActivity() const { return connection_->lastPart; }

void ProtocolClient::RestartHeartbeat() {
    connection_->TakeHeartbeat();
    if (connection_->heartbeat.IsWaiting()) connection_->SendHeartbeat();
}
