#pragma once
#include "engine/SkeletalPlayer.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/ICraneModel.h"
#include "segments/machines/ICraneView.h"
#include "segments/machines/PriceTagView.h"

// Tells a crane what to carry, and where to. Each kind of segment has its own logic.
class ICraneOperationLogic {
 public:
  virtual ~ICraneOperationLogic() = default;

  // Returns where the claw must go to take a cargo that lies at `cargoPosition`.
  virtual Vector2 GetValidTargetPosition(Vector2 cargoPosition) const { return cargoPosition; }
  // Returns the cargo to fetch now, or nullptr when there is nothing to do.
  virtual CargoMono* UpdateGrabbingCargo(LocationType locationType) = 0;

  // What to do with the cargo in the claw.
  struct Destination {
    IDropReceiver* receiver = nullptr;  // null: wait with the cargo
    bool dropNow = false;               // no receiver wants the cargo any more
  };
  virtual Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) = 0;
};

// The base of all cranes on the playfield. A crane fetches a cargo, carries it to a receiver, and begins again. Derived
// classes move the claw. Places are kept relative to the view, so that a crane can stand anywhere.
class CraneViewBase : public Component, public ICraneView, public IInteractable {
 public:
  // Must be called right after the view was made. `shown` and `work` must outlive the view.
  void Initialize(ICraneModel& shown, ICraneOperationLogic& work, Vector3 basePosition);

  bool IsUnlocked() const override { return isUnlocked.value_or(false); }
  void SetBasePosition(Vector3 position) override;
  void Interact() override { Interacted.Dispatch(*this); }

  Vector3 ViewPosition() const override { return claw->Position(); }

  void Describe(Members& m) override;
  void Update(float delta) override;
  void Destroyed() override { LetGo(true); }

 protected:
  static constexpr float clawAboveCargo = 0.5f;

  virtual void SetFacingLeft(bool facingLeft) = 0;
  // Moves `position` towards `target`, at a speed that is multiplied by `speedModifier`.
  virtual void MoveClaw(float delta) = 0;
  virtual void PlaceParts() = 0;
  static float MovedTowards(float value, float target, float step);

  SceneObject* claw = nullptr;
  Vector2 position;  // of a cargo in the claw, which itself is higher by clawAboveCargo
  Vector2 target;
  float speedModifier = 1;

 private:
  enum class State { None, GrabbingCargo, MovingCargo };
  enum class ViewState { MoveForward, MoveBackward, MoveUp, MoveDown, Wait, Bored };
  LocationType GetLocationType() const { return locationType; }
  // Sets the claw's target and speed until the next call. Returns true when the claw is there.
  bool MoveTo(Vector2 worldTarget, float speedFactor);
  void UpdateOperation();
  void ShowUnlocked(bool wanted);
  void FollowModel();
  void ShowUpgrades();
  void ShowPrice();
  void Grab();
  void Carry();
  void PickUp(CargoMono& cargo);
  void LetGo(bool endsPickUp);
  void Animate(Vector2 way, float delta);
  void SetViewState(ViewState wanted);

  // From the template
  Vector2 restPosition;  // where the idle claw waits
  SceneObject* openClaw = nullptr;
  SceneObject* closedClaw = nullptr;
  SkeletalPlayer* cabin = nullptr;  // shows the operator
  SceneObject* craneLockedGroup = nullptr;
  SceneObject* craneUnLockedGroup = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  UpgradeIndicator* purchaseIndicator = nullptr;
  PriceTagView* priceTag = nullptr;
  ClipPlayer* entrance = nullptr;  // played when a new crane appears

  ICraneModel* model = nullptr;
  LocationType locationType = LocationType::Generic;
  ICraneOperationLogic* logic = nullptr;
  std::optional<bool> isUnlocked;
  State state = State::None;
  Handle<CargoMono> heldCargo;
  Connection takenAway;  // listens for the player taking heldCargo out of the claw
  ViewState viewState = ViewState::Wait;
  float idleTime = 0;
  bool isClosed = false;
};

// Makes a crane from a template, as a child of `parent`. Returns nullptr and logs an error when the template has no
// crane.
CraneViewBase* CreateCraneView(ICraneModel& model, ICraneOperationLogic& logic, SceneObject& parent,
                               std::string_view resourcePath, Vector3 basePosition);
