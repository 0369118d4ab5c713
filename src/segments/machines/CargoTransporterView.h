#pragma once
#include "engine/SkeletalPlayer.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/VehicleSounds.h"

// The picture of a forklift or transporter that drives around, from three sides, together with the cargo that it
// carries. Forklifts lift the cargo with a fork; transporters have none.
class CargoTransporterView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  // Turns the vehicle to face along `way`. A zero vector changes nothing.
  void SetDirection(Vector2 way) {
    if (way != Vector2()) direction = way;
  }
  // `lowered` is 0 for a raised fork, and 1 for a fork on the ground.
  void SetForkPosition(float lowered);

  CargoMono* CurrentPickable() const { return cargo.Get(); }
  void SetPickable(CargoMono* carried);
  // Returns where carried cargo is now, in the world.
  Vector3 CargoPlace() const { return ChooseSide().pivotPickable->Position(); }

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Start() override;
  void Update(float delta) override;

 private:
  // What is shown of the vehicle from one of the three sides.
  struct Side {
    SceneObject* graphics = nullptr;
    SceneObject* fork = nullptr;
    SceneObject* pivotPickable = nullptr;  // where the cargo is; part of the fork, if there is one
    void Describe(Members& m);
  };
  const Side& ChooseSide() const;

  Inject<VehicleSounds> sounds;

  Side front;
  Side back;
  Side side;                            // from its right; mirrored for its left
  SkeletalPlayer* animation = nullptr;  // plays "forward" as fast as the vehicle drives
  UpgradeIndicator* upgradeIndicator = nullptr;

  Handle<CargoMono> cargo;
  Vector2 direction{0, -1};
  Vector2 lastPlace;
};
