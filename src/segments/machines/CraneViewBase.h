#pragma once
#include "engine/SkeletalPlayer.h"
#include "gui/IGuiWindowQuery.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/ICraneModel.h"
#include "segments/machines/ICraneView.h"
#include "segments/machines/PriceTagView.h"

// Tells a crane what to carry, and where to. Each kind of segment has its own.
class ICraneOperationLogic {
 public:
  virtual ~ICraneOperationLogic() = default;

  // Where the claw must go to take a cargo that lies there.
  virtual Vector2 GetValidTargetPosition(Vector2 cargoPosition) const { return cargoPosition; }
  // The cargo to fetch now; none when there is nothing to do.
  virtual CargoMono* UpdateGrabbingCargo(LocationType locationType) = 0;

  // What to do with the cargo in the claw.
  struct Destination {
    IDropReceiver* receiver = nullptr;  // none: wait
    bool dropNow = false;               // nobody wants it any more
  };
  virtual Destination UpdateMovingCargo(CargoMono& held, LocationType locationType) = 0;
};

// Makes a crane work: it fetches a cargo, carries it to a receiver, and begins anew. Derived classes say how its claw
// gets there. Everything is kept relative to the view, so that a crane can stand anywhere.
class CraneViewBase : public Component, public ICraneView, public IInteractable {
 public:
  // Right after it was made. Both must outlive the view.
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
  // Takes the position nearer to the target, in a step of the speed.
  virtual void MoveClaw(float delta) = 0;
  virtual void PlaceParts() = 0;
  static float MovedTowards(float value, float target, float step);

  SceneObject* claw = nullptr;
  Vector2 position;  // of what the claw would take
  Vector2 target;
  float speedModifier = 1;

 private:
  enum class State { None, GrabbingCargo, MovingCargo };
  enum class ViewState { MoveForward, MoveBackward, MoveUp, MoveDown, Wait, Bored };
  LocationType GetLocationType() const { return locationType; }
  // The claw goes on towards it at that speed, until it is called again. True when it is there.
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

  Inject<IGuiWindowQuery> windows;

  // Of the template
  Vector2 restPosition;  // where the idle claw waits
  SceneObject* openClaw = nullptr;
  SceneObject* closedClaw = nullptr;
  SkeletalPlayer* cabin = nullptr;  // with the operator
  SceneObject* craneLockedGroup = nullptr;
  SceneObject* craneUnLockedGroup = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  UpgradeIndicator* purchaseIndicator = nullptr;
  PriceTagView* priceTag = nullptr;
  ClipPlayer* entrance = nullptr;  // of a new crane

  ICraneModel* model = nullptr;
  LocationType locationType = LocationType::Generic;
  ICraneOperationLogic* logic = nullptr;
  std::optional<bool> isUnlocked;
  State state = State::None;
  Handle<CargoMono> heldCargo;
  Connection takenAway;  // by the player
  ViewState viewState = ViewState::Wait;
  float idleTime = 0;
  bool isClosed = false;
};

// A crane from its template, below the parent. None, with an error line, when there is none.
CraneViewBase* CreateCraneView(ICraneModel& model, ICraneOperationLogic& logic, SceneObject& parent,
                               std::string_view resourcePath, Vector3 basePosition);
