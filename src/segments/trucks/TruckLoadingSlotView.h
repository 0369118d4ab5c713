#pragma once
#include "engine/Curve.h"
#include "engine/GameTime.h"
#include "engine/ParticleEffect.h"
#include "engine/WorldText.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/UpgradeIndicator.h"
#include "runtime/ITutorialManager.h"
#include "segments/machines/VehicleSounds.h"
#include "segments/trucks/TruckLoadingSlot.h"
#include "segments/trucks/TruckView.h"

class DroneMarkable;

// A lane with its truck. Here the truck drives in and out, which also moves its cycle on: parked it is paid, and gone
// it frees the slot.
class TruckLoadingSlotView final : public Component, public IInteractable, public IDropReceiver {
 public:
  static constexpr float OutboundPoint = 9;  // out of sight
  static constexpr float ParkingPoint = 0;

  // A tap, with the truck that is there or on its way.
  Signal<TruckModel*, TruckLoadingSlotView&> Interacted;

  // Right after it was made. The slot must outlive the view.
  void Initialize(TruckLoadingSlot& shown);
  TruckLoadingSlot& Slot() const { return *slot; }

  // The crates of the truck that is seen make themselves known, and go by themselves.
  void AddDroneMarkable(DroneMarkable& crate) { droneMarkables.push_back(&crate); }
  void RemoveDroneMarkable(DroneMarkable& crate) { std::erase(droneMarkables, &crate); }
  // The first one on a parked truck that no drone has scanned; or none.
  DroneMarkable* FindDroneMarkable() const;

  void Interact() override;
  bool TryReceive(IPickUpable& object, DropType dropType) override;
  Vector3 Position() const override { return Object().Position(); }

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  enum class TruckAnimation { Hidden, MoveToParking, Parked, MoveToOutbound };
  void SetAnimation(TruckAnimation wanted);
  void ShowTruck(TruckModel& truck);
  void ShowUpgrades(const TruckModel& truck);
  void Move(const TruckModel& truck, float delta);
  void AdvanceCycle(TruckModel& truck);
  void PayDelivery(TruckModel& truck);
  bool IsAt(float height) const;

  Inject<ITutorialManager> tutorial;
  Inject<ICharacterSkinController> skins;
  Inject<GameTime> time;
  Inject<VehicleSounds> sounds;

  // Of the template
  TruckView* truckView = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  WorldText* laneNumber = nullptr;
  ParticleEffect* exhaust = nullptr;  // when a truck leaves; behind it the engine changes ends
  Curve inboundMovementAnimation;
  Curve outboundMovementAnimation;

  TruckLoadingSlot* slot = nullptr;
  std::vector<DroneMarkable*> droneMarkables;
  const TruckModel* shownTruck = nullptr;  // only compared
  const CharacterSkinConfiguration* driver = nullptr;
  TruckAnimation animation = TruckAnimation::Hidden;
  float animationTime = 0;
};
