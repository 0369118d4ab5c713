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

// A lane with its truck. The view drives the truck in and out, and changes its state. A truck is paid when it has
// parked, or earlier when the player taps it on its way in. It frees the slot when it is out of sight.
class TruckLoadingSlotView final : public Component, public IInteractable, public IDropReceiver {
 public:
  static constexpr float OutboundPoint = 9;  // out of sight
  static constexpr float ParkingPoint = 0;

  // The player tapped the lane. Carries the truck that is in the slot or on its way there, or nullptr.
  Signal<TruckModel*, TruckLoadingSlotView&> Interacted;

  // Must be called right after the view was made. The slot must outlive the view.
  void Initialize(TruckLoadingSlot& shown);
  TruckLoadingSlot& Slot() const { return *slot; }

  // The crates of the truck that is shown call these when they appear and disappear.
  void AddDroneMarkable(DroneMarkable& crate) { droneMarkables.push_back(&crate); }
  void RemoveDroneMarkable(DroneMarkable& crate) { std::erase(droneMarkables, &crate); }
  // Returns the first crate on a parked truck that no drone has scanned, or nullptr.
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

  // From the template
  TruckView* truckView = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  WorldText* laneNumber = nullptr;
  ParticleEffect* exhaust = nullptr;  // smoke that hides how the engine of a leaving truck changes ends
  Curve inboundMovementAnimation;
  Curve outboundMovementAnimation;

  TruckLoadingSlot* slot = nullptr;
  std::vector<DroneMarkable*> droneMarkables;
  const TruckModel* shownTruck = nullptr;  // only to be compared
  const CharacterSkinConfiguration* driver = nullptr;
  TruckAnimation animation = TruckAnimation::Hidden;
  float animationTime = 0;
};
