#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ITruckSegmentConfiguration.h"

// The columns of one truck area. Its trucks read them as they are; crane, belt and drone each in their own terms.
class TruckSegmentConfigurationReader final : public ITruckSegmentConfiguration,
                                              public ICraneConfiguration,
                                              public IConveyorConfiguration,
                                              public IDroneConfiguration {
 public:
  explicit TruckSegmentConfigurationReader(const ITruckSegmentConfigurationDictionary& sheets)
      : configurationDictionary(sheets) {}

  // The area's position among those of its location.
  void SetSegmentIndex(int index, int location, LocationType type) {
    segmentIndex = index;
    locationIndex = location;
    locationType = type;
  }
  SegmentType GetSegmentType() const override { return SegmentType::TruckLoadingArea; }
  int SegmentIndex() const override { return segmentIndex; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return locationType; }

  double GetValue(int level, TruckSegmentConfigType type, double fallback) const override {
    return configurationDictionary.GetValue(segmentIndex, level, type, fallback, locationIndex, locationType);
  }
  int GetValueMax(TruckSegmentConfigType type) const override {
    return configurationDictionary.GetValueMax(segmentIndex, type, locationIndex, locationType);
  }
  double GetValue(int level, CraneConfigType type, double fallback) const override {
    return GetValue(level, ColumnOf(type), fallback);
  }
  int GetValueMax(CraneConfigType type) const override { return GetValueMax(ColumnOf(type)); }
  double GetValue(int level, ConveyorConfigType type, double fallback) const override {
    return GetValue(level, ColumnOf(type), fallback);
  }
  int GetValueMax(ConveyorConfigType type) const override { return GetValueMax(ColumnOf(type)); }
  double GetValue(int level, DroneConfigType type, double fallback) const override {
    return GetValue(level, ColumnOf(type), fallback);
  }
  int GetValueMax(DroneConfigType type) const override { return GetValueMax(ColumnOf(type)); }

  // The kinds that the area handles.
  std::span<const CargoType> GetCargoTypes() const {
    return configurationDictionary.GetCargoTypes(segmentIndex, locationIndex, locationType);
  }

 private:
  static TruckSegmentConfigType ColumnOf(CraneConfigType type);
  static TruckSegmentConfigType ColumnOf(ConveyorConfigType type);
  static TruckSegmentConfigType ColumnOf(DroneConfigType type);

  const ITruckSegmentConfigurationDictionary& configurationDictionary;
  int segmentIndex = 0;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
