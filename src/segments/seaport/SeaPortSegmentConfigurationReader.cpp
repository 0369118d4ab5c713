#include "segments/seaport/SeaPortSegmentConfigurationReader.h"

#include <array>

// The columns are listed in the order of the machine's own enum. `at` throws for a value that has no column here.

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
