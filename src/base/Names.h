#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>

// Returns the name of a class without its namespace, as templates, save files, logs and error texts use it.
template <class T>
constexpr std::string_view NameOf() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("T = ") + 4);
  text = text.substr(0, text.find_first_of(";]"));
  const auto colon = text.substr(0, text.find('<')).rfind(':');
  return colon == text.npos ? text : text.substr(colon + 1);
}

template <auto Value>
constexpr std::string_view NameOfValue() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("Value = ") + 8);
  text = text.substr(0, text.find_first_of(";]"));
  const auto colon = text.rfind(':');
  if (colon != text.npos) text.remove_prefix(colon + 1);
  return text.find(')') == text.npos ? text : std::string_view();  // "(Enum)7": no enumerator has this value
}

template <class Enum, int... Index>
constexpr auto MakeNames(std::integer_sequence<int, Index...>) {
  constexpr std::array<std::string_view, sizeof...(Index)> names{NameOfValue<Enum(Index)>()...};
  static_assert(names != decltype(names){}, "Here the enumeration is only declared: include its definition.");
  if constexpr (!NameOfValue<Enum(sizeof...(Index))>().empty())
    return MakeNames<Enum>(std::make_integer_sequence<int, 2 * sizeof...(Index)>{});
  else
    return names;
}

// The names of an enumeration's values, by value. Values without an enumerator have an empty name. Enumerators from 64
// on must follow each other without a gap.
template <class Enum>
inline constexpr auto namesOf = MakeNames<Enum>(std::make_integer_sequence<int, 64>{});

template <class Enum>
requires std::is_enum_v<Enum>
constexpr std::string_view ToName(Enum value) {
  const auto index = static_cast<int64_t>(value);
  return index >= 0 && index < int64_t(namesOf<Enum>.size()) ? namesOf<Enum>[size_t(index)] : std::string_view();
}

template <class Enum>
requires std::is_enum_v<Enum>
constexpr bool FromName(std::string_view name, Enum& value) {
  for (size_t i = 0; i < namesOf<Enum>.size(); ++i)
    if (!name.empty() && namesOf<Enum>[i] == name) {
      value = Enum(i);
      return true;
    }
  return false;
}
