#pragma once
#include "engine/Picking.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/VehicleSectionPool.h"

// The truck or train in a lane: an engine with trolleys behind it, made of sections. For the player's finger it is one
// object, and the lane handles taps and drops on it. Derived classes choose the sections and place them.
class VehicleView : public Component, public IInteractable, public IDropReceiver, public IDropHoverable {
 public:
  void SetBoosted(bool wanted);
  // Tell the drop zone whether the vehicle takes cargo now, and whether it also takes cargo of other kinds.
  void SetDropZoneEnabled(bool wanted);
  void SetTakesAnyCargo(bool wanted) { takesAnyCargo = wanted; }
  // Moves the vehicle along its lane, and continues its shaking by `shake` seconds.
  void MoveTo(float height, float shake);
  void StandStill();
  float Height() const { return Object().LocalPosition().y; }

  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }
  // Sets the lane, which takes what is dropped on the vehicle.
  void SetReceiver(IDropReceiver& lane) { receiver = &lane; }
  bool TryReceive(IPickUpable& object, DropType dropType) override;
  Vector3 Position() const override { return Object().Position(); }
  void OnHover(IPickUpable& object) override;

  void Describe(Members& m) override { m("tapArea", tapArea); }
  void Created() override;
  void Update(float delta) override;
  void Destroyed() override;

 protected:
  explicit VehicleView(SegmentType kind) : segmentType(kind) {}

  void GiveBackSections();
  // Adds a section behind the others, empty and at rest. Ignores nullptr.
  void Add(VehicleSection* section);
  void SetCargoType(CargoType wanted);
  void PlaceDropZone(Vector3 position, Vector2 size);

  Inject<VehicleSectionPool> pool;

  Box* tapArea = nullptr;
  std::vector<VehicleSection*> sections;  // the engine first

 private:
  Inject<DropZoneIndicatorController> dropZoneController;

  const SegmentType segmentType;
  DropZoneIndicatorView* dropZone = nullptr;
  IDropReceiver* receiver = nullptr;
  CargoType cargoType = CargoType::None;
  bool isBoosted = false;
  bool takesAnyCargo = false;
  bool isHovered = false;  // the player has held fitting cargo over the vehicle since the last frame
};
