#include "segments/trucks/TruckSegmentConfigurationReader.h"

#include <array>

// In the order of each machine's own columns. Past their end `at` throws.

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
