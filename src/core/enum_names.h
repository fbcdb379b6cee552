// The names of an enumeration's members, as they stand in the code. The save, documents and assets hold them as text.
#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace enum_names {

// "... [value = TimerKeys::LifeTimer]" for a member, "(TimerKeys)99" for a number without one.
template <auto value>
constexpr std::string_view spelled() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.starts_with('(')) return {};
    return text.substr(text.rfind(':') + 1);
}

template <class Enum, int... index>
constexpr auto table(std::integer_sequence<int, index...>) {
    return std::array{spelled<Enum(index)>()...};
}
template <class Enum>
inline constexpr auto names = table<Enum>(std::make_integer_sequence<int, 64>());

}  // namespace enum_names

// For an `enum class` or an `enum E : int` with members from 0 to 63; "" for any other value.
template <class Enum>
constexpr std::string_view nameOf(Enum member) {
    auto& names = enum_names::names<Enum>;
    return size_t(member) < names.size() ? names[size_t(member)] : std::string_view();
}

template <class Enum>
constexpr std::optional<Enum> memberNamed(std::string_view name) {
    auto& names = enum_names::names<Enum>;
    for (size_t i = 0; i < names.size(); ++i)
        if (!name.empty() && names[i] == name) return Enum(i);
    return {};
}
