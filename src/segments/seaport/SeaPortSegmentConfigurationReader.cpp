#include "segments/seaport/SeaPortSegmentConfigurationReader.h"

#include <array>

// In the order of each machine's own columns. Past their end `at` throws.

template <>
SeaPortSegmentConfigType ColumnOf(CraneConfigType type) {
  using enum SeaPortSegmentConfigType;
  static constexpr std::array columns{CraneCost, CraneSpeedUpgradeCost, CraneMovementSpeed, CraneIdleMultiplier};
  return columns.at(size_t(type));
}

template <>
SeaPortSegmentConfigType ColumnOf(CargoTransporterConfigType type) {
  using enum SeaPortSegmentConfigType;
  static constexpr std::array columns{ForkliftCost,
                                      ForkliftSpeedUpgradeCost,
                                      ForkliftMovementSpeed,
                                      ForkliftSpeedIdleGain,
                                      ForkliftLoadedMovementSpeed,
                                      ForkliftForkMovementSpeed,
                                      ForkliftLoadedForkMovementSpeed};
  return columns.at(size_t(type));
}
