/*
 * Resolves the column names once, so that later lookups index a vector by enum member instead of
 * searching for text. The table stores pointers into the columns it was built from, so these must
 * outlive it and stay in place. Lookups go through Column, which returns null for a column that
 * the sheets lack.
 */
#include "configuration/ConfigurationTable.h"

#include "base/Log.h"
#include "engine/Formats.h"

ConfigurationTable::ConfigurationTable(const ConfigurationColumns& columns, const ConfigurationKeys& known)
    : memberNames(known.Members()) {
  for (const std::string_view key : known.Columns()) {
    const auto column = columns.find(key);
    // A null holds the place of a missing column, because positions must match the enum's members.
    byMember.push_back(column != columns.end() ? &column->second : nullptr);
  }
}

const std::vector<double>* ConfigurationTable::Column(int member) const {
  // The conversion turns a negative member into a huge number, so one comparison covers both ends.
  return size_t(member) < byMember.size() ? byMember[size_t(member)] : nullptr;
}

std::string_view ConfigurationTable::NameOfMember(int member) const {
  return size_t(member) < memberNames.size() ? memberNames[size_t(member)] : std::string_view();
}

double ConfigurationTable::Value(int index, int member, double fallback, const LookupMessages* messages) const {
  const std::vector<double>* column = Column(member);
  if (column && index >= 0 && size_t(index) < column->size()) return (*column)[size_t(index)];
  // Each pair of index and member is logged once.
  if (messages && logged.insert({index, member}).second) LogLack(index, member, *messages);
  // With the values 10, 20, 30, index 5 gives 30 and index -1 gives the fallback.
  return column && index >= 0 && !column->empty() ? column->back() : fallback;
}

void ConfigurationTable::LogLack(int index, int member, const LookupMessages& messages) const {
  const std::string name(NameOfMember(member));
  if (index < 0)
    LogError(std::string(messages.belowZero) + std::to_string(index));
  else if (!Column(member))
    LogError(std::string(messages.missing) + name);
  else
    LogError(FillPlaces(messages.pastTheEnd, {std::to_string(index), name}));
}

int ConfigurationTable::RowCount(int member) const {
  const std::vector<double>* column = Column(member);
  return column ? int(column->size()) : 0;
}

int ConfigurationTable::LastLevel(int member) const {
  // An empty column gives -1.
  if (Column(member)) return RowCount(member) - 1;
  LogError(std::string("ConfigurationDict: GetValueMax: Mapped dictionary does not contain key : ")
               .append(NameOfMember(member)));
  return 0;
}
