#pragma once
#include <span>

#include "segments/machines/VehicleView.h"
#include "segments/trucks/ITruckSectionProvider.h"

// What decides which sections a truck has.
struct TruckLook {
  int engineLevel = 0;
  int cargoPlaces = 0;
  SectionDirection direction = SectionDirection::None;  // none: nothing is seen
  CargoType cargoType = CargoType::None;
  LocationType locationType = LocationType::Generic;
  bool operator==(const TruckLook&) const = default;
};

// A truck, with as many trolleys as its cargo needs. Its slot says every frame what it shows; only what has changed is
// made anew.
class TruckView final : public VehicleView {
 public:
  TruckView() : VehicleView(SegmentType::TruckLoadingArea) {}

  void Show(const TruckLook& wanted, const CharacterSkinConfiguration* driver);
  void ShowCargo(std::span<const CargoType> cargos);
  void ShowCash(float share);  // of all places
  void AnimateDelivery();

 private:
  void Rebuild(const CharacterSkinConfiguration* driver);
  void LayOut();

  Inject<ITruckSectionProvider> sectionProvider;

  TruckLook look;
  int shownCargo = 0;
  int shownCash = 0;
};
