/*
 * Separates the configuration of boosts into two styles of access. The profit doubler and the bird
 * have one named function per value, so callers need neither a column nor a fallback. The other
 * boosters are read by row and column through IRowConfiguration, whose type parameter keeps their
 * columns apart.
 */
#pragma once
#include "configuration/IRowConfiguration.h"

// No function of IBoostConfiguration takes this type, so a new column stays invisible to its
// callers until a function is added as well.
enum class CashBoostTypes {
  MaxDurationSeconds,
  TimeAddedPerRVSeconds,
  BoostMultiplier,
  SpeedBoostDurationSeconds,
  FreeSpeedBoostReloadDuration,
  BoostRainbowEnableBird,
  BoostRainbowEnableDiagonalMovement,
  BoostRainbowBirdMoveSpeedMinimum,
  BoostRainbowBirdMoveSpeedMaximum,
  BoostRainbowBirdSpawnDelayMinimum,
  BoostRainbowBirdSpawnDelayMaximum,
  BoostRainbowBirdSpawnDelayAfterUseMinimum,
  BoostRainbowBirdSpawnDelayAfterUseMaximum,
  BoostRainbowEventBirdUnlockLane
};

// Values of the profit doubler, which the player gets for watching videos, and of the rainbow bird.
class IBoostConfiguration {
 public:
  virtual ~IBoostConfiguration() = default;
  virtual int BoostTimePerRvWatchSeconds() const = 0;
  virtual int BoostTimeMaxDurationSeconds() const = 0;
  virtual float BoostMultiplier() const = 0;  // a whole number
  virtual double SpeedBoostDurationInSeconds() const = 0;
  // An int can't carry a fraction, unlike the double of SpeedBoostDurationInSeconds.
  virtual int FreeSpeedBoostReloadDuration() const = 0;
  // This and the next function return a float and not a bool, so the caller has to compare the
  // result itself; this interface defines no threshold.
  virtual float BoostRainbowEnableBird() const = 0;
  virtual float BoostRainbowEnableDiagonalMovement() const = 0;
  virtual int BoostRainbowEventBirdUnlockLane() const = 0;
  // The limits are fetched by separate calls, and the interface doesn't promise that a minimum
  // lies below its maximum.
  virtual float BoostRainbowBirdMoveSpeedMinimum() const = 0;
  virtual float BoostRainbowBirdMoveSpeedMaximum() const = 0;
  virtual float BoostRainbowBirdSpawnDelayMinimum() const = 0;
  virtual float BoostRainbowBirdSpawnDelayMaximum() const = 0;
  virtual float BoostRainbowBirdSpawnDelayAfterUseMinimum() const = 0;
  virtual float BoostRainbowBirdSpawnDelayAfterUseMaximum() const = 0;
};

enum class RainbowBoosterConfigType {
  RainbowBoosterId,
  RainbowBoosterDuration,
  RainbowBoosterMultiplier,
  RainbowBoosterDroneSpeed,
  RainbowBoosterSeaPortShipDurationFactor,
  RainbowBoosterTrainDeliveryFactor,
  RainbowBoosterTruckBoost,
  RainbowBoosterTruckDeliveryTime,
  RainbowBoosterCargoFactor
};
using IRainbowBoosterConfiguration = IRowConfiguration<RainbowBoosterConfigType>;

enum class MegaDoublerConfigType {
  MegaDoublerId,
  MegaDoublerHCCost,
  MegaDoublerMultiplier,
  MegaDoublerDuration,
  MegaDoublerEnabled
};
using IMegaDoublerConfiguration = IRowConfiguration<MegaDoublerConfigType>;

enum class SuperBuildingBoosterConfigTypes {
  BuildingBoosterDuration,
  BuildingBoosterSoftCurrencyBonusMultiplier,
  BuildingBoosterConstructionTimeBonusMultiplier
};
using ISuperBuildingBoosterConfiguration = IRowConfiguration<SuperBuildingBoosterConfigTypes>;

enum class DiscountForAdConfigType { AdsSoftCurrencyDiscountPercent, AdsSoftCurrencyDiscountTimeInSeconds };
using IDiscountForAdConfiguration = IRowConfiguration<DiscountForAdConfigType>;
