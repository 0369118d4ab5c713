#pragma once
#include <vector>

#include "base/Random.h"
#include "configuration/IMachineConfigurations.h"
#include "economy/IEconomyController.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/ICargoManager.h"
#include "segments/machines/Earned.h"
#include "states/AirportStates.h"

class SegmentItem;

// The car that brings an airport's cargo, with one unit of a random kind on each cart. It arrives, waits until all
// units have been taken, and drives off for more.
class CargoDeliveryCarModel final : public Held {
 public:
  // A unit of cargo was created for one of the carts, far off the screen. The listener must place it and give its
  // object a parent.
  Signal<CargoMono&> CargoCreated;

  void Initialize(SegmentItem& segment, const ICargoDeliveryCarConfiguration& columns,
                  std::span<const CargoType> kindsOfCargo);
  void SetState(const CargoDeliveryCarState& saved);
  CargoDeliveryCarState State() const { return {speedLevel.Saved(), lengthLevel.Saved()}; }
  // Lets the car set off for the first time. Called when the airport is unlocked and the car has a view.
  void Unlock() { isLocked = false; }
  // Called once a frame while the airport's location is on screen.
  void Update(float seconds);

  // ---- The cycle

  ParkingMovementSate ParkingMovementState() const { return movement; }
  bool IsParked() const { return movement == ParkingMovementSate::Parked; }
  // Seconds since this state began, and how long it lasts. A parked car has no fixed duration: StateDuration() is 0.
  float StateTime() const { return stateTime; }
  float StateDuration() const { return stateDuration; }
  int CarLength() const { return GetLength(lengthLevel); }  // in carts
  // Returns nullptr when the cart is empty. Transporters and the player may take the cargo while the car is parked.
  CargoMono* CargoAt(size_t cart) const { return cart < carts.size() ? carts[cart].Get() : nullptr; }

  // ---- Speed and carts, for sale

  ResourceDefinition* CostResource() const;
  int SpeedLevel() const { return speedLevel; }
  int LengthLevel() const { return lengthLevel; }
  bool MaxSpeedLevelReached() const { return speedLevel >= maxSpeed; }
  bool MaxLengthLevelReached() const { return lengthLevel >= maxLength; }
  int64_t GetSpeedUpgradeCost(int level) const;
  int64_t GetLengthUpgradeCost(int level) const;
  bool TryPurchaseSpeedLevel();
  bool TryPurchaseCargoCart();
  int AvailableUpgradesCount() const;
  float GetArrivingDuration(int atSpeedLevel) const;  // seconds
  int GetLength(int atLengthLevel) const;

 private:
  void Enter(ParkingMovementSate next);
  float DurationOf(ParkingMovementSate phase) const;
  void ResetCargos();

  Inject<IEconomyController> economy;
  Inject<ICargoManager> cargoManager;
  Inject<Random> random;

  SegmentItem* parentSegment = nullptr;
  const ICargoDeliveryCarConfiguration* configuration = nullptr;
  std::span<const CargoType> cargoTypes;
  int maxSpeed = 0;
  int maxLength = 0;
  Earned speedLevel;
  Earned lengthLevel;

  ParkingMovementSate movement = ParkingMovementSate::None;
  bool isLocked = true;
  float stateTime = 0;
  float stateDuration = 0;
  std::vector<Handle<CargoMono>> carts;
};
