// The protocol's bytes: a message of the channel carries packages, and data packages carry the game's own messages.
// Client and practice server share it. Nothing from outside is used before its type and length are checked.
#pragma once
#include "platform/Json.h"
#include <QByteArray>
#include <map>
#include <optional>
#include <stdexcept>
#include <unordered_map>

namespace protocol {

// Bytes that don't follow the protocol: what comes after them on the same connection can't be trusted either.
struct Malformed : std::runtime_error {
    using runtime_error::runtime_error;
};

enum class PackageType : std::uint8_t { Handshake = 1, HandshakeAck, Heartbeat, Data, Kick };

struct Package {
    PackageType type;
    std::string_view body;
};

Package TakePackage(std::string_view &bytes); // from the front; the rest stays. Throws Malformed
QByteArray MakePackage(PackageType type, std::string_view body = {});

// The numbers that the server's handshake gives to routes, so that their names need not travel.
class RouteNumbers {
  public:
    RouteNumbers() = default;
    explicit RouteNumbers(Node dictionary); // {"route":number, …}

    std::optional<std::uint16_t> NumberOf(std::string_view route) const;
    std::string_view NameOf(std::uint16_t number) const; // empty when unknown

  private:
    std::map<std::string, std::uint16_t, std::less<>> numbers_;
    std::unordered_map<std::uint16_t, std::string> names_;
};

enum class MessageType : std::uint8_t { Request, Notify, Response, Push };

struct Message {
    MessageType type;
    std::uint32_t id = 0;   // of requests and responses
    std::string_view route; // of all but responses; empty when its number is unknown
    std::string_view body;
};

Message ReadMessage(std::string_view data, const RouteNumbers &routes); // throws Malformed
// A whole data package. Throws std::runtime_error when the message is too long for one.
QByteArray MakeData(const Message &message, const RouteNumbers &routes);

} // namespace protocol
