#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ISeaPortSegmentConfiguration.h"

// The columns of one port. Its ships and its belt read them as they are; cranes and forklifts each in their own terms.
class SeaPortSegmentConfigurationReader final : public ISeaPortSegmentConfiguration,
                                                public ICraneConfiguration,
                                                public ICargoTransporterConfiguration {
 public:
  explicit SeaPortSegmentConfigurationReader(const ISeaPortSegmentConfigurationDictionary& sheets)
      : configurationDictionary(sheets) {}

  // The port's position among those of its location.
  void SetSegmentIndex(int index, int location, LocationType type) {
    segmentIndex = index;
    locationIndex = location;
    locationType = type;
  }
  SegmentType GetSegmentType() const override { return SegmentType::SeaPort; }
  int SegmentIndex() const override { return segmentIndex; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return locationType; }

  double GetValue(int level, SeaPortSegmentConfigType type, double fallback) const override {
    return configurationDictionary.GetValue(segmentIndex, level, type, fallback, locationIndex, locationType);
  }
  int GetValueMax(SeaPortSegmentConfigType type) const override {
    return configurationDictionary.GetValueMax(segmentIndex, type, locationIndex, locationType);
  }
  double GetValue(int level, CraneConfigType type, double fallback) const override {
    return GetValue(level, ColumnOf(type), fallback);
  }
  int GetValueMax(CraneConfigType type) const override { return GetValueMax(ColumnOf(type)); }
  double GetValue(int level, CargoTransporterConfigType type, double fallback) const override {
    return GetValue(level, ColumnOf(type), fallback);
  }
  int GetValueMax(CargoTransporterConfigType type) const override { return GetValueMax(ColumnOf(type)); }

  // The kinds that the port's ships bring.
  std::span<const CargoType> GetCargoTypes() const {
    return configurationDictionary.GetCargoTypes(segmentIndex, locationIndex, locationType);
  }

 private:
  static SeaPortSegmentConfigType ColumnOf(CraneConfigType type);
  static SeaPortSegmentConfigType ColumnOf(CargoTransporterConfigType type);

  const ISeaPortSegmentConfigurationDictionary& configurationDictionary;
  int segmentIndex = 0;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
