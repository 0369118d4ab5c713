#include "segments/airport/AirportSegmentConfigurationReader.h"

#include <array>

// In the order of each machine's own columns. Past their end `at` throws.

template <>
AirportConfigType ColumnOf(CargoTransporterConfigType type) {
  using enum AirportConfigType;
  static constexpr std::array columns{TransporterCost,
                                      TransporterUpgradeCost,
                                      TransporterMovementSpeed,
                                      TransporterIdleMultiplier,
                                      TransporterLoadedMovementSpeed,
                                      TransporterCargoLoadSpeed,
                                      TransporterLoadedCargoLoadSpeed};
  return columns.at(size_t(type));
}

template <>
AirportConfigType ColumnOf(CargoDeliveryCarConfigType type) {
  using enum AirportConfigType;
  static constexpr std::array columns{CargoDeliveryCarSpeedUpgradeCost,       CargoDeliveryCarArrivingAtParkingDuration,
                                      CargoDeliveryCarLeavingParkingDuration, CargoDeliveryCarAbsenceParkingDuration,
                                      CargoDeliveryCarLengthUpgradeCost,      CargoDeliveryCarLength};
  return columns.at(size_t(type));
}
