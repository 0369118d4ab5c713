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

// A belt with a row of places for cargo. Its owner advances it by one place at a time and puts new cargo on it. Cargo
// stays until the player or a machine takes it away.
class ConveyorView final : public Component, public IInteractable, public IConveyorView {
 public:
  static constexpr float MaxAdvanceAnimationDuration = 1;

  Signal<> Interacted;                         // tapped
  Signal<CargoMono&> CargoReachedConveyorEnd;  // dispatched when an advance ends with cargo in the last place

  void SetEnabled(bool wanted);  // whether it can be tapped
  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  void ShowUpgradeIndicator(bool wanted) { upgradeIndicator->SetActive(wanted); }
  // Lets a light run over the belt, which shows that it is faster from now on.
  void ShowNewSpeed() { newSpeed->Play(); }

  // ---- Cargo, from the entry to the end
  template <class Function>
  void ForEachCargo(Function function) const {
    for (const Slot& slot : slots)
      if (CargoMono* cargo = slot.cargo.Get()) function(*cargo);
  }
  // Returns the first cargo that lies on the belt or, with `dragged`, that is being carried away. CargoType::None
  // stands for any kind. Returns nullptr when there is no such cargo.
  CargoMono* GetCargo(CargoType cargoType, bool dragged) const;
  CargoMono* GetCargo(bool dragged) const { return GetCargo(CargoType::None, dragged); }

  bool CanAdvance() const;        // any place is free
  bool HasFreeCargoSlot() const;  // any place before the last one is free
  // Puts a cargo in the first place. It must be free, as it is after an advance.
  void AddCargo(CargoMono& cargo);
  // Puts a cargo in the free place that is nearest to it. Returns false when only the last place is free, or none.
  bool AddCargoAtNearestFreeSlot(CargoMono& cargo);

  // Moves all cargo that has a free place before it. Returns the seconds after which new cargo can come.
  float AdvanceConveyor(float advanceDuration);
  // The owner must call this once a frame.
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
    float start = 0;  // where the last advance began, on the path from 0 to 1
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

  // From the template
  int32_t SlotCount = 5;
  float slotSize = 1;
  Curve advanceMovementCurve;
  Curve slotsMovementCurveX;  // the path of the cargo, from 0 to 1
  Curve slotsMovementCurveY;
  float slotsMovementCurveLength = 5;
  SceneObject* button = nullptr;
  SceneObject* controlBox = nullptr;  // part of the button
  UpgradeIndicator* upgradeIndicator = nullptr;
  SkeletalPlayer* workerAnimation = nullptr;
  Sprite* ribs = nullptr;  // move with the cargo
  float ribsPitch = 0.5f;
  std::vector<SceneObject*> gears;  // turn with the ribs
  ClipPlayer* newSpeed = nullptr;

  std::vector<Slot> slots;  // from the entry to the end
  bool isEnabled = true;
  float beltDuration = 0;
  float beltTimeLeft = 0;
  float beltWay = 0;  // how far the ribs have moved, less than ribsPitch
  std::string workerPlays;
};
