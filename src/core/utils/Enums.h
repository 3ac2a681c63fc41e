// Converts enumerators to and from their names, which the servers and the text terms use. For values from 0 to 255.
#pragma once
#include <QString>
#include <array>
#include <string_view>
#include <type_traits>
#include <utility>

namespace Extensions {

namespace EnumNames {

// The compiler writes "Side::North" for a value with a name and "(Side)7" for one without.
template<auto Value> constexpr std::string_view Of() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("Value = ") + 8);
    name = name.substr(0, name.find_first_of(";]"));
    return name.starts_with('(') ? std::string_view() : name.substr(name.rfind(':') + 1);
}

template<class Enum, std::size_t... Values> constexpr auto All(std::index_sequence<Values...>) {
    return std::array{Of<static_cast<Enum>(Values)>()...};
}

template<class Enum> inline constexpr auto table = All<Enum>(std::make_index_sequence<256>());

} // namespace EnumNames

// Empty for a value without a name.
template<class Enum>
requires std::is_enum_v<Enum> QString NameOf(Enum value) {
    const auto index = static_cast<std::size_t>(value);
    if (index >= EnumNames::table<Enum>.size()) return {};
    return QString::fromLatin1(EnumNames::table<Enum>[index].data(), EnumNames::table<Enum>[index].size());
}

// Case-sensitive.
template<class Enum>
requires std::is_enum_v<Enum> Enum ToEnum(const QString &text, Enum defaultValue) {
    for (std::size_t i = 0; i < EnumNames::table<Enum>.size(); ++i)
        if (const std::string_view name = EnumNames::table<Enum>[i]; !name.empty() && text == QLatin1String(name))
            return static_cast<Enum>(i);
    return defaultValue;
}

} // namespace Extensions
