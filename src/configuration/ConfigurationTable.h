#pragma once
#include <set>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "configuration/ConfigurationKeys.h"
#include "configuration/ParsedConfiguration.h"

// What a look-up writes to the error log: {0} stands for the index, {1} for the column's name.
struct LookupMessages {
  std::string_view belowZero;  // the index follows
  std::string_view pastTheEnd;
  std::string_view missing;  // the name follows
};
inline constexpr LookupMessages levelMessages{
    "Configuration: GetVariousValue: Unable to process request for level:",
    "Configuration: GetVariousValue: level {0} is outside of defined values for type {1}. Max value will be provided "
    "instead.",
    "ConfigurationDict: GetVariousValue: Mapped dictionary does not contain key : "};

// The columns of one enumeration, found by its members without comparing texts. The sheets' columns must outlive it.
class ConfigurationTable {
 public:
  template <class Enum>
  static ConfigurationTable Of(const ConfigurationColumns& columns) {
    return ConfigurationTable(columns, ConfigurationKeys::Of<Enum>());
  }

  // Past the end of a column its last value counts; the fallback is the answer when there is none. What the sheets lack
  // is logged once, unless there are no messages for it.
  double Value(int index, int member, double fallback, const LookupMessages* messages) const;

  // Nothing for a column that the sheets lack.
  const std::vector<double>* Column(int member) const;
  int RowCount(int member) const;   // 0 for a missing column
  int LastLevel(int member) const;  // 0, with an error line, for a missing column
  std::string_view NameOfMember(int member) const;

 private:
  void LogLack(int index, int member, const LookupMessages& messages) const;
  ConfigurationTable(const ConfigurationColumns& columns, const ConfigurationKeys& known);

  std::vector<const std::vector<double>*> byMember;
  std::span<const std::string_view> memberNames;
  mutable std::set<std::pair<int, int>> logged;  // index and member
};
