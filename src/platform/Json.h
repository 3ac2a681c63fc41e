// Documents from the servers: read through Node, which may be absent at every step, and ConvertJson, which turns any
// node into the number, flag or text that a record wants.
//
//     level = ConvertJson::ToInt32(node["building"]["level"]);   // 0 when any of it is missing
#pragma once
#include "platform/OrderedMap.h"
#include "platform/Time.h"
#include <QString>
#include <boost/json/value.hpp>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>

namespace json = boost::json;

// Shares a whole document, or a part of it that keeps the rest alive. Equal means the same document.
using JsonPtr = std::shared_ptr<const json::value>;

JsonPtr MakeJson(json::value value);
// Nothing when the text is no JSON.
JsonPtr ParseJson(std::string_view text);
std::string ToText(const json::value &value);

// A place in a document, or no place. Valid while its document lives.
class Node {
  public:
    Node() = default;
    Node(const json::value &value) : value_(&value) {}
    Node(const json::value *value) : value_(value) {}
    Node(const JsonPtr &document) : value_(document.get()) {}
    Node(JsonPtr &&) = delete; // would point into a document that is gone

    explicit operator bool() const { return value_ != nullptr; } // a JSON null is there; a missing member is not
    const json::value &operator*() const { return *value_; }
    const json::value *operator->() const { return value_; }

    Node operator[](std::string_view key) const; // none when this is no object or has no such member
    Node At(std::size_t index) const;            // none when this is no array or is shorter

    bool IsObject() const { return value_ && value_->is_object(); }
    bool IsArray() const { return value_ && value_->is_array(); }
    std::size_t Size() const; // members or elements; 0 for anything else

    const json::object &Members() const; // in the order received; none for anything but an object
    const json::array &Elements() const; // none for anything but an array

  private:
    const json::value *value_ = nullptr;
};

// The member of a document as a document of its own.
JsonPtr Part(const JsonPtr &document, std::string_view key);
// The same for what outlives the document: the rest of it does not stay in memory. None for no place.
JsonPtr Copy(Node node);

// Conversions that never ask more of the servers than they keep: a node's number is written with digits and at most one
// decimal point, and everything else, a negative number included, reads as 0. Whole numbers are rounded, halves to
// even. Plain values convert by value, and a plain text that is no number is an error.
namespace ConvertJson {

double ToDouble(Node node);
float ToFloat(Node node);
std::int64_t ToInt64(Node node);
std::int32_t ToInt32(Node node); // std::invalid_argument when out of range; the others std::overflow_error
std::int16_t ToInt16(Node node);
std::uint32_t ToUInt32(Node node);
std::uint16_t ToUInt16(Node node);
std::uint8_t ToByte(Node node);     // 0 for anything but a whole number from 0 to 255
bool ToBoolean(Node node);          // true only for the word true
std::uint64_t ToUInt64(Node node);  // exact; std::invalid_argument unless the text is a whole number
std::uint64_t To_UInt64(Node node); // through a floating number, any number syntax
QString ToString(Node node);        // empty for objects, arrays and null
std::string ToUtf8(Node node);

double ToDouble(const QString &text);
std::int64_t ToInt64(const QString &text);
std::int32_t ToInt32(const QString &text);
bool ToBoolean(const QString &text);

// A text that occurs again and again, as names and kinds do, is one text in memory.
QString ToShared(std::string_view text);

// The name of a member that stands for a number. One that is none, or does not fit, is an error.
std::int64_t KeyToNumber(std::string_view key);
template<class Key> Key KeyTo(std::string_view key) {
    if constexpr (std::is_same_v<Key, QString>)
        return ToShared(key);
    else if constexpr (std::is_enum_v<Key>)
        return static_cast<Key>(KeyTo<std::underlying_type_t<Key>>(key));
    else if (const std::int64_t number = KeyToNumber(key); std::in_range<Key>(number))
        return static_cast<Key>(number);
    else
        throw std::invalid_argument("The key " + std::string(key) + " is out of range.");
}

bool HasChildNodes(Node node);
bool HasEmptyValue(Node node); // also true for every object and array

} // namespace ConvertJson

namespace Utils {
// Exactly "yyyy-MM-ddTHH:mm:ss.fffZ", or nothing.
std::optional<DateTime> GetDateValue(Node node);
} // namespace Utils

// How a record reads itself from the server's object, key by key. An absent key leaves the field as it is.
//
//     void Landmark::Read(Node node) {
//         const Fields fields(node);
//         fields("id", Id)("name", Name)("coordinates", Coordinates);
//     }
class Fields {
  public:
    explicit Fields(Node node) : node_(node) {}
    template<class T> const Fields &operator()(std::string_view key, T &field) const {
        if (const Node value = node_[key]) Read(value, field);
        return *this;
    }
    // The same for a value that has no name of its own.
    template<class T> static void ReadInto(Node value, T &field) { Read(value, field); }

  private:
    static void Read(Node value, bool &field) { field = ConvertJson::ToBoolean(value); }
    static void Read(Node value, std::uint8_t &field) { field = ConvertJson::ToByte(value); }
    static void Read(Node value, std::int16_t &field) { field = ConvertJson::ToInt16(value); }
    static void Read(Node value, std::uint16_t &field) { field = ConvertJson::ToUInt16(value); }
    static void Read(Node value, std::int32_t &field) { field = ConvertJson::ToInt32(value); }
    static void Read(Node value, std::uint32_t &field) { field = ConvertJson::ToUInt32(value); }
    static void Read(Node value, std::int64_t &field) { field = ConvertJson::ToInt64(value); }
    static void Read(Node value, std::uint64_t &field) { field = ConvertJson::ToUInt64(value); }
    static void Read(Node value, float &field) { field = ConvertJson::ToFloat(value); }
    static void Read(Node value, double &field) { field = ConvertJson::ToDouble(value); }
    static void Read(Node value, QString &field) { field = ConvertJson::ToString(value); }
    static void Read(Node value, std::optional<DateTime> &field) { field = Utils::GetDateValue(value); }
    // An object whose members are named by number, or by text.
    template<class K, class V> static void Read(Node value, OrderedMap<K, V> &field) {
        field.clear();
        field.reserve(value.Size());
        for (const auto &[key, member] : value.Members()) Read(Node(member), field.Add(ConvertJson::KeyTo<K>(key)));
    }
    template<class T> static void Read(Node value, T &field) {
        if constexpr (std::is_enum_v<T>)
            field = static_cast<T>(ConvertJson::ToInt32(value));
        else if constexpr (requires { field.Read(value); })
            field.Read(value);
        else { // a list of any of these
            field.clear();
            field.reserve(value.Size());
            for (const json::value &element : value.Elements()) Read(Node(element), field.emplace_back());
        }
    }

    Node node_;
};
