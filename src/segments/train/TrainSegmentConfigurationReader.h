#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ITrainSegmentConfiguration.h"

// The columns of one train station. Its trains read them as they are; cranes, belt and drone each in their own terms.
class TrainSegmentConfigurationReader final : public ITrainSegmentConfiguration,
                                              public ICraneConfiguration,
                                              public IConveyorConfiguration,
                                              public IDroneConfiguration {
 public:
  explicit TrainSegmentConfigurationReader(const ITrainSegmentConfigurationDictionary& sheets)
      : configurationDictionary(sheets) {}

  // The station's position among those of its location.
  void SetSegmentIndex(int index, int location, LocationType type) {
    segmentIndex = index;
    locationIndex = location;
    locationType = type;
  }
  SegmentType GetSegmentType() const override { return SegmentType::TrainStation; }
  int SegmentIndex() const override { return segmentIndex; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return locationType; }

  double GetValue(int level, TrainSegmentConfigType type, double fallback) const override {
    return configurationDictionary.GetValue(segmentIndex, level, type, fallback, locationIndex, locationType);
  }
  int GetValueMax(TrainSegmentConfigType type) const override {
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

  // The kinds that the station handles.
  std::span<const CargoType> GetCargoTypes() const {
    return configurationDictionary.GetCargoTypes(segmentIndex, locationIndex, locationType);
  }

 private:
  static TrainSegmentConfigType ColumnOf(CraneConfigType type);
  static TrainSegmentConfigType ColumnOf(ConveyorConfigType type);
  static TrainSegmentConfigType ColumnOf(DroneConfigType type);

  const ITrainSegmentConfigurationDictionary& configurationDictionary;
  int segmentIndex = 0;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
