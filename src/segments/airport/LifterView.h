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

// A lifter with the cargo on it. The player drops cargo on it, also while it comes down.
class LifterView final : public Component, public IDropReceiver, public IDropHoverable, public IInteractable {
 public:
  Signal<> Interacted;
  // The lifter has taken a cargo from the player's hand: where that was, and its kind.
  Signal<Vector3, CargoType> CargoManuallyLoaded;

  // Right after it was made. The model must outlive the view.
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

  // Of the template
  std::vector<Sprite*> body;  // lights up below the player's cargo
  Sprite* cargo = nullptr;    // on the platform; small changes of its place are large ones for its parent
  SkeletalPlayer* skeletonAnimator = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;

  LifterModel* model = nullptr;
  DropZoneIndicatorView* indicator = nullptr;
  Vector3 restPlace;  // of the cargo, on the platform
  Vector2 restScale;
  Vector3 startPlace;  // where a transporter has put it down
  Color color;         // of the cargo
  float lift = -1;     // shown share of the animation
  bool isHovered = false;
};
