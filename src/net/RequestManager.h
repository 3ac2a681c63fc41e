// Every command that goes to the game servers after the login. An operation is one line: its route and the keys of its
// body, in their order, each with the form in which its value travels. Its arguments are those values.
//
//     inline constexpr Operation DeleteBookmark("city.bookmarkHandler.delete", Number<int>("slot"));
//     …
//     const Response response = co_await RequestManager::DeleteBookmark(slot);
//
// An Operation is a command, which nobody wants to give twice. What only wants to know, or may be said twice, is a
// Question, declared in the same way.
//
// Each subsystem declares its own in a header that reopens this namespace (city/CityRequests.h …). Operations whose
// body takes more than that, or whose arguments come in another order than the keys, are functions.
#pragma once
#include "net/Response.h"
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
QString NameOf(ResponseCode code); // the bare number for a code that is not listed

// How the current session signed in, by the login that the servers accepted last.
enum class LoginType { None, Email, Facebook, Googleplay };
extern LoginType loginType;
extern bool isLoggedIn;

constexpr double longestWait = 30; // seconds; by then it is lost, or so is the reply

// Is there a session? Whoever wants something of the servers, or to open what a new session would close, asks this: the
// player is in the game, and the servers are heard. Those who begin and watch sessions need to know more:
//
//     Game::GameLoaded                  there is a player whose world can be shown, though the connection may be lost
//     ProtocolClient::IsHeard()         the servers speak, also before and during a login
//     ProtocolClient::HasConnection()   something can be sent, though perhaps nobody hears it
//     PomeloManager::IsLoggingIn()      a login is under way, which tries again by itself
//     GameManager::isInitialising       a session takes the place of an earlier one, and has not loaded yet
bool HasSession();

// Waits for the reply. Never throws: the response has no code when none came in that time or before the connection
// ended, or when it could not be sent at all.
Routine<Response> Request(std::string route, json::object body = {}, double seconds = longestWait);
// The same for a command. A second tap spends nothing: a command that is equal to one without a reply yet is not sent,
// but waits for that reply too and is told then that it was a repetition.
Routine<Response> Command(std::string route, json::object body = {});
bool IsCommandLost(); // one has had no reply for so long that there will be none

// Handles a push of the servers on the connection that is current.
void On(std::string_view event, std::function<void(const JsonPtr &)> handler);

// How a value travels.
json::value ToWire(const QString &text);            // a null text is null
json::value ToWire(std::uint64_t number);           // identifiers are as exact as a floating number, on both sides
json::value ToWire(DateTime time);                  // "2024-03-05T14:07:09.250Z"
std::string ToSpacedText(const json::value &value); // JSON inside a text: members are separated by comma and blank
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

// The forms of a body's keys.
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

// Left out when the value is 0, empty or false.
template<class Form> struct Optional : Form {
    constexpr explicit Optional(Form form) : Form(form) {}
    void Write(json::object &body, const typename Form::Argument &value) const {
        if (value != typename Form::Argument()) Form::Write(body, value);
    }
};
// A fixed value that is there or not.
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
// The caller's object is the body.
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
template<class... Forms> class Question : public Operation<Forms...> {
  public:
    constexpr explicit Question(const char *route, Forms... forms) : Operation<Forms...>(Ask, route, forms...) {}

  private:
    static Routine<Response> Ask(std::string route, json::object body) {
        return Request(std::move(route), std::move(body));
    }
};

// Operations of one name that differ in their arguments.
template<class... Operations> struct Overloads : Operations... {
    constexpr explicit Overloads(Operations... operations) : Operations(operations)... {}
    using Operations::operator()...;
};

// Records a metric on the device and sends it to the servers, unless they or the remote flags forbid it. Never fails.
void LogMetric(const QString &name, json::object parameters = {});

} // namespace RequestManager

namespace Game {
extern std::vector<QString> ExcludedMetrics; // that the servers have switched off
}
