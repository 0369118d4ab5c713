#pragma once
#include <span>

#include "engine/Picking.h"
#include "playfield/cargo/IDropReceiver.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/trucks/ITruckSectionProvider.h"
#include "segments/trucks/TruckSection.h"

// What decides which sections a truck has.
struct TruckLook {
  int engineLevel = 0;
  int cargoPlaces = 0;
  SectionDirection direction = SectionDirection::None;  // none: nothing is seen
  CargoType cargoType = CargoType::None;
  LocationType locationType = LocationType::Generic;
  bool operator==(const TruckLook&) const = default;
};

// The truck that is seen in a lane: an engine, and as many trolleys as its cargo needs. Its slot says every frame what
// it shows; only what has changed is made anew. Taps and drops on it are the slot's.
class TruckView final : public Component, public IInteractable, public IDropReceiver, public IDropHoverable {
 public:
  void Show(const TruckLook& wanted, const CharacterSkinConfiguration* driver);
  void ShowCargo(std::span<const CargoType> cargos);
  void ShowCash(float share);  // of all places
  void SetBoosted(bool wanted);
  // Whether cargo can be dropped on it; and whether also cargo of other kinds fits.
  void SetDropZoneEnabled(bool wanted);
  void SetTakesAnyCargo(bool wanted) { takesAnyCargo = wanted; }
  // Its engine moves there, and shakes on its way.
  void MoveTo(float height, float shake);
  void StandStill();
  float Height() const { return Object().LocalPosition().y; }
  Vector3 FirstSectionPosition() const { return Object().Position(); }
  void AnimateDelivery();

  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }
  // The slot's, which takes what is dropped.
  void SetReceiver(IDropReceiver& slot) { receiver = &slot; }
  bool TryReceive(IPickUpable& object, DropType dropType) override;
  Vector3 Position() const override { return Object().Position(); }
  void OnHover(IPickUpable& object) override;

  void Describe(Members& m) override { m("tapArea", tapArea); }
  void Created() override;
  void Update(float delta) override;
  void Destroyed() override;

 private:
  void Rebuild(const CharacterSkinConfiguration* driver);
  void Add(TruckSection* section);
  void LayOut();
  void PlaceDropZone();

  Inject<ITruckSectionProvider> sectionProvider;
  Inject<DropZoneIndicatorController> dropZoneController;

  Box* tapArea = nullptr;
  DropZoneIndicatorView* dropZone = nullptr;
  IDropReceiver* receiver = nullptr;

  TruckLook look;
  std::vector<TruckSection*> sections;  // the engine first
  int shownCargo = 0;
  int shownCash = 0;
  bool isBoosted = false;
  bool takesAnyCargo = false;
  bool isHovered = false;  // since the last frame, by something that fits
};
