#pragma once
#include "states/Enumerations.h"

// What a learned skill improves.
enum class SkillEffect {
  none,
  CranesSpeedUp,
  ConveyorSpeedUp,
  IdleCashBoost,
  AdsRainbowBoostDuration,
  AdsWatchAmount,
  DroneSpeed,
  DroneMoney,
  PerfectFill,
  UpgradeCost,
  CargoCost
};

// The factors that the player's skills give. All of them are at least 1.
class ISkillProvider {
 public:
  virtual ~ISkillProvider() = default;

  virtual double GetBoost(SkillEffect effect) const = 0;
  // Skills do nothing at an event's location.
  double GetBoost(SkillEffect effect, LocationType locationType) const {
    return locationType == LocationType::Generic ? GetBoost(effect) : 1;
  }
  virtual double GetCargoBoost(CargoType cargoType) const = 0;
};
