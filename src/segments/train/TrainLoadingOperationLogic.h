#pragma once
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "segments/machines/CraneViewBase.h"
#include "segments/machines/IConveyorViewManager.h"
#include "segments/train/TrainSlotView.h"

// Tells a station's crane how to load the parked trains from the belt.
class TrainLoadingOperationLogic final : public ICraneOperationLogic {
 public:
  using Lanes = std::vector<TrainSlotView*>;

  // Both arguments must outlive this object.
  void Initialize(const Lanes& shownLanes, const IConveyorViewManager& belt);
  CargoMono* UpdateGrabbingCargo(LocationType locationType) override;
  Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) override;

 private:
  // A place on a train, as a target for the claw.
  struct CargoSlot final : IDropReceiver {
    TrainSlotView* lane = nullptr;
    int place = 0;
    bool TryReceive(IPickUpable& object, DropType dropType) override { return lane->TryReceive(object, dropType); }
    Vector3 Position() const override { return lane->Train().PositionOf(place); }
  };
  bool IsBoosted() const { return speedBoost->IsSpeedBoosted() || rainbowBoost->IsSpeedBoosted(); }
  bool Takes(const TrainSlotView& lane, CargoType cargo) const;
  void ChooseTarget(const CargoMono& held);

  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  const Lanes* lanes = nullptr;
  const IConveyorViewManager* conveyor = nullptr;
  CargoSlot target;
};
