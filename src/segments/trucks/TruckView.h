#pragma once
#include <span>

#include "segments/machines/VehicleView.h"
#include "segments/trucks/ITruckSectionProvider.h"

// The values that decide which sections a truck has.
struct TruckLook {
  int engineLevel = 0;
  int cargoPlaces = 0;
  SectionDirection direction = SectionDirection::None;  // no truck is shown while this is None
  CargoType cargoType = CargoType::None;
  LocationType locationType = LocationType::Generic;
  bool operator==(const TruckLook&) const = default;
};

// A truck on the playfield, with as many trolleys as its cargo needs. TruckLoadingSlotView tells it in every frame what
// to show. The sections are made anew only when the look has changed.
class TruckView final : public VehicleView {
 public:
  TruckView() : VehicleView(SegmentType::TruckLoadingArea) {}

  void Show(const TruckLook& wanted, const CharacterSkinConfiguration* driver);
  void ShowCargo(std::span<const CargoType> cargos);
  void ShowCash(float share);  // the share of all cargo places that shows money
  void AnimateDelivery();

 private:
  void Rebuild(const CharacterSkinConfiguration* driver);
  void LayOut();

  Inject<ITruckSectionProvider> sectionProvider;

  TruckLook look;
  int shownCargo = 0;
  int shownCash = 0;
};
