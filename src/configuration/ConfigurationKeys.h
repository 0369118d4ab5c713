#pragma once
#include <span>
#include <string_view>

#include "configuration/ConfigurationTypes.h"

// Which column of the sheets holds the values of an enumeration's member.
struct ConfigurationKey {
  int member;
  std::string_view key;
  template <class Enum>
  constexpr ConfigurationKey(Enum value, std::string_view column) : member(int(value)), key(column) {}
};

// The columns of one enumeration, and its members' names for messages.
struct ConfigurationKeys {
  std::span<const ConfigurationKey> keys;
  std::span<const std::string_view> names;
};

template <class Enum>
ConfigurationKeys KeysOf();
