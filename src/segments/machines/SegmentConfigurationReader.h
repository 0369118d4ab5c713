#pragma once
#include "configuration/ISegmentConfiguration.h"

// Returns the column of a segment's sheets that holds a machine's value, for example TruckSegmentConfigType::CraneSpeed
// for CraneConfigType::Speed. Each kind of segment defines it for its machines.
template <class Column, class Machine>
Column ColumnOf(Machine type);

// Lets a machine read its segment's sheets by the machine's own column names.
template <class Reader, class Column, class Machine>
class MachineColumns : public ISegmentConfiguration<Machine> {
 public:
  double GetValue(int level, Machine type, double fallback) const final {
    return Columns().GetValue(level, ColumnOf<Column>(type), fallback);
  }
  int GetValueMax(Machine type) const final { return Columns().GetValueMax(ColumnOf<Column>(type)); }

 private:
  const ISegmentConfiguration<Column>& Columns() const { return static_cast<const Reader&>(*this); }
};

// Reads the sheets of one segment. Vehicles use the segment's column names, and each machine uses its own.
template <SegmentType kind, class Column, class... Machines>
class SegmentConfigurationReader
    : public ISegmentConfiguration<Column>,
      public MachineColumns<SegmentConfigurationReader<kind, Column, Machines...>, Column, Machines>... {
 public:
  using Sheets = ISegmentConfigurationDictionary<Column>;
  explicit SegmentConfigurationReader(const Sheets& sheets) : configurationDictionary(sheets) {}

  // Chooses the segment. `index` is its position among those of its kind on its location.
  void SetSegmentIndex(int index, int location, LocationType type) {
    segmentIndex = index;
    locationIndex = location;
    locationType = type;
  }
  SegmentType GetSegmentType() const final { return kind; }
  int SegmentIndex() const final { return segmentIndex; }
  int LocationIndex() const final { return locationIndex; }
  LocationType GetLocationType() const final { return locationType; }

  using MachineColumns<SegmentConfigurationReader, Column, Machines>::GetValue...;
  using MachineColumns<SegmentConfigurationReader, Column, Machines>::GetValueMax...;
  double GetValue(int level, Column type, double fallback) const final {
    return configurationDictionary.GetValue(segmentIndex, level, type, fallback, locationIndex, locationType);
  }
  int GetValueMax(Column type) const final {
    return configurationDictionary.GetValueMax(segmentIndex, type, locationIndex, locationType);
  }

  // Returns the kinds of cargo that the segment handles.
  std::span<const CargoType> GetCargoTypes() const {
    return configurationDictionary.GetCargoTypes(segmentIndex, locationIndex, locationType);
  }

 private:
  const ISegmentConfigurationDictionary<Column>& configurationDictionary;
  int segmentIndex = 0;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
