// All requests to the game servers after the login. An operation is declared in one line: its route, and the keys of
// its body in their order, each with the JSON form of its value. These values are the arguments of the call.
//
//     inline constexpr Operation DeleteBookmark("city.bookmarkHandler.delete", Number<int>("slot"));
//     …
//     const Response response = co_await RequestManager::DeleteBookmark(slot);
//
// An Operation is a command that must not be sent twice by accident. Queries, and commands that may be repeated, are
// declared in the same way as a Query.
//
// Each subsystem declares its own in a header that reopens this namespace (city/CityRequests.h …). Operations with a
// more complex body, or whose arguments are in another order than the keys, are functions.
#pragma once
#include "net/Response.h"
#include "platform/Event.h"
#include "platform/OrderedMap.h"
#include "platform/Routine.h"
#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

class ProtocolClient;

namespace RequestManager {

enum class ResponseCode {
    Error = 0,
    Success = 200,
    Fail = 500,
    TokenInvalid = 1001,
    TokenExpired = 1002,
    UserNotFound = 1003,
    UserIsSignedOut = 1004,
    UserBanned = 1005,
    NoServerAvailable = 2001,
    Maintenance = 2002,
    OutdatedClient = 2003,
    NewGate = 2005,
    ChannelCantCreate = 3001,
    ChannelDoesntExist = 3002,
    UnknownConnector = 3003,
    UserNotOnline = 3004
};
QString NameOf(ResponseCode code); // the number itself for an unknown code

// The sign-in method of the last login that the servers accepted.
enum class LoginType { None, Email, Facebook, Googleplay };
extern LoginType loginType;
extern bool isLoggedIn;

constexpr double replyTimeout = 20; // seconds until players learn that a reply is late
constexpr double longestWait = 110; // until then, a late reply counts like any other

// true if the player is in the game and the servers respond. Check it before sending a request, or opening something
// that a new session would close. Code that starts and monitors sessions needs more detail:
//
//     Game::GameLoaded                  the player's world is loaded and can be shown; the connection may be lost
//     ProtocolClient::IsResponding()    the servers respond, also before and during a login
//     ProtocolClient::HasConnection()   requests can be sent, but the servers may have stopped responding
//     NetworkConnectionManager::State() why the game isn't connected, and whether it is logging in
//     GameManager::isInitialising       a new session is replacing an earlier one and has not loaded yet
bool HasSession();

// Sends a request and waits for the reply. Never throws: the response has no code if no readable reply came in time or
// before the connection ended, or if the request could not be sent.
Routine<Response> Request(std::string route, json::object body = {}, double seconds = longestWait);
// The same for a command, protected against double taps: a command equal to one that still waits for its reply is not
// sent, but waits for the same reply and then returns Response::Repeated(). An unreadable reply counts as none.
Routine<Response> Command(std::string route, json::object body = {});
inline Event<> ConnectionMissing; // raised instead of sending a request
// For requests whose reply a player waits for (ui/notices/Ask.h):
inline Event<> ReplyIsLate;      // after `replyTimeout`, or at once when a command's reply is unreadable
inline Event<> OutcomeIsUnknown; // after `longestWait`: only a new session shows whether a command has taken effect

// Adds a handler for a push event to the current connection.
void On(std::string_view event, std::function<void(const JsonPtr &)> handler);

// Convert values for the protocol.
json::value ToWire(const QString &text);            // a null text is null
json::value ToWire(std::uint64_t number);           // rounded to double precision, as on the servers
json::value ToWire(DateTime time);                  // "2024-03-05T14:07:09.250Z"
std::string ToSpacedText(const json::value &value); // JSON inside a text; members are separated by ", "
template<class T> json::value ToWire(const T &value) {
    if constexpr (std::is_enum_v<T>)
        return static_cast<std::underlying_type_t<T>>(value);
    else
        return value;
}

struct AsItIs {
    static json::value Of(const auto &value) { return ToWire(value); }
};
struct AsDigits {
    static json::value Of(auto number) {
        if constexpr (std::is_enum_v<decltype(number)>)
            return Of(static_cast<std::underlying_type_t<decltype(number)>>(number));
        else
            return json::value(std::to_string(number));
    }
};
struct AsJsonText {
    static json::value Of(const json::object &value) { return json::value(ToSpacedText(value)); }
};
template<class Wire> struct AsList {
    static json::value Of(const auto &elements) {
        json::array list;
        list.reserve(elements.size());
        for (const auto &element : elements) list.push_back(Wire::Of(element));
        return list;
    }
};
template<class Wire> struct AsMembers {
    static json::value Of(const auto &entries) {
        json::object members;
        for (const auto &[key, value] : entries) members[std::to_string(key)] = Wire::Of(value);
        return members;
    }
};

// A key of a body and the form of its value.
template<class T, class Wire> struct Key {
    using Argument = T;
    const char *name;
    constexpr explicit Key(const char *n) : name(n) {}
    void Write(json::object &body, const T &value) const { body[name] = Wire::Of(value); }
};
template<class T> using Number = Key<T, AsItIs>;                                   // 42
template<class T> using Digits = Key<T, AsDigits>;                                 // "42"
using Text = Key<QString, AsItIs>;                                                 // "Ann"; a null text is null
using Flag = Key<bool, AsItIs>;                                                    // true or false
template<class T> using List = Key<std::vector<T>, AsList<AsItIs>>;                // [1,2]
template<class T> using Numbers = Key<OrderedMap<int, T>, AsMembers<AsItIs>>;      // {"1":40}
template<class T> using DigitTexts = Key<OrderedMap<int, T>, AsMembers<AsDigits>>; // {"1":"40"}
using Object = Key<json::object, AsItIs>;
using Array = Key<json::array, AsItIs>;
using JsonText = Key<json::object, AsJsonText>; // "{\"1\":{\"2\":\"30\"}}"

// Left out if the value is 0, empty or false.
template<class Form> struct Optional : Form {
    constexpr explicit Optional(Form form) : Form(form) {}
    void Write(json::object &body, const typename Form::Argument &value) const {
        if (value != typename Form::Argument()) Form::Write(body, value);
    }
};
// A fixed value, written only if the argument is true.
template<class T> struct When {
    using Argument = bool;
    const char *name;
    T value;
    constexpr When(const char *n, T v) : name(n), value(v) {}
    void Write(json::object &body, bool isThere) const {
        if (isThere) body[name] = value;
    }
};
struct TrueWhen : When<bool> {
    constexpr explicit TrueWhen(const char *n) : When(n, true) {}
};
// The argument is the whole body.
struct WholeBody {
    using Argument = json::object;
    void Write(json::object &body, const json::object &whole) const { body = whole; }
};

template<class... Forms> class Operation {
  public:
    constexpr explicit Operation(const char *route, Forms... forms) : Operation(Command, route, forms...) {}

    Routine<Response> operator()(const typename Forms::Argument &...arguments) const {
        json::object body;
        std::apply([&](const Forms &...form) { (form.Write(body, arguments), ...); }, forms_);
        return send_(route_, std::move(body));
    }

  protected:
    using Send = Routine<Response> (*)(std::string route, json::object body);
    constexpr Operation(Send send, const char *route, Forms... forms) : send_(send), route_(route), forms_(forms...) {}

  private:
    Send send_;
    const char *route_;
    std::tuple<Forms...> forms_;
};
template<class... Forms> class Query : public Operation<Forms...> {
  public:
    constexpr explicit Query(const char *route, Forms... forms) : Operation<Forms...>(Send, route, forms...) {}

  private:
    static Routine<Response> Send(std::string route, json::object body) {
        return Request(std::move(route), std::move(body));
    }
};

// Several operations under one name, distinguished by their arguments.
template<class... Operations> struct Overloads : Operations... {
    constexpr explicit Overloads(Operations... operations) : Operations(operations)... {}
    using Operations::operator()...;
};

// Records a metric on the device and sends it to the servers, unless they or the remote flags forbid it. Never fails.
void LogMetric(const QString &name, json::object parameters = {});

} // namespace RequestManager

namespace Game {
extern std::vector<QString> ExcludedMetrics; // switched off by the servers
}
