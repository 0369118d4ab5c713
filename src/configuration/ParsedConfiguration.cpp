/*
 * Lays one set of parsed sheets over another. Merge copies its own object and then runs the
 * Replace overloads, from transports down to segments and columns, so neither input changes.
 */
#include "configuration/ParsedConfiguration.h"

#include <algorithm>

namespace {

// Replaces a column as a whole, not level by level: {5} over {1, 2, 3} leaves just {5}.
void Replace(ConfigurationColumns& columns, const ConfigurationColumns& target) {
  for (const auto& [key, values] : target) columns.insert_or_assign(key, values);
}

// New segments go to the end, because a segment's place in the list is its number and known ones
// must keep theirs.
void Replace(std::vector<SegmentValueDictionary>& segments, const std::vector<SegmentValueDictionary>& target) {
  for (const SegmentValueDictionary& segment : target) {
    const auto known = std::find_if(segments.begin(), segments.end(),
                                    [&](const SegmentValueDictionary& other) { return other.IsSameAs(segment); });
    if (known == segments.end())
      segments.push_back(segment);
    else
      Replace(known->valueDictionary, segment.valueDictionary);
  }
}

void Replace(ParsedConfiguration::Transport& transport, const ParsedConfiguration::Transport& target) {
  Replace(transport.segments, target.segments);
  Replace(transport.buildings, target.buildings);
}

}  // namespace

ParsedConfiguration ParsedConfiguration::Merge(const ParsedConfiguration& target) const {
  ParsedConfiguration merged = *this;
  Replace(merged.GenericValueDictionary, target.GenericValueDictionary);
  Replace(merged.Trucks, target.Trucks);
  Replace(merged.Train, target.Train);
  Replace(merged.SeaPort, target.SeaPort);
  Replace(merged.AirPort, target.AirPort);
  return merged;
}
