#pragma once
#include "engine/Picking.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/VehicleSectionPool.h"

// The truck or train that is seen in a lane: an engine with trolleys behind it, made of sections, but one thing for the
// finger. Taps and drops on it are the lane's. Derived classes say which sections it has, and where they are.
class VehicleView : public Component, public IInteractable, public IDropReceiver, public IDropHoverable {
 public:
  void SetBoosted(bool wanted);
  // Whether cargo can be dropped on it; and whether also cargo of other kinds fits.
  void SetDropZoneEnabled(bool wanted);
  void SetTakesAnyCargo(bool wanted) { takesAnyCargo = wanted; }
  // Its engine moves there, and shakes on its way.
  void MoveTo(float height, float shake);
  void StandStill();
  float Height() const { return Object().LocalPosition().y; }

  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }
  // The lane's, which takes what is dropped.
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
  // Empty, and at rest. None is left out.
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
  bool isHovered = false;  // since the last frame, by something that fits
};
