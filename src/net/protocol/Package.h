// The binary format of the protocol: a channel message contains packages, and data packages contain the game's
// messages. Client and practice server share it. The type and length of received data are checked before it is used.
#pragma once
#include "platform/Json.h"
#include <QByteArray>
#include <map>
#include <optional>
#include <stdexcept>
#include <unordered_map>

namespace protocol {

// The data violates the protocol. Whatever follows on the same connection can't be trusted either.
struct Malformed : std::runtime_error {
    using runtime_error::runtime_error;
};

enum class PackageType : std::uint8_t { Handshake = 1, HandshakeAck, Heartbeat, Data, Kick };

struct Package {
    PackageType type;
    std::string_view body;
};

Package TakePackage(std::string_view &bytes); // removes it from the front of `bytes`. Throws Malformed
QByteArray MakePackage(PackageType type, std::string_view body = {});

// Numbers for routes from the server's handshake, which are sent instead of the routes' names.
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
    std::uint32_t id = 0;   // only for requests and responses
    std::string_view route; // for all but responses; empty if its number is unknown
    std::string_view body;
};

Message ReadMessage(std::string_view data, const RouteNumbers &routes); // throws Malformed
// Makes a whole data package. Throws std::runtime_error if the message is too long for one.
QByteArray MakeData(const Message &message, const RouteNumbers &routes);

} // namespace protocol
