#pragma once
#include <map>
#include <string>
#include <vector>

#include "states/Enumerations.h"

// Values by level or row, under the keys of their columns.
using ConfigurationColumns = std::map<std::string, std::vector<double>, std::less<>>;

// The columns of one segment, or of one kind of building, at one location.
struct SegmentValueDictionary {
  std::string SegmentKey;
  int LocationIndex = 0;
  LocationType locationType = LocationType::Generic;
  ConfigurationColumns valueDictionary;

  bool IsSameAs(const SegmentValueDictionary& other) const {
    return LocationIndex == other.LocationIndex && locationType == other.locationType && SegmentKey == other.SegmentKey;
  }
};

// What a set of sheets says, by the names in the sheets.
struct ParsedConfiguration {
  // Segments are numbered by their order here.
  struct Transport {
    std::vector<SegmentValueDictionary> segments;
    std::vector<SegmentValueDictionary> buildings;
  };
  ConfigurationColumns GenericValueDictionary;
  Transport Trucks;
  Transport Train;
  Transport SeaPort;
  Transport AirPort;
  // Sheets without a single column that the game knows: a web page in place of a sheet, for instance.
  std::vector<std::string> foreignSheets;

  // A copy in which the other's columns replace those of the same name. Nothing is removed or reordered.
  ParsedConfiguration Merge(const ParsedConfiguration& target) const;
};
