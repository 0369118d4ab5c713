#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "segments/machines/SegmentConfigurationReader.h"

template <>
TruckSegmentConfigType ColumnOf(CraneConfigType type);
template <>
TruckSegmentConfigType ColumnOf(ConveyorConfigType type);
template <>
TruckSegmentConfigType ColumnOf(DroneConfigType type);

// Reads the sheets of one truck area.
class TruckSegmentConfigurationReader final
    : public SegmentConfigurationReader<SegmentType::TruckLoadingArea, TruckSegmentConfigType, CraneConfigType,
                                        ConveyorConfigType, DroneConfigType> {
 public:
  using SegmentConfigurationReader::SegmentConfigurationReader;
};
