#pragma once
#include "configuration/catalogue/GoalDefinitions.h"
#include "engine/Geometry.h"

// Segments, landmarks, price modifiers, boosters, special offers and other classes that the game adds to the item
// framework. Times and durations are ticks of the clock, unless a comment says otherwise.

// The playfield

class SegmentDefinition : public DefinitionOf<class SegmentItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t segmentIndex = 0;  // position among the segments of its kind at its location
  SegmentType segmentType = SegmentType::None;
  int32_t locationIndex = 0;
  LocationType locationType = LocationType::Generic;
  ResourceDefinition* mainResource = nullptr;              // the currency that the segment earns
  SpecialEventDefinition* requiredSpecialEvent = nullptr;  // null except at an event's location
};
class SegmentItem : public ItemOf<SegmentDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
};

class LocationDefinition : public DefinitionOf<class LocationItem> {
 public:
  using DefinitionOf::DefinitionOf;
};
class LocationItem : public ItemOf<LocationDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
};

// A landmark that the player can win in special events. It is shown on the world map.
class LandmarkWorldMapDefinition : public DefinitionOf<class LandmarkWorldMapItem> {
 public:
  using DefinitionOf::DefinitionOf;
  Vector2 worldMapDisplace;
};
class LandmarkWorldMapItem : public ItemOf<LandmarkWorldMapDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
  bool firstTimeEncounted = true;  // true until the player has seen the landmark on the map
};

// Boosters and price modifiers

// Changes the prices in some resources for as long as its timer component runs.
class ChargeModificationDefinition : public DefinitionOf<class ChargeModificationItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  enum class ModifyType { Multiply };
  int32_t locationIndex = 0;
  double modificationValue = 0;
  ModifyType modificationType = ModifyType::Multiply;
  std::vector<int64_t> affectedResourceDefinitionIds;
};
class ChargeModificationItem : public ItemOf<ChargeModificationDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
};

class RainbowBoosterDefinition : public DefinitionOf<class RainbowBoosterItem> {
 public:
  using DefinitionOf::DefinitionOf;
  RainbowBoosterType rainbowBoosterType = RainbowBoosterType::Bird;
  int32_t locationIndex = 0;
  float speedBoostDurationInSeconds = 0;
  float multiplier = 0;
  float droneSpeed = 0;
  float shipDurationFactor = 0;
  float trainDeliveryFactor = 0;
  float truckBoost = 0;
  float truckDeliveryTime = 0;
  float cargoFactor = 0;
};
class RainbowBoosterItem : public ItemOf<RainbowBoosterDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
  int64_t endTime = 0;
};

class SuperBuildingBoosterDefinition : public DefinitionOf<class SuperBuildingBoosterItem, EntityDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  float softCurrencyProductionBonus = 0;
  float constructionTimeBonus = 0;
};
class SuperBuildingBoosterItem
    : public ItemOf<SuperBuildingBoosterDefinition, PersistenceType::Archivable, EntityItem> {
 public:
  using ItemOf::ItemOf;
  int32_t stockAmount = 0;
};

// Extends the longest absence for which the player is paid.
class IdleTimeExtendDefinition : public DefinitionOf<class IdleTimeExtendItem> {
 public:
  using DefinitionOf::DefinitionOf;
  int64_t extendDuration = 0;
};
class IdleTimeExtendItem : public ItemOf<IdleTimeExtendDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
};

// Offers and unlocks

enum class RequirementType {
  AfterTutorial,
  AfterTruckLane10,
  AfterTruckLane20,
  AfterTruckLane15,
  PaidAnythingButLessThan10USDIn48Hrs,
  AfterTruckLane5
};

class SpecialOfferDefinition : public DefinitionOf<class SpecialOfferItem, OfferDefinition> {
 public:
  using DefinitionOf::DefinitionOf;
  int32_t priority = 0;
  int64_t autoOpenOverallDuration = 0;
  int64_t autoOpenInterval = 0;
  int64_t availabilityDuration = 0;
  RequirementType requirementType = RequirementType::AfterTutorial;
  SpecialEventDefinition* requiredSpecialEvent = nullptr;
  int32_t valueFactor = 0;
  bool canOnlyBeBoughtOnce = false;
};
class SpecialOfferItem : public ItemOf<SpecialOfferDefinition, PersistenceType::NotPersistent, OfferItem> {
 public:
  using ItemOf::ItemOf;
};

// The compensation that a player gets for the progress in an obsolete save.
class PlayerCompensationDefinition : public DefinitionOf<class PlayerCompensationItem> {
 public:
  using DefinitionOf::DefinitionOf;
  // Shared by all definitions. Set whenever the catalogue is built.
  static inline int64_t confirmButtonVisibleDelay = 0;
  int32_t thresholdId = 0;
  int32_t thresholdValue = 0;
  OfferDefinition* offerDefinition = nullptr;
};
class PlayerCompensationItem : public ItemOf<PlayerCompensationDefinition, PersistenceType::Archivable> {
 public:
  using ItemOf::ItemOf;
};

enum class UnlockCriteriaType { ShortTermContracts = 1, ContractChallenge, DiscountForAds };

// A feature unlocks when all conditions of any one group are met.
class UnlockCriteriaDefinition : public DefinitionOf<CatalogueOnly> {
 public:
  using DefinitionOf::DefinitionOf;
  struct Condition {
    int32_t locationIndex = 0;
    SegmentType segmentType = SegmentType::None;
    int32_t segmentCount = 0;
    int32_t vehicleCount = 0;
  };
  UnlockCriteriaType unlockCriteriaType = UnlockCriteriaType::ShortTermContracts;
  std::vector<std::vector<Condition>> unlockConditions;
};
