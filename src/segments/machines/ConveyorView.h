#pragma once
#include "engine/Clip.h"
#include "engine/Curve.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/IConveyorView.h"

// A belt with a row of places for cargo. Its owner advances it by one place at a time and puts new cargo on it; the
// cargo leaves when somebody takes it.
class ConveyorView final : public Component, public IInteractable, public IConveyorView {
 public:
  static constexpr float MaxAdvanceAnimationDuration = 1;

  Signal<> Interacted;                         // tapped
  Signal<CargoMono&> CargoReachedConveyorEnd;  // when an advance ends with one there

  void SetEnabled(bool wanted);  // whether it can be tapped
  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  void ShowUpgradeIndicator(bool wanted) { upgradeIndicator->SetActive(wanted); }
  // Light runs over the belt: it is faster from now on.
  void ShowNewSpeed() { newSpeed->Play(); }

  // ---- Cargo, from the entry to the end
  template <class Function>
  void ForEachCargo(Function function) const {
    for (const Slot& slot : slots)
      if (CargoMono* cargo = slot.cargo.Get()) function(*cargo);
  }
  // The first one that lies there, or is being carried away. Without a kind, of any.
  CargoMono* GetCargo(CargoType cargoType, bool dragged) const;
  CargoMono* GetCargo(bool dragged) const { return GetCargo(CargoType::None, dragged); }

  bool CanAdvance() const;        // some place is free
  bool HasFreeCargoSlot() const;  // one before the end
  // At the entry, which an advance has freed.
  void AddCargo(CargoMono& cargo);
  // Where it was dropped. False when there is no room.
  bool AddCargoAtNearestFreeSlot(CargoMono& cargo);

  // Moves all cargo that has a gap before it. Returns the seconds after which new cargo can come.
  float AdvanceConveyor(float advanceDuration);
  // Once a frame, by the owner.
  void OnUpdate(float deltaTime);

  SceneObject& ControlBox() const override { return *controlBox; }
  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Created() override;
  void Start() override { PlayWorker("Idle"); }
  void Destroyed() override;

 private:
  struct Slot {
    Handle<CargoMono> cargo;
    float start = 0;  // on the path, where its last advance began
    float duration = 0;
    float timeLeft = 0;
  };
  float StartOf(size_t index) const { return slotSize / slotsMovementCurveLength * float(index); }
  Vector3 PlaceAt(float pathParameter) const;
  void Put(size_t index, CargoMono& cargo);
  void PlaceCargo(const Slot& slot) const;
  void MoveBelt(float deltaTime);
  void PlayWorker(std::string_view animation);

  Inject<SegmentsPositionsChangedSignal> positionsChanged;

  // Of the template
  int32_t SlotCount = 5;
  float slotSize = 1;
  Curve advanceMovementCurve;
  Curve slotsMovementCurveX;  // the path
  Curve slotsMovementCurveY;
  float slotsMovementCurveLength = 5;
  SceneObject* button = nullptr;
  SceneObject* controlBox = nullptr;  // part of the button
  UpgradeIndicator* upgradeIndicator = nullptr;
  SkeletalPlayer* workerAnimation = nullptr;
  Sprite* ribs = nullptr;  // move with the cargo
  float ribsPitch = 0.5f;
  std::vector<SceneObject*> gears;  // turn with them
  ClipPlayer* newSpeed = nullptr;

  std::vector<Slot> slots;  // from the entry to the end
  bool isEnabled = true;
  float beltDuration = 0;
  float beltTimeLeft = 0;
  float beltWay = 0;  // within a pitch of the ribs
  std::string workerPlays;
};
