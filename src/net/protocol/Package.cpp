#include "net/protocol/Package.h"

namespace protocol {

namespace {

constexpr std::size_t headerSize = 4, maxBody = (1 << 24) - 1, maxRoute = 255;

std::string_view Take(std::string_view &bytes, std::size_t count) {
    if (count > bytes.size()) throw Malformed("a length beyond the end");
    const std::string_view taken = bytes.substr(0, count);
    bytes.remove_prefix(count);
    return taken;
}

std::uint32_t TakeNumber(std::string_view &bytes, std::size_t count) {
    std::uint32_t number = 0;
    for (const char byte : Take(bytes, count)) number = number << 8 | static_cast<std::uint8_t>(byte);
    return number;
}

// 7 bits per byte, the low ones first; a set high bit means that more bytes follow.
std::uint32_t TakeId(std::string_view &bytes) {
    std::uint64_t id = 0;
    for (int shift = 0; shift < 35; shift += 7) {
        const std::uint64_t byte = TakeNumber(bytes, 1);
        id |= (byte & 0x7f) << shift;
        if (byte < 0x80 && id <= UINT32_MAX) return static_cast<std::uint32_t>(id);
    }
    throw Malformed("a request id out of range");
}

void AppendId(QByteArray &bytes, std::uint32_t id) {
    for (; id >= 0x80; id >>= 7) bytes.append(static_cast<char>(id | 0x80));
    bytes.append(static_cast<char>(id));
}

void AppendHeader(QByteArray &bytes, PackageType type, std::size_t length) {
    if (length > maxBody) throw std::runtime_error("The message is too long to be sent.");
    bytes.append(static_cast<char>(type));
    for (const int shift : {16, 8, 0}) bytes.append(static_cast<char>(length >> shift));
}

bool HasId(MessageType type) { return type == MessageType::Request || type == MessageType::Response; }

} // namespace

Package TakePackage(std::string_view &bytes) {
    const std::uint32_t type = TakeNumber(bytes, 1);
    if (type < 1 || type > 5) throw Malformed("package type " + std::to_string(type));
    const std::size_t length = TakeNumber(bytes, 3);
    return {static_cast<PackageType>(type), Take(bytes, length)};
}

QByteArray MakePackage(PackageType type, std::string_view body) {
    QByteArray bytes;
    bytes.reserve(static_cast<qsizetype>(headerSize + body.size()));
    AppendHeader(bytes, type, body.size());
    return bytes.append(body.data(), static_cast<qsizetype>(body.size()));
}

RouteNumbers::RouteNumbers(Node dictionary) {
    for (const auto &entry : dictionary.Members()) {
        const auto *number = entry.value().if_int64();
        if (!number || *number < 0 || *number > UINT16_MAX) continue;
        numbers_[entry.key()] = static_cast<std::uint16_t>(*number);
        names_[static_cast<std::uint16_t>(*number)] = entry.key();
    }
}

std::optional<std::uint16_t> RouteNumbers::NumberOf(std::string_view route) const {
    const auto found = numbers_.find(route);
    return found == numbers_.end() ? std::nullopt : std::optional(found->second);
}

std::string_view RouteNumbers::NameOf(std::uint16_t number) const {
    const auto found = names_.find(number);
    return found == names_.end() ? std::string_view() : found->second;
}

Message ReadMessage(std::string_view data, const RouteNumbers &routes) {
    const std::uint32_t flags = TakeNumber(data, 1), type = flags >> 1 & 7;
    if (type > 3) throw Malformed("message type " + std::to_string(type));
    Message message{static_cast<MessageType>(type), 0, {}, {}};
    if (HasId(message.type)) message.id = TakeId(data);
    if (message.type != MessageType::Response)
        message.route = flags & 1 ? routes.NameOf(static_cast<std::uint16_t>(TakeNumber(data, 2)))
                                  : Take(data, TakeNumber(data, 1));
    message.body = data;
    return message;
}

QByteArray MakeData(const Message &message, const RouteNumbers &routes) {
    QByteArray head;
    const auto number = message.type == MessageType::Response ? std::nullopt : routes.NumberOf(message.route);
    head.append(static_cast<char>(static_cast<int>(message.type) << 1 | (number ? 1 : 0)));
    if (HasId(message.type)) AppendId(head, message.id);
    if (number) {
        head.append(static_cast<char>(*number >> 8)).append(static_cast<char>(*number));
    } else if (message.type != MessageType::Response) {
        if (message.route.size() > maxRoute) throw std::runtime_error("The route's name is too long to be sent.");
        head.append(static_cast<char>(message.route.size()));
        head.append(message.route.data(), static_cast<qsizetype>(message.route.size()));
    }
    QByteArray bytes;
    const std::size_t length = static_cast<std::size_t>(head.size()) + message.body.size();
    bytes.reserve(static_cast<qsizetype>(headerSize + length));
    AppendHeader(bytes, PackageType::Data, length);
    return bytes.append(head).append(message.body.data(), static_cast<qsizetype>(message.body.size()));
}

} // namespace protocol
