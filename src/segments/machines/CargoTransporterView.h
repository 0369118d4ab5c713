#pragma once
#include "engine/SkeletalPlayer.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/VehicleSounds.h"

// A forklift of a port, or a transporter of an airport, as it drives around: seen from three sides, with the cargo that
// it carries. A fork is lifted with it; transporters have none.
class CargoTransporterView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  // It looks that way from now on, also while it stands.
  void SetDirection(Vector2 way) {
    if (way != Vector2()) direction = way;
  }
  // 0 is raised, 1 on the ground.
  void SetForkPosition(float lowered);

  CargoMono* CurrentPickable() const { return cargo.Get(); }
  void SetPickable(CargoMono* carried);
  // Where it carries it now, in the world.
  Vector3 CargoPlace() const { return ChooseSide().pivotPickable->Position(); }

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Start() override;
  void Update(float delta) override;

 private:
  // One of the three sides.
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
  Side side;                            // seen from its right
  SkeletalPlayer* animation = nullptr;  // "forward" runs with the way that it drives
  UpgradeIndicator* upgradeIndicator = nullptr;

  Handle<CargoMono> cargo;
  Vector2 direction{0, -1};
  Vector2 lastPlace;
};
