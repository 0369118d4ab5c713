#include "segments/trucks/TruckSegmentConfigurationReader.h"

#include <array>

// Each list has the order of the machine's own columns. `at` throws for a column past the end.

template <>
TruckSegmentConfigType ColumnOf(CraneConfigType type) {
  using enum TruckSegmentConfigType;
  static constexpr std::array columns{CraneUnlockCost, CraneSpeedUpgradeCost, CraneSpeed, CraneIdleMultiplier};
  return columns.at(size_t(type));
}

template <>
TruckSegmentConfigType ColumnOf(ConveyorConfigType type) {
  using enum TruckSegmentConfigType;
  static constexpr std::array columns{ConveyorUpgradeCost, ConveyorSpeed};
  return columns.at(size_t(type));
}

template <>
TruckSegmentConfigType ColumnOf(DroneConfigType type) {
  using enum TruckSegmentConfigType;
  static constexpr std::array columns{DroneUnlock,
                                      DroneUpgrade,
                                      DroneSpeed,
                                      DroneIdle,
                                      DroneBoostDuration,
                                      DroneMarkingDuration,
                                      DroneMarkingReward,
                                      DroneRequiredTrucksCount,
                                      DroneRequiredTrucksLevel};
  return columns.at(size_t(type));
}
