#pragma once
#include <set>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "configuration/ConfigurationKeys.h"
#include "configuration/ParsedConfiguration.h"

// The error messages of a look-up. {0} stands for the index, {1} for the column's name.
struct LookupMessages {
  std::string_view belowZero;  // the index is appended
  std::string_view pastTheEnd;
  std::string_view missing;  // the name is appended
};
inline constexpr LookupMessages levelMessages{
    "Configuration: GetVariousValue: Unable to process request for level:",
    "Configuration: GetVariousValue: level {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: GetVariousValue: Mapped dictionary does not contain key : "};

// The columns of one enumeration, found by its members without comparing texts. The sheets' columns must outlive the
// table.
class ConfigurationTable {
 public:
  template <class Enum>
  static ConfigurationTable Of(const ConfigurationColumns& columns) {
    return ConfigurationTable(columns, ConfigurationKeys::Of<Enum>());
  }

  // Returns a column's value. Past the end of the column it is the last value, and `fallback` when the column is
  // missing or empty. Missing values are logged once, unless `messages` is null.
  double Value(int index, int member, double fallback, const LookupMessages* messages) const;

  // Returns nullptr for a column that the sheets lack.
  const std::vector<double>* Column(int member) const;
  int RowCount(int member) const;   // 0 for a missing column
  int LastLevel(int member) const;  // 0 for a missing column, which is logged as an error
  std::string_view NameOfMember(int member) const;

 private:
  void LogLack(int index, int member, const LookupMessages& messages) const;
  ConfigurationTable(const ConfigurationColumns& columns, const ConfigurationKeys& known);

  std::vector<const std::vector<double>*> byMember;
  std::span<const std::string_view> memberNames;
  mutable std::set<std::pair<int, int>> logged;  // pairs of index and member
};
