#pragma once
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "segments/machines/CraneViewBase.h"
#include "segments/machines/IConveyorViewManager.h"
#include "segments/trucks/TruckLoadingAreaViewManager.h"

// Tells a truck area's crane to load parked trucks with cargo from the belt.
class TruckLoadingOperationLogic final : public ICraneOperationLogic {
 public:
  // `lanes` and `belt` must outlive this object.
  void Initialize(const TruckLoadingAreaViewManager& lanes, const IConveyorViewManager& belt);
  CargoMono* UpdateGrabbingCargo(LocationType locationType) override;
  Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) override;

 private:
  bool IsBoosted(LocationType locationType) const;
  bool IsTargetValid(bool isBoosted) const;
  void ChooseTarget(bool isBoosted);

  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  const TruckLoadingAreaViewManager* area = nullptr;
  const IConveyorViewManager* conveyor = nullptr;
  TruckLoadingSlotView* targetSlot = nullptr;
  Handle<CargoMono> targetCargo;
};
