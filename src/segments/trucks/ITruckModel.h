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
  // Returns where the truck is seen in its slot. Has no meaning while the truck is away.
  virtual Vector3 ViewPosition() const = 0;
  // Return whether there is a next level that the player can pay for.
  virtual bool CanUpgradeSpeed() const = 0;
  virtual bool CanUpgradeCargo() const = 0;
  // Buys the next level. Returns false at the highest level, or when the player can't pay for the next one.
  virtual bool TryUpgradeTruck(TruckUpgradeType type) = 0;
};
