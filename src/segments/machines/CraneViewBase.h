#pragma once
#include "engine/Clip.h"
#include "gui/IGuiWindowQuery.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/CranePriceTag.h"
#include "segments/machines/ICraneModel.h"
#include "segments/machines/ICraneView.h"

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

// Makes a crane work: it fetches a cargo, carries it to a receiver, and begins anew. Derived classes say how it looks
// and moves, and call UpdateOperation once a frame.
class CraneViewBase : public Component, public ICraneView, public IInteractable {
 public:
  // Right after it was made. Both must outlive the view.
  void Initialize(ICraneModel& shown, ICraneOperationLogic& work, Vector3 basePosition);

  bool IsUnlocked() const override { return isUnlocked.value_or(false); }
  void SetBasePosition(Vector3 position) override;
  void Interact() override { Interacted.Dispatch(*this); }

  void Describe(Members& m) override;
  void Destroyed() override { LetGo(true); }

 protected:
  virtual void SetFacingLeft(bool facingLeft) = 0;
  virtual Vector3 ClawWorldPosition() const = 0;
  // The claw goes on towards the target at that speed, until it is called again. True when it is there.
  virtual bool MoveTo(Vector2 target, float speedFactor) = 0;
  virtual void ReturnToRest() = 0;
  // What a held cargo hangs on; usually it follows the claw without that.
  virtual SceneObject* GrabParent() const { return nullptr; }

  void UpdateOperation();
  ICraneModel& Model() const { return *model; }
  LocationType GetLocationType() const;
  bool IsHolding() const { return bool(heldCargo); }
  Vector2 RestPositionInWorldSpace() const { return Object().ToWorld(restPosition).Flat(); }

  Vector2 restPosition;  // where the idle claw waits, relative to the view

 private:
  enum class State { None, GrabbingCargo, MovingCargo };
  void ShowUnlocked(bool wanted);
  void FollowModel();
  void ShowUpgrades();
  void Grab();
  void Carry();
  void PickUp(CargoMono& cargo);
  void LetGo(bool endsPickUp);

  Inject<IGuiWindowQuery> windows;

  // Of the template
  SceneObject* craneLockedGroup = nullptr;
  SceneObject* craneUnLockedGroup = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  UpgradeIndicator* purchaseIndicator = nullptr;
  CranePriceTag* priceTag = nullptr;
  ClipPlayer* entrance = nullptr;  // of a new crane

  ICraneModel* model = nullptr;
  ICraneOperationLogic* logic = nullptr;
  std::optional<bool> isUnlocked;
  State state = State::None;
  Handle<CargoMono> heldCargo;
  Connection takenAway;  // by the player
};

// A crane from its template, below the parent. None, with an error line, when there is none.
CraneViewBase* CreateCraneView(ICraneModel& model, ICraneOperationLogic& logic, SceneObject& parent,
                               std::string_view resourcePath, Vector3 basePosition);
