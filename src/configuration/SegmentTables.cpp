/*
 * Turns parsed sheets into tables that can be looked up by location. SegmentTables groups segments
 * by location and finds them by position; BuildingTables keeps a flat list of one kind of building
 * and searches it by transport and location. Both are filled in their constructors and only read
 * afterwards, so the pointers that Find returns stay valid as long as the tables' contents live.
 */
#include "configuration/SegmentTables.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Formats.h"

// Numbers segments within their location, in sheet order. With segments at locations 0, 1 and 0 of
// one type, the third becomes position 1 of location 0.
SegmentTables::SegmentTables(const std::vector<SegmentValueDictionary>& segments, MakeTable make, std::string_view name)
    : enumName(name) {
  for (const SegmentValueDictionary& segment : segments) {
    auto location = std::find_if(locations.begin(), locations.end(), [&](const Location& known) {
      return known.index == segment.LocationIndex && known.type == segment.locationType;
    });
    // A location is added only when a segment for it is at hand, so no location in the list is
    // ever without segments.
    if (location == locations.end())
      location = locations.insert(locations.end(), {segment.LocationIndex, segment.locationType, {}});
    location->segments.push_back(make(segment.valueDictionary));
  }
}

const SegmentTables::Location* SegmentTables::FindLocation(int index, LocationType type) const {
  for (const Location& location : locations)
    if (location.index == index && location.type == type) return &location;
  return nullptr;
}

// An unknown location counts as having no segments and isn't logged.
int SegmentTables::GetSegmentCount(int locationIndex, LocationType locationType) const {
  const Location* location = FindLocation(locationIndex, locationType);
  return location ? int(location->segments.size()) : 0;
}

// Checks for a negative position before the cast to size_t, which would turn -1 into a huge
// number.
const ConfigurationTable* SegmentTables::Find(int segment, int locationIndex, LocationType locationType) const {
  const Location* location = FindLocation(locationIndex, locationType);
  if (location && segment >= 0 && size_t(segment) < location->segments.size())
    return &location->segments[size_t(segment)];
  // One flag serves the whole table: after the first miss, misses of other segments and locations
  // stay silent too. It is mutable because lookups are const.
  if (ErrorLogged) return nullptr;
  ErrorLogged = true;
  const std::string_view message =
      location ? "Attempt to get configuration index:{0} location:{1} while maximum index is {2}defined in config "
                 "dictionary."
               : "Attempt to get configuration index:{0} location:{1} while locationKey is not contained in config "
                 "dictionary.";
  // The subtraction can't wrap around, as a known location has at least one segment. With three
  // segments, asking for position 3 reports a maximum of 2.
  const std::string last = location ? std::to_string(location->segments.size() - 1) : "";
  LogError(std::string(enumName) +
           " Dictionary: " + FillPlaces(message, {std::to_string(segment), std::string(ToName(locationType)), last}));
  return nullptr;
}

// The sheets' entries don't say which transport they belong to, so it is taken from the list that
// holds them. Entries with another segment key are skipped.
BuildingTables::BuildingTables(const ParsedConfiguration& sheets, std::string_view segmentKey, MakeBuilding make) {
  const std::pair<SegmentType, const ParsedConfiguration::Transport*> transports[] = {
      {SegmentType::TruckLoadingArea, &sheets.Trucks},
      {SegmentType::TrainStation, &sheets.Train},
      {SegmentType::SeaPort, &sheets.SeaPort},
      {SegmentType::Airport, &sheets.AirPort}};
  for (const auto& [segmentType, transport] : transports)
    for (const SegmentValueDictionary& source : transport->buildings)
      if (source.SegmentKey == segmentKey) buildings.push_back(make(segmentType, source));
}

// The order of the indexes sets the preference, not the order of the buildings: with {3, 0},
// location 3 wins even if the building of location 0 was stored first. Transport and location type
// must match in either case.
const Building* BuildingTables::Find(SegmentType segmentType, LocationType locationType,
                                     std::initializer_list<int> locationIndexes) const {
  for (const int locationIndex : locationIndexes)
    for (const auto& building : buildings)
      if (building->segmentType == segmentType && building->locationType == locationType &&
          building->locationIndex == locationIndex)
        return building.get();

  const std::string segmentName(ToName(segmentType));
  const bool isTransport = segmentType == SegmentType::TruckLoadingArea || segmentType == SegmentType::TrainStation ||
                           segmentType == SegmentType::SeaPort || segmentType == SegmentType::Airport;
  // Names the first index, the one really asked for, and not the fallbacks. The list must not be
  // empty here, since its first element is read. For a segment type that is no transport the place
  // is left out.
  const std::string place =
      isTransport ? ", " + std::string(ToName(locationType)) + " " + std::to_string(*locationIndexes.begin()) : "";
  LogError("SegmentBuildingConfigurationProvider: Unable to provide building configuration for " + segmentName + place +
           " as it is not defined.");
  return nullptr;
}
