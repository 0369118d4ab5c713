#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "base/Names.h"

// Where the sheets hold the values of an enumeration's members: each in the column that is called like it, unless
// ConfigurationKeys.cpp says otherwise.
class ConfigurationKeys {
 public:
  template <class Enum>
  static const ConfigurationKeys& Of() {
    static const ConfigurationKeys keys(NameOf<Enum>(), namesOf<Enum>);
    return keys;
  }

  std::span<const std::string_view> Members() const { return members; }  // by value
  std::span<const std::string_view> Columns() const { return columns; }

 private:
  ConfigurationKeys(std::string_view enumeration, std::span<const std::string_view> names);

  std::span<const std::string_view> members;
  std::vector<std::string_view> columns;
};

// Whether any enumeration has a member for the column.
bool IsKnownColumn(std::string_view column);
