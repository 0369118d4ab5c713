#pragma once
#include "configuration/IMachineConfigurations.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "segments/machines/SegmentConfigurationReader.h"

template <>
SeaPortSegmentConfigType ColumnOf(CraneConfigType type);
template <>
SeaPortSegmentConfigType ColumnOf(CargoTransporterConfigType type);

// Reads the configuration columns of one sea port.
class SeaPortSegmentConfigurationReader final
    : public SegmentConfigurationReader<SegmentType::SeaPort, SeaPortSegmentConfigType, CraneConfigType,
                                        CargoTransporterConfigType> {
 public:
  using SegmentConfigurationReader::SegmentConfigurationReader;
};
