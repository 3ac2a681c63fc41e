// JSON documents from the servers. Node navigates them and tolerates missing members; ConvertJson converts any node to
// a number, flag or text.
//
//     level = ConvertJson::ToInt32(node["building"]["level"]);   // 0 when any of it is missing
#pragma once
#include "platform/CrashLog.h"
#include "platform/OrderedMap.h"
#include "platform/Time.h"
#include <QString>
#include <boost/json/value.hpp>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>

namespace json = boost::json;

// Shared pointer to a document, or to a part of it, which keeps the whole alive. Compares identity, not content.
using JsonPtr = std::shared_ptr<const json::value>;

JsonPtr MakeJson(json::value value);
// Null if the text is not valid JSON.
JsonPtr ParseJson(std::string_view text);
std::string ToText(const json::value &value);

// Refers to a value in a document, or to none. Valid as long as the document exists.
class Node {
  public:
    Node() = default;
    Node(const json::value &value) : value_(&value) {}
    Node(const json::value *value) : value_(value) {}
    Node(const JsonPtr &document) : value_(document.get()) {}
    Node(JsonPtr &&) = delete; // the document would be destroyed first

    explicit operator bool() const { return value_ != nullptr; } // true for a JSON null, false for a missing member
    const json::value &operator*() const { return *value_; }
    const json::value *operator->() const { return value_; }

    Node operator[](std::string_view key) const; // none if this is not an object or has no such member
    Node At(std::size_t index) const;            // none if this is not an array or is shorter

    bool IsObject() const { return value_ && value_->is_object(); }
    bool IsArray() const { return value_ && value_->is_array(); }
    std::size_t Size() const; // members or elements; 0 for anything else

    const json::object &Members() const; // in the order received; empty if this is not an object
    const json::array &Elements() const; // empty if this is not an array

  private:
    const json::value *value_ = nullptr;
};

// Reads a list: calls read(element) for each element of an array, or read(key, member) for each member of an object, in
// the order received. An entry that can't be read is recorded in the crash log, and the others are still read.
template<class Read> void ForEach(Node list, const Read &read) {
    if constexpr (std::is_invocable_v<const Read &, Node>)
        for (const json::value &element : list.Elements()) CrashLog::Guarded([&] { read(Node(element)); });
    else
        for (const auto &member : list.Members())
            CrashLog::Guarded([&] { read(std::string_view(member.key()), Node(member.value())); });
}

// A member as a document that shares the whole's memory. Null if missing.
JsonPtr Part(const JsonPtr &document, std::string_view key);
// A deep copy, which doesn't keep the rest of the document in memory. Null if there is no node.
JsonPtr Copy(Node node);

// Nodes convert leniently: a number, or a text of digits with at most one decimal point, gives its value; anything
// else, also a negative number, gives 0. Whole numbers are rounded, halves to even. A QString may hold a negative
// number, but throws if it is not a number.
namespace ConvertJson {

double ToDouble(Node node);
float ToFloat(Node node);
// These two throw std::invalid_argument if out of range, the next three std::overflow_error.
std::int64_t ToInt64(Node node);
std::int32_t ToInt32(Node node);
std::int16_t ToInt16(Node node);
std::uint32_t ToUInt32(Node node);
std::uint16_t ToUInt16(Node node);
std::uint8_t ToByte(Node node);     // 0 for anything but a whole number from 0 to 255
bool ToBoolean(Node node);          // true for a JSON true and the text "true"
std::uint64_t ToUInt64(Node node);  // exact; throws std::invalid_argument unless it is a whole number
std::uint64_t To_UInt64(Node node); // converts through double; accepts any number syntax
QString ToString(Node node);        // empty for objects, arrays and null
std::string ToUtf8(Node node);

double ToDouble(const QString &text);
std::int64_t ToInt64(const QString &text);
std::int32_t ToInt32(const QString &text);
bool ToBoolean(const QString &text);

// Lets equal short texts, such as names and types, share their memory.
QString ToShared(std::string_view text);

// Converts a member's name to a number. Throws if it is not a number or out of range.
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
// No value unless it is exactly "yyyy-MM-ddTHH:mm:ss.fffZ".
std::optional<DateTime> GetDateValue(Node node);
} // namespace Utils

// Reads the fields of a record from a JSON object, key by key. An absent key leaves its field unchanged. An entry of a
// list that can't be read stays, with what was read before the error: without it, those behind it would move up.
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
    // Reads the given value itself, not one of its members.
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
    // An object used as a map; its keys are numbers or texts.
    template<class K, class V> static void Read(Node value, OrderedMap<K, V> &field) {
        field.clear();
        field.reserve(value.Size());
        ForEach(value,
                [&field](std::string_view key, Node member) { Read(member, field.Add(ConvertJson::KeyTo<K>(key))); });
    }
    template<class T> static void Read(Node value, T &field) {
        if constexpr (std::is_enum_v<T>)
            field = static_cast<T>(ConvertJson::ToInt32(value));
        else if constexpr (requires { field.Read(value); })
            field.Read(value);
        else { // an array of any of these types
            field.clear();
            field.reserve(value.Size());
            ForEach(value, [&field](Node element) { Read(element, field.emplace_back()); });
        }
    }

    Node node_;
};
