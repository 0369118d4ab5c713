#pragma once
#include "engine/Geometry.h"
#include "states/EconomyTypes.h"
#include "states/Enumerations.h"

// A truck, as the rest of the game knows it.
class ITruckModel {
 public:
  using OfferedAs = ITruckModel;
  virtual ~ITruckModel() = default;
  virtual CargoType GetCargoType() const = 0;
  virtual TruckModelState ModelState() const = 0;
  // Where it is seen; the origin while it is away.
  virtual Vector3 ViewPosition() const = 0;
  // Below the maximum, and the player can pay for it.
  virtual bool CanUpgradeSpeed() const = 0;
  virtual bool CanUpgradeCargo() const = 0;
  // The next level. Only below the maximum.
  virtual bool TryUpgradeTruck(TruckUpgradeType type) = 0;
};
