#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class ResourceDefinition;

// The player has taken a cargo in the hand: what it is, and whose.
struct CargoPickUpStartedSignal : Signal<CargoType, SegmentType, SegmentSubtype> {};
// The hand is empty again, whatever became of the cargo.
struct CargoPickUpEndedSignal : Signal<> {};
// The player wants the next level of a cargo kind: for which kind of segments, and at which location.
struct UpgradeCargoSignal : Signal<SegmentType, CargoType, int, LocationType> {};
// The level of a cargo kind has risen.
struct CargoUpgradedSignal : Signal<CargoType> {};

// What a unit earns besides its value, for its kind's level.
enum class CargoBonus { Delivery, Drop, Both };

// What every delivery and every drop by hand tells the economy and the quests. Writers fill all of it; the location is
// that of the delivering segment's definition.
struct CargoDeliverySignalParameters {
  CargoType cargoType = CargoType::None;
  int32_t CargoCount = 0;  // units that are paid
  int64_t CargoValue = 0;  // for each unit, before the kind's bonus, skills and boosters
  ResourceDefinition* CargoResource = nullptr;
  Vector2 DeliveryWorldPosition;  // where the money appears
  int32_t LocationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
