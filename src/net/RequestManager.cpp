#include "net/RequestManager.h"
#include "account/MetricsManager.h"
#include "net/PomeloManager.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/RemoteConfigManager.h"
#include "state/User.h"

Event<> Response::UpdatePower;

void Response::Set(const JsonPtr &reply) {
    if (const Node code = Node(reply)["code"]) code_ = ConvertJson::ToInt32(code);
    const JsonPtr message = Part(reply, "msg");
    if (!message) return;
    message_ = message;
    if (const Node power = Message()["addPower"]) {
        if (Game::m_User) Game::m_User->Power += ConvertJson::ToInt64(power);
        FrameLoop::Post(UpdateAllPower);
    }
}

namespace RequestManager {

LoginType loginType = LoginType::None;
bool isLoggedIn = false;

QString NameOf(ResponseCode code) {
    switch (code) {
    case ResponseCode::Error: return "Error";
    case ResponseCode::Success: return "Success";
    case ResponseCode::Fail: return "Fail";
    case ResponseCode::TokenInvalid: return "TokenInvalid";
    case ResponseCode::TokenExpired: return "TokenExpired";
    case ResponseCode::UserNotFound: return "UserNotFound";
    case ResponseCode::UserIsSignedOut: return "UserIsSignedOut";
    case ResponseCode::UserBanned: return "UserBanned";
    case ResponseCode::NoServerAvailable: return "NoServerAvailable";
    case ResponseCode::Maintenance: return "Maintenance";
    case ResponseCode::OutdatedClient: return "OutdatedClient";
    case ResponseCode::NewGate: return "NewGate";
    case ResponseCode::ChannelCantCreate: return "ChannelCantCreate";
    case ResponseCode::ChannelDoesntExist: return "ChannelDoesntExist";
    case ResponseCode::UnknownConnector: return "UnknownConnector";
    case ResponseCode::UserNotOnline: return "UserNotOnline";
    }
    return QString::number(static_cast<int>(code));
}

static ProtocolClient &Client() {
    ProtocolClient *client = PomeloManager::HasConnection() ? PomeloManager::Instance()->Client.get() : nullptr;
    if (!client) throw std::runtime_error("There is no connection to the game servers.");
    return *client;
}

Routine<Response> Request(std::string route, json::object body) {
    Completion<Response> completion;
    Client().Request(route, body, [completion](const JsonPtr &reply) mutable {
        Response response;
        try {
            response.Set(reply);
            completion.Complete(std::move(response));
        } catch (...) {
            completion.Fail(std::current_exception());
            throw;
        }
    });
    co_return co_await completion;
}

void On(std::string_view event, std::function<void(const JsonPtr &)> handler) { Client().On(event, std::move(handler)); }

Routine<> LogMetric(QString name, json::object parameters) {
    if (!RemoteConfigManager::CanSendTrackingEvents) co_return;
    MetricsManager::Parameters texts;
    for (const auto &parameter : parameters)
        texts[QString::fromStdString(parameter.key())] = ConvertJson::ToString(parameter.value());
    MetricsManager::LogEvent(name, texts);
    if (PomeloManager::HasConnection()) co_await Request("city.trackingHandler." + name.toStdString(), parameters);
}

} // namespace RequestManager
