/*
 * Declares the class that creates cargo objects, keeps their levels in the profile and reads their
 * values from the sheets. The questions about cargo are const, yet the first one that needs a
 * segment position builds a table and stores it in a mutable member. GetBonus builds on
 * GetConfigValue, which in turn asks RequireAssociation, so an unknown cargo ends as a value of 0
 * and one log entry.
 */
#pragma once
#include <array>
#include <optional>
#include <set>

#include "base/Random.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "economy/IEconomyController.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/TrafficKind.h"
#include "playfield/cargo/CargoAssets.h"
#include "playfield/cargo/CargoSignals.h"
#include "playfield/cargo/ICargoManager.h"
#include "profile/IProfileModel.h"

class CargoManager final : public ICargoManager {
 public:
  // A kind that has reached this count is no longer offered by GetCargoBalanced: 2 still
  // qualifies, 3 doesn't.
  static constexpr int MaxCargoOfSameTypeAllowed = 3;

  CargoMono* GetNewCargo(CargoType cargoType, int locationIndex, LocationType locationType,
                         bool getAsContainerVariant) override;
  // The list is changed: kinds at the limit are gone from it afterwards. Returns nullptr when none
  // is left or the object can't be made.
  CargoMono* GetCargoBalanced(std::vector<std::pair<CargoType, int>>& cargoTypes, SegmentType segmentType,
                              int locationIndex, LocationType locationType) override;

  void UpgradeCargo(SegmentType segmentType, CargoType cargoType) override;
  int32_t GetCargoLevel(SegmentType segmentType, CargoType cargoType) const override;

  int64_t GetCargoDeliveryBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                LocationType locationType) const override;
  int64_t GetCargoDropBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                            LocationType locationType) const override;
  int64_t GetCargoUpgradePrice(SegmentType segmentType, CargoType cargoType, int locationIndex,
                               LocationType locationType) const override;
  int32_t GetCargoMaxLevel(SegmentType segmentType, CargoType cargoType, int locationIndex,
                           LocationType locationType) const override;
  bool GetIsAnyCargoUpgradeable(SegmentType segmentType, int locationIndex, LocationType locationType) const override;

 private:
  // The position of the truck segment that carries a kind of cargo. All kinds of segments have the cargo's values in
  // the columns of their segment at this position.
  struct Association {
    // Generic wins when a generic and an event location with the same index both carry the cargo.
    LocationType locationType;
    int segment;
  };
  // Valid location indexes are 0 to 3. Generic and event locations with the same index share a
  // slot.
  static constexpr size_t locationCount = 4;
  using Associations = std::array<std::array<std::optional<Association>, locationCount>, size_t(CargoType::TypeCount)>;

  const Associations& GetAssociations() const;
  void Associate(Associations& found, CargoType cargoType) const;
  // The quiet lookup, for callers to whom a missing association is a normal answer.
  const std::optional<Association>& FindAssociation(CargoType cargoType, int locationIndex) const;
  const std::optional<Association>& RequireAssociation(CargoType cargoType, int locationIndex) const;

  using CargoColumn = ISegmentSheets::Column CargoColumns::*;
  // The column is a pointer to member, so that one method reads delivery bonus, drop bonus and
  // price from whichever sheets the segment type has.
  int64_t GetConfigValue(CargoColumn column, SegmentType segmentType, CargoType cargoType, int locationIndex) const;
  int64_t GetBonus(CargoColumn column, SegmentType segmentType, CargoType cargoType, int locationIndex) const;
  CargoMono* MakeCargo(CargoType cargoType, bool asContainer, int locationIndex, LocationType locationType);

  Inject<IProfileModel> profile;
  Inject<ITruckSegmentConfigurationDictionary> truckConfiguration;
  Inject<TrafficKinds> traffic;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;
  Inject<IEconomyController> economy;
  Inject<ILocationMediator> locationMediator;
  Inject<IPlayfieldQuery> playfieldQuery;
  Inject<CargoAssetsConfigurationCollection> assets;
  Inject<Random> random;
  Inject<CargoUpgradedSignal> cargoUpgraded;

  // Built on first use, since the sheets are loaded after this object was made.
  mutable std::optional<Associations> associations;
  mutable std::set<std::pair<CargoType, int>> missingAssociations;  // already logged
};
