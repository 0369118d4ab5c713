#pragma once
#include "base/Random.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "runtime/IUpdateController.h"
#include "segments/airport/LifterModel.h"
#include "segments/machines/DropZoneIndicator.h"

// Shows a lifter and its cargo. The player can drop cargo on it, even while it comes down.
class LifterView final : public Component, public IDropReceiver, public IDropHoverable, public IInteractable {
 public:
  Signal<> Interacted;
  // The lifter has taken cargo from the player's hand. Tells the place and the kind of the cargo.
  Signal<Vector3, CargoType> CargoManuallyLoaded;

  // Must be called right after the view is created. The model must outlive the view.
  void Initialize(LifterModel& shown);

  bool TryReceive(IPickUpable& object, DropType dropType) override;
  void OnHover(IPickUpable& object) override;
  Vector3 Position() const override { return Object().Position(); }
  void Interact() override { Interacted.Dispatch(); }

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  void ShowCargo(const CargoMono& received);
  void ShowUpgrades();
  void Move();
  void SetLift(float share);
  void PlaceCargo(Vector3 place, float size, float light);

  Inject<IUpdateController> updates;
  Inject<Random> random;
  Inject<DropZoneIndicatorController> indicatorController;

  // From the template
  std::vector<Sprite*> body;  // lights up below the player's cargo
  Sprite* cargo = nullptr;    // its parent is scaled to a tenth: 10 local units are 1 outside
  SkeletalPlayer* skeletonAnimator = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;

  LifterModel* model = nullptr;
  DropZoneIndicatorView* indicator = nullptr;
  Vector3 restPlace;  // of the cargo, on the platform
  Vector2 restScale;
  Vector3 startPlace;  // where a transporter has put the cargo down
  Color color;         // of the cargo
  float lift = -1;     // share of the animation that is shown
  bool isHovered = false;
};
