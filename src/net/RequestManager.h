// Every command that goes to the game servers after the login. An operation is one line: its route and the keys of its
// body, in their order, each with the form in which its value travels.
//
//     inline const Operation CollectQuest("city.cityHandler.collectQuest", Number<int>("questId"), Digits<int>("slot"));
//     …
//     const Response response = co_await RequestManager::CollectQuest(quest, slot);
//
// Each subsystem declares its own in a header that reopens this namespace.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

class ProtocolClient;

namespace RequestManager {

enum class ResponseCode {
    Error = 0, Success = 200, Fail = 500, TokenInvalid = 1001, TokenExpired = 1002, UserNotFound = 1003,
    UserIsSignedOut = 1004, UserBanned = 1005, NoServerAvailable = 2001, Maintenance = 2002, OutdatedClient = 2003,
    NewGate = 2005, ChannelCantCreate = 3001, ChannelDoesntExist = 3002, UnknownConnector = 3003, UserNotOnline = 3004
};
QString NameOf(ResponseCode code); // the bare number for a code that is not listed

// How the current session signed in, by the login that the servers accepted last.
enum class LoginType { None, Email, Facebook, Googleplay };
extern LoginType loginType;
extern bool isLoggedIn;

// Waits for the reply as long as it takes. Throws when there is no connection.
Routine<Response> Request(std::string route, json::object body = {});

// Handles a push of the servers on the connection that is current.
void On(std::string_view event, std::function<void(const JsonPtr &)> handler);

// The forms of a body's values.
template<class T> struct Number { // a JSON number
    using Argument = T;
    const char *key;
    constexpr explicit Number(const char *k) : key(k) {}
    void Write(json::object &body, T value) const { body[key] = value; }
};
template<class T> struct Digits { // a text of decimal digits
    using Argument = T;
    const char *key;
    constexpr explicit Digits(const char *k) : key(k) {}
    void Write(json::object &body, T value) const { body[key] = std::to_string(value); }
};
struct Text {
    using Argument = const QString &;
    const char *key;
    constexpr explicit Text(const char *k) : key(k) {}
    void Write(json::object &body, const QString &value) const {
        if (value.isNull()) body[key] = nullptr;
        else body[key] = value.toStdString();
    }
};
struct OptionalText { // left out when empty
    using Argument = const QString &;
    const char *key;
    constexpr explicit OptionalText(const char *k) : key(k) {}
    void Write(json::object &body, const QString &value) const {
        if (!value.isEmpty()) body[key] = value.toStdString();
    }
};
struct Flag {
    using Argument = bool;
    const char *key;
    constexpr explicit Flag(const char *k) : key(k) {}
    void Write(json::object &body, bool value) const { body[key] = value; }
};
struct TrueOnly { // left out when false
    using Argument = bool;
    const char *key;
    constexpr explicit TrueOnly(const char *k) : key(k) {}
    void Write(json::object &body, bool value) const {
        if (value) body[key] = true;
    }
};
struct Value { // any JSON, unchanged
    using Argument = json::value;
    const char *key;
    constexpr explicit Value(const char *k) : key(k) {}
    void Write(json::object &body, const json::value &value) const { body[key] = value; }
};

template<class... Forms> class Operation {
  public:
    constexpr explicit Operation(const char *route, Forms... forms) : route_(route), forms_(forms...) {}

    Routine<Response> operator()(typename Forms::Argument... arguments) const {
        return Request(route_, Body(arguments...));
    }
    json::object Body(typename Forms::Argument... arguments) const {
        json::object body;
        std::apply([&](const Forms &...form) { (form.Write(body, arguments), ...); }, forms_);
        return body;
    }
    const char *Route() const { return route_; }

  private:
    const char *route_;
    std::tuple<Forms...> forms_;
};

inline const Operation GetFrequentlyAskedQuestions("city.cityHandler.getFaq");

// Records a metric on the device and sends it to the servers, unless the remote flags forbid it. Never fails.
Routine<> LogMetric(QString name, json::object parameters = {});

} // namespace RequestManager
