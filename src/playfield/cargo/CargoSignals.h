#pragma once
#include "base/Signal.h"
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class ResourceDefinition;

// The player has picked up a cargo: its kind, and the kind and subtype of the segment that it belongs to.
struct CargoPickUpStartedSignal : Signal<CargoType, SegmentType, SegmentSubtype> {};
// The player no longer holds the cargo, wherever it went.
struct CargoPickUpEndedSignal : Signal<> {};
// The player wants to raise the level of a cargo kind: for which kind of segments, and at which location.
struct UpgradeCargoSignal : Signal<SegmentType, CargoType, int, LocationType> {};
// The level of a cargo kind has risen.
struct CargoUpgradedSignal : Signal<CargoType> {};

// The bonuses that a cargo's level adds to its value.
enum class CargoBonus { Delivery, Drop, Both };

// Describes a delivery or a drop by hand, for the economy and the quests. Senders must fill all members. The location
// is that of the delivering segment's definition.
struct CargoDeliverySignalParameters {
  CargoType cargoType = CargoType::None;
  int32_t CargoCount = 0;  // units that are paid
  int64_t CargoValue = 0;  // for each unit, before the kind's bonus, skills and boosters
  ResourceDefinition* CargoResource = nullptr;
  Vector2 DeliveryWorldPosition;  // where the money appears
  int32_t LocationIndex = 0;
  LocationType locationType = LocationType::Generic;
};
