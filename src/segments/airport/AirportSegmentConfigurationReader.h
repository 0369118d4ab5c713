#pragma once
#include "configuration/IAirPortSegmentConfiguration.h"
#include "configuration/IMachineConfigurations.h"
#include "segments/machines/SegmentConfigurationReader.h"

template <>
AirportConfigType ColumnOf(CargoTransporterConfigType type);
template <>
AirportConfigType ColumnOf(CargoDeliveryCarConfigType type);

// Reads the configuration columns of one airport.
class AirportSegmentConfigurationReader final
    : public SegmentConfigurationReader<SegmentType::Airport, AirportConfigType, CargoTransporterConfigType,
                                        CargoDeliveryCarConfigType> {
 public:
  using SegmentConfigurationReader::SegmentConfigurationReader;
};
