#pragma once
#include <map>
#include <string>
#include <vector>

#include "states/Enumerations.h"

// Columns by their keys. Each column holds its values by level or row.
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

// The values of a set of sheets, by the names in the sheets.
struct ParsedConfiguration {
  // The order of `segments` gives the segments their numbers.
  struct Transport {
    std::vector<SegmentValueDictionary> segments;
    std::vector<SegmentValueDictionary> buildings;
  };
  ConfigurationColumns GenericValueDictionary;
  Transport Trucks;
  Transport Train;
  Transport SeaPort;
  Transport AirPort;
  bool hasKnownColumns = false;  // stays false when all sheets are foreign, such as the sign-in page of a network

  // Returns a copy in which columns of `target` replace those of the same name. No column is removed or moved.
  ParsedConfiguration Merge(const ParsedConfiguration& target) const;
};
