#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "segments/machines/SegmentConfigurationReader.h"

template <>
TrainSegmentConfigType ColumnOf(CraneConfigType type);
template <>
TrainSegmentConfigType ColumnOf(ConveyorConfigType type);
template <>
TrainSegmentConfigType ColumnOf(DroneConfigType type);

// Reads the configuration columns of one train station.
class TrainSegmentConfigurationReader final
    : public SegmentConfigurationReader<SegmentType::TrainStation, TrainSegmentConfigType, CraneConfigType,
                                        ConveyorConfigType, DroneConfigType> {
 public:
  using SegmentConfigurationReader::SegmentConfigurationReader;
};
