#include "net/RequestManager.h"
#include "core/MetricsManager.h"
#include "core/RemoteConfigManager.h"
#include "net/AcceptedCommands.h"
#include "net/ProtocolClient.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include <QDateTime>
#include <map>

void Response::Set(const JsonPtr &reply) {
    CrashLog::Guarded([&] { // the caller gets a response even if a number is unreadable
        if (const Node code = Node(reply)["code"]) code_ = ConvertJson::ToInt32(code);
        message_ = Part(reply, "msg");
        if (const Node power = Message()["addPower"]) {
            if (Game::m_User) Game::m_User->Power += ConvertJson::ToInt64(power);
            FrameLoop::Post(UpdateAllPower);
        }
    });
}

std::vector<QString> Game::ExcludedMetrics;

namespace RequestManager {

LoginType loginType = LoginType::None;
bool isLoggedIn = false;

QString NameOf(ResponseCode code) {
    switch (code) {
    case ResponseCode::Error:
        return "Error";
    case ResponseCode::Success:
        return "Success";
    case ResponseCode::Fail:
        return "Fail";
    case ResponseCode::TokenInvalid:
        return "TokenInvalid";
    case ResponseCode::TokenExpired:
        return "TokenExpired";
    case ResponseCode::UserNotFound:
        return "UserNotFound";
    case ResponseCode::UserIsSignedOut:
        return "UserIsSignedOut";
    case ResponseCode::UserBanned:
        return "UserBanned";
    case ResponseCode::NoServerAvailable:
        return "NoServerAvailable";
    case ResponseCode::Maintenance:
        return "Maintenance";
    case ResponseCode::OutdatedClient:
        return "OutdatedClient";
    case ResponseCode::NewGate:
        return "NewGate";
    case ResponseCode::ChannelCantCreate:
        return "ChannelCantCreate";
    case ResponseCode::ChannelDoesntExist:
        return "ChannelDoesntExist";
    case ResponseCode::UnknownConnector:
        return "UnknownConnector";
    case ResponseCode::UserNotOnline:
        return "UserNotOnline";
    }
    return QString::number(static_cast<int>(code));
}

static ProtocolClient &Client() {
    ProtocolClient *client = ProtocolClient::HasConnection() ? ProtocolClient::Current.get() : nullptr;
    if (!client) throw std::runtime_error("There is no connection to the game servers.");
    return *client;
}

bool HasSession() { return Game::GameLoaded && ProtocolClient::IsResponding(); }

// Commands without a readable reply so far, by route and body. The end of their connection removes them.
static std::map<std::string, Completion<Response>> openCommands;

// `command` is the key among the open commands; it is empty for a question.
static Routine<Response> ISend(std::string route, json::object body, double seconds, std::string command = {}) {
    Completion<Response> completion;
    const routine::PromiseBase &self = *routine::PromiseBase::current;
    const auto tellLate = [&self] {
        if (self.IsForPlayer()) ReplyIsLate();
    };
    // Only this routine holds it, so that nobody is told after its end.
    const auto late = std::make_shared<FrameLoop::Pending>(FrameLoop::After(replyTimeout, tellLate));
    if (!command.empty()) openCommands.insert_or_assign(command, completion);
    try {
        Client().Request(route, body, [=, late = std::weak_ptr(late)](const JsonPtr &reply) mutable {
            // An unreadable reply doesn't tell whether the command was carried out. It must not be sent again.
            if (!reply && ProtocolClient::HasConnection() && !command.empty()) {
                if (const auto first = late.lock(); first && first->IsWaiting()) *first = FrameLoop::After(0, tellLate);
                return;
            }
            openCommands.erase(command);
            Response response;
            response.Set(reply);
            if (response.IsOk()) Accepted(route);
            completion.Complete(std::move(response));
        });
    } catch (const std::exception &error) { // too long to be sent
        openCommands.erase(command);
        CrashLog::Record(error.what());
        co_return Response();
    }
    const FrameLoop::Pending limit = FrameLoop::After(seconds, [&self, command, completion]() mutable {
        if (!command.empty() && self.IsForPlayer()) OutcomeIsUnknown();
        completion.Complete({});
    });
    co_return co_await completion;
}

static bool CanSend() {
    if (ProtocolClient::HasConnection()) return true;
    ConnectionMissing();
    return false;
}

Routine<Response> Request(std::string route, json::object body, double seconds) {
    if (!CanSend()) co_return Response();
    co_return co_await ISend(std::move(route), std::move(body), seconds);
}

Routine<Response> Command(std::string route, json::object body) {
    if (!CanSend()) co_return Response();
    std::string command = route + ToText(body);
    if (const auto first = openCommands.find(command); first != openCommands.end() && !first->second.IsDone()) {
        co_await first->second;
        co_return Response::Repeated();
    }
    co_return co_await ISend(std::move(route), std::move(body), longestWait, std::move(command));
}

void On(std::string_view event, std::function<void(const JsonPtr &)> handler) {
    Client().On(event, std::move(handler));
}

json::value ToWire(const QString &text) {
    if (text.isNull()) return nullptr;
    return json::value(text.toStdString());
}

json::value ToWire(std::uint64_t number) {
    const double rounded = static_cast<double>(number);
    if (rounded >= 0x1p64) return rounded;
    return static_cast<std::uint64_t>(rounded);
}

json::value ToWire(DateTime time) {
    const auto milliseconds = std::chrono::floor<std::chrono::milliseconds>(time.time_since_epoch()).count();
    const QDateTime date = QDateTime::fromMSecsSinceEpoch(milliseconds, Qt::UTC);
    return json::value(date.toString("yyyy-MM-ddTHH:mm:ss.zzzZ").toStdString());
}

std::string ToSpacedText(const json::value &value) {
    if (!value.is_object()) return ToText(value);
    std::string text = "{";
    for (const auto &member : value.get_object()) {
        if (text.size() > 1) text += ", ";
        text += ToText(json::value(member.key())) + ":" + ToSpacedText(member.value());
    }
    return text + "}";
}

static Routine<> ILogMetric(QString name, json::object parameters) {
    if (!RemoteConfigManager::CanSendTrackingEvents) co_return;
    MetricsManager::Parameters texts;
    for (const auto &parameter : parameters)
        texts[QString::fromStdString(parameter.key())] = ConvertJson::ToString(parameter.value());
    MetricsManager::LogOnDevice(name, texts);
    if (ProtocolClient::HasConnection())
        co_await Request("city.trackingHandler." + name.toStdString(), parameters, replyTimeout);
}

void LogMetric(const QString &name, json::object parameters) {
    const std::vector<QString> &excluded = Game::ExcludedMetrics;
    if (std::find(excluded.begin(), excluded.end(), name) == excluded.end())
        StartRoutine(ILogMetric(name, std::move(parameters)));
}

} // namespace RequestManager
