#include "platform/Json.h"
#include <array>
#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <charconv>
#include <cmath>
#include <stdexcept>

JsonPtr MakeJson(json::value value) { return std::make_shared<const json::value>(std::move(value)); }

JsonPtr ParseJson(std::string_view text) {
    boost::system::error_code error;
    json::parse_options options;
    options.max_depth = 64;
    // Allocates the many small values of a document from a few large blocks, and frees them together.
    constexpr std::size_t large = 1024;
    const json::storage_ptr memory =
        text.size() < large ? json::storage_ptr() : json::make_shared_resource<json::monotonic_resource>(text.size());
    json::value value = json::parse(text, error, memory, options);
    return error ? nullptr : MakeJson(std::move(value));
}

std::string ToText(const json::value &value) { return json::serialize(value); }

Node Node::operator[](std::string_view key) const {
    return IsObject() ? Node(value_->get_object().if_contains(key)) : Node();
}

Node Node::At(std::size_t index) const { return IsArray() ? Node(value_->get_array().if_contains(index)) : Node(); }

std::size_t Node::Size() const {
    if (IsObject()) return value_->get_object().size();
    return IsArray() ? value_->get_array().size() : 0;
}

const json::object &Node::Members() const {
    static const json::object none;
    return IsObject() ? value_->get_object() : none;
}

const json::array &Node::Elements() const {
    static const json::array none;
    return IsArray() ? value_->get_array() : none;
}

JsonPtr Part(const JsonPtr &document, std::string_view key) {
    const Node part = Node(document)[key];
    return part ? JsonPtr(document, &*part) : nullptr;
}

JsonPtr Copy(Node node) { return node ? MakeJson(json::value(*node, json::storage_ptr())) : nullptr; }

namespace ConvertJson {

namespace {

std::string_view Text(Node node) {
    return node && node->is_string() ? std::string_view(node->get_string()) : std::string_view();
}

// Digits with at most one decimal point; anything else is 0.
double DigitsToDouble(std::string_view text) {
    if (text.find_first_not_of("0123456789.") != text.npos || text.find('.') != text.rfind('.')) return 0;
    bool ok = false; // false for a number out of range, too
    const double value = QByteArrayView(text.data(), static_cast<qsizetype>(text.size())).toDouble(&ok);
    return ok ? value : 0;
}

template<class T> T Round(double value) {
    const double rounded = std::nearbyint(value);
    // The limits of 64-bit types are not exact in a double: the upper one rounds up, out of range.
    if (!(rounded >= static_cast<double>(std::numeric_limits<T>::min())
          && rounded < std::ldexp(1.0, std::numeric_limits<T>::digits)))
        throw std::overflow_error("Value was either too large or too small for the whole number.");
    return static_cast<T>(rounded);
}

std::int32_t ToInt32(double value, const std::string &input) {
    try {
        return Round<std::int32_t>(value);
    } catch (const std::overflow_error &) {
        throw std::invalid_argument("Cannot convert argument to int32. Value is " + input);
    }
}

bool EqualsIgnoringCase(std::string_view text, std::string_view lower) {
    return std::equal(text.begin(), text.end(), lower.begin(), lower.end(),
                      [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a - 'A' + 'a' : a) == b; });
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\f\v";
    const auto first = text.find_first_not_of(blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

} // namespace

double ToDouble(Node node) {
    if (!node) return 0;
    switch (node->kind()) {
    case json::kind::int64:
        return static_cast<double>(std::max<std::int64_t>(node->get_int64(), 0));
    case json::kind::uint64:
        return static_cast<double>(node->get_uint64());
    case json::kind::double_:
        return std::max(node->get_double(), 0.0);
    case json::kind::string:
        return DigitsToDouble(node->get_string());
    default:
        return 0;
    }
}

float ToFloat(Node node) { return static_cast<float>(ToDouble(node)); }

std::int64_t ToInt64(Node node) {
    try {
        return Round<std::int64_t>(ToDouble(node));
    } catch (const std::overflow_error &) {
        throw std::invalid_argument("Cannot convert argument to int64.");
    }
}

std::int32_t ToInt32(Node node) {
    if (node && node->is_int64()) { // fast path for nearly every number of the protocol
        const std::int64_t value = node->get_int64();
        if (value <= std::numeric_limits<std::int32_t>::max())
            return static_cast<std::int32_t>(std::max<std::int64_t>(value, 0));
    }
    const double value = ToDouble(node);
    return value <= std::numeric_limits<std::int32_t>::max() ? Round<std::int32_t>(value)
                                                             : ToInt32(value, node ? ToText(*node) : "");
}

std::int16_t ToInt16(Node node) { return Round<std::int16_t>(ToDouble(node)); }
std::uint32_t ToUInt32(Node node) { return Round<std::uint32_t>(ToDouble(node)); }
std::uint16_t ToUInt16(Node node) { return Round<std::uint16_t>(ToDouble(node)); }

std::uint8_t ToByte(Node node) {
    std::int64_t value = -1;
    if (node && node->is_int64()) {
        value = node->get_int64();
    } else {
        std::string_view text = Trimmed(Text(node));
        if (text.starts_with('+')) text.remove_prefix(1);
        if (std::from_chars(text.data(), text.data() + text.size(), value).ptr != text.data() + text.size()) return 0;
    }
    return value >= 0 && value <= 255 ? static_cast<std::uint8_t>(value) : 0;
}

bool ToBoolean(Node node) {
    return node && (node->is_bool() ? node->get_bool() : EqualsIgnoringCase(Trimmed(Text(node)), "true"));
}

std::string ToUtf8(Node node) {
    if (!node || node->is_null() || node->is_structured()) return {};
    if (node->is_string()) return std::string(node->get_string());
    if (node->is_double()) {
        char text[32];
        return std::string(text, std::to_chars(text, text + sizeof text, node->get_double()).ptr);
    }
    return ToText(*node);
}

// The game keeps names apart from the texts around them with invisible marks. A name that contains some itself could
// end that, and turn the reading direction of the whole sentence.
static QString WithoutMarks(std::string_view text) {
    QString decoded = QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size()));
    decoded.removeIf([](QChar c) { return c >= u'\u2066' && c <= u'\u2069'; });
    return decoded;
}

QString ToShared(std::string_view text) {
    constexpr std::size_t longest = 32; // longer texts rarely recur
    if (text.size() > longest) return WithoutMarks(text);
    thread_local std::array<QString, 1024> recent;
    QString &known = recent[std::hash<std::string_view>()(text) % recent.size()];
    if (!QAnyStringView::equal(known, QUtf8StringView(text.data(), text.size()))) known = WithoutMarks(text);
    return known;
}

QString ToString(Node node) {
    if (node && node->is_string()) return ToShared(node->get_string());
    return QString::fromStdString(ToUtf8(node));
}

std::uint64_t ToUInt64(Node node) {
    if (node && node->is_uint64()) return node->get_uint64();
    const std::string text = ToUtf8(node);
    std::string_view digits = text;
    if (const auto point = digits.find('.');
        point != digits.npos && digits.find_first_not_of('0', point + 1) == digits.npos)
        digits = digits.substr(0, point);
    std::uint64_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (digits.empty() || error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("Cannot parse " + text + " to ulong");
    return value;
}

std::uint64_t To_UInt64(Node node) { return Round<std::uint64_t>(ToDouble(ToString(node))); }

double ToDouble(const QString &text) {
    bool ok = false;
    const double value = QString(text).remove(',').trimmed().toDouble(&ok);
    if (!ok) throw std::invalid_argument("Input string was not in a correct format.");
    return value;
}

std::int64_t ToInt64(const QString &text) {
    try {
        return Round<std::int64_t>(ToDouble(text));
    } catch (const std::exception &) {
        throw std::invalid_argument("Cannot convert argument to int64.");
    }
}

std::int32_t ToInt32(const QString &text) {
    try {
        return Round<std::int32_t>(ToDouble(text));
    } catch (const std::exception &) {
        throw std::invalid_argument("Cannot convert argument to int32. Value is " + text.toStdString());
    }
}

bool ToBoolean(const QString &text) {
    const std::string utf8 = text.toStdString();
    if (EqualsIgnoringCase(Trimmed(utf8), "true")) return true;
    if (EqualsIgnoringCase(Trimmed(utf8), "false")) return false;
    throw std::invalid_argument("String was not recognized as a valid flag.");
}

std::int64_t KeyToNumber(std::string_view key) {
    std::int64_t number = 0;
    if (const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), number);
        error != std::errc() || end != key.data() + key.size())
        return ToInt64(QString::fromUtf8(key.data(), key.size()));
    return number;
}

bool HasChildNodes(Node node) { return node.Size() > 0; }

bool HasEmptyValue(Node node) { return ToUtf8(node).empty(); }

} // namespace ConvertJson

namespace Utils {
std::optional<DateTime> GetDateValue(Node node) { return ParseServerTime(ConvertJson::ToUtf8(node)); }
} // namespace Utils
