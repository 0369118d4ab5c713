#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "base/Names.h"

// Maps the members of an enumeration to columns of the sheets. A column has the name of its member, unless
// ConfigurationKeys.cpp lists another name.
class ConfigurationKeys {
 public:
  template <class Enum>
  static const ConfigurationKeys& Of() {
    static const ConfigurationKeys keys(NameOf<Enum>(), namesOf<Enum>);
    return keys;
  }

  std::span<const std::string_view> Members() const { return members; }  // indexed by the member's value
  std::span<const std::string_view> Columns() const { return columns; }

 private:
  ConfigurationKeys(std::string_view enumeration, std::span<const std::string_view> names);

  std::span<const std::string_view> members;
  std::vector<std::string_view> columns;
};

// Returns true when any enumeration has a member for the column.
bool IsKnownColumn(std::string_view column);
