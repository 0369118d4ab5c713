#pragma once
#include <initializer_list>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "configuration/ConfigurationTable.h"
#include "configuration/ISegmentConfiguration.h"

// The columns of all segments of one kind, by location and by the segment's position there.
class SegmentTables {
 public:
  template <class Enum>
  static SegmentTables Of(const std::vector<SegmentValueDictionary>& segments) {
    return SegmentTables(segments, &ConfigurationTable::Of<Enum>, NameOf<Enum>());
  }

  int GetSegmentCount(int locationIndex, LocationType locationType) const;
  // Returns nullptr for a segment that the sheets lack. Only the first missing segment is logged.
  const ConfigurationTable* Find(int segment, int locationIndex, LocationType locationType) const;

 private:
  using MakeTable = ConfigurationTable (*)(const ConfigurationColumns&);
  struct Location {
    int index;
    LocationType type;
    std::vector<ConfigurationTable> segments;
  };
  SegmentTables(const std::vector<SegmentValueDictionary>& segments, MakeTable make, std::string_view name);
  const Location* FindLocation(int index, LocationType type) const;

  std::vector<Location> locations;
  std::string_view enumName;
  mutable bool ErrorLogged = false;
};

// Returns the cargo types that a segment loads. They are the same for all kinds of transport.
std::span<const CargoType> CargoTypesOf(int segment, int locationIndex, LocationType locationType);

// A building that belongs to the segments of one kind at one location.
struct Building {
  SegmentType segmentType;
  LocationType locationType;
  int locationIndex;
  ConfigurationTable columns;
  virtual ~Building() = default;
  Building(SegmentType segment, const SegmentValueDictionary& source, ConfigurationTable table)
      : segmentType(segment),
        locationType(source.locationType),
        locationIndex(source.LocationIndex),
        columns(std::move(table)) {}
};

template <class T>
class BuildingConfiguration final : public Building, public ISegmentConfiguration<T> {
 public:
  using Building::Building;
  SegmentType GetSegmentType() const override { return segmentType; }
  int SegmentIndex() const override { return 0; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return locationType; }
  double GetValue(int level, T type, double fallback) const override {
    return columns.Value(level, int(type), fallback, &levelMessages);
  }
  int GetValueMax(T type) const override { return columns.LastLevel(int(type)); }
};

// All buildings of one kind: the columns of the building sheets under its segment key.
class BuildingTables {
 public:
  template <class T>
  static BuildingTables Of(const ParsedConfiguration& sheets, std::string_view segmentKey) {
    return BuildingTables(
        sheets, segmentKey,
        [](SegmentType segmentType, const SegmentValueDictionary& source) -> std::unique_ptr<Building> {
          return std::make_unique<BuildingConfiguration<T>>(segmentType, source,
                                                            ConfigurationTable::Of<T>(source.valueDictionary));
        });
  }

  // Returns the building of the first location in the list that has one. Logs an error and returns nullptr when none
  // has.
  const Building* Find(SegmentType segmentType, LocationType locationType,
                       std::initializer_list<int> locationIndexes) const;

 private:
  using MakeBuilding = std::unique_ptr<Building> (*)(SegmentType, const SegmentValueDictionary&);
  BuildingTables(const ParsedConfiguration& sheets, std::string_view segmentKey, MakeBuilding make);

  std::vector<std::unique_ptr<Building>> buildings;
};
