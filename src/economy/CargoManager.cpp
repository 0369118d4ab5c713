/*
 * Creates cargo objects in the scene and answers what each kind of cargo is worth, what it costs
 * and how far it can be upgraded. Levels live in the player's profile, while values come from
 * sheets that are addressed by segment position. So questions about value go through one table:
 * cargo type and location lead to the truck segment that carries the cargo, and that position
 * selects the columns to read. The table is filled from the truck configuration on first use and
 * kept from then on. Cargo without an entry yields zero instead of failing.
 */
#include "economy/CargoManager.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "playfield/cargo/CargoMono.h"

namespace {

constexpr const char* cargoTemplate = "Playfield/Cargo/Cargo";

std::string NameOfKind(CargoType cargoType) { return std::string(ToName(cargoType)); }

}  // namespace

// ---- Cargo objects

CargoMono* CargoManager::GetNewCargo(CargoType cargoType, int locationIndex, LocationType locationType,
                                     bool getAsContainerVariant) {
  return MakeCargo(cargoType, getAsContainerVariant, locationIndex, locationType);
}

// Picks at random among the kinds with the lowest count; each pair holds a kind and its count.
// Kinds at the limit are erased from the caller's own list, and nullptr is returned when none is
// left. With counts 3, 1, 2, 1 the first is erased, the lowest is 1, and a draw of 1 skips the
// first such kind and takes the last.
CargoMono* CargoManager::GetCargoBalanced(std::vector<std::pair<CargoType, int>>& cargoTypes, SegmentType segmentType,
                                          int locationIndex, LocationType locationType) {
  std::erase_if(cargoTypes, [](const auto& entry) { return entry.second >= MaxCargoOfSameTypeAllowed; });
  if (cargoTypes.empty()) return nullptr;
  const auto rarer = [](const auto& a, const auto& b) { return a.second < b.second; };
  const int least = std::min_element(cargoTypes.begin(), cargoTypes.end(), rarer)->second;
  const auto isRarest = [least](const auto& entry) { return entry.second == least; };

  int64_t drawn = random->Int(0, std::count_if(cargoTypes.begin(), cargoTypes.end(), isRarest));
  const auto chosen = std::find_if(cargoTypes.begin(), cargoTypes.end(),
                                   [&](const auto& entry) { return isRarest(entry) && drawn-- == 0; });
  CargoMono* cargo = MakeCargo(chosen->first, false, locationIndex, locationType);
  if (cargo) cargo->segmentType = segmentType;
  return cargo;
}

CargoMono* CargoManager::MakeCargo(CargoType cargoType, bool asContainer, int locationIndex,
                                   LocationType locationType) {
  // Looked up before anything is instantiated, so that a kind without a look leaves no object
  // behind in the scene.
  const CargoAssetConfiguration* look = assets->GetConfiguration(cargoType, asContainer);
  if (!look) {
    LogError("CargoManager: there is no look for cargo type " + NameOfKind(cargoType));
    return nullptr;
  }
  SceneObject& root = locationMediator->GetLocationRoot(locationType, locationIndex);
  SceneObject* object = root.GetScene().Instantiate(cargoTemplate, root);
  CargoMono* cargo = object ? object->Get<CargoMono>() : nullptr;
  if (cargo) cargo->Initialize(cargoType, *look);
  return cargo;
}

// ---- Levels

void CargoManager::UpgradeCargo(SegmentType segmentType, CargoType cargoType) {
  // No price is charged and the maximum level isn't checked here; that is up to the caller. The
  // level is raised before the signal goes out, so listeners already read the new one.
  ++profile->Profile()->cargoStateCollection.Get(segmentType, cargoType).cargoLevel;
  cargoUpgraded->Dispatch(cargoType);
}

int32_t CargoManager::GetCargoLevel(SegmentType segmentType, CargoType cargoType) const {
  return profile->Profile()->cargoStateCollection.Get(segmentType, cargoType).cargoLevel;
}

int64_t CargoManager::GetCargoDeliveryBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                            LocationType) const {
  return GetBonus(&CargoColumns::valueBonus, segmentType, cargoType, locationIndex);
}

int64_t CargoManager::GetCargoDropBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                        LocationType) const {
  return GetBonus(&CargoColumns::dragBonus, segmentType, cargoType, locationIndex);
}

int64_t CargoManager::GetCargoUpgradePrice(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                           LocationType) const {
  // Read without GetBonus, so an active super building booster changes the bonuses but not the
  // price.
  return GetConfigValue(&CargoColumns::upgradeCost, segmentType, cargoType, locationIndex);
}

int32_t CargoManager::GetCargoMaxLevel(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                       LocationType locationType) const {
  const auto& association = RequireAssociation(cargoType, locationIndex);
  // With a maximum of 0 the cargo counts as not upgradeable, since a level of 0 isn't below it.
  if (!association) return 0;
  const TrafficKind* kind = traffic->Find(segmentType);
  if (!kind) {
    LogError("CargoManager: segmentType " + std::string(ToName(segmentType)) + " has no cargo levels.");
    return 0;
  }
  const bool isByLocation = kind->cargo.areByLocation;
  // The drag bonus column decides how many levels there are; the other columns are not consulted.
  return kind->sheets->LastLevel(association->segment, kind->cargo.dragBonus, isByLocation ? locationIndex : 0,
                                 isByLocation ? locationType : LocationType::Generic);
}

bool CargoManager::GetIsAnyCargoUpgradeable(SegmentType segmentType, int locationIndex,
                                            LocationType locationType) const {
  // Truck areas of all locations are searched. Cargo that this location's sheets don't know is left out.
  const int known = segmentType == SegmentType::TruckLoadingArea
                        ? truckConfiguration->GetSegmentCount(locationIndex, locationType)
                        : truckConfiguration->GetSegmentCount(0, LocationType::Generic);
  // The association is looked up quietly first, as GetCargoMaxLevel and GetCargoUpgradePrice would
  // log a missing one. The price is asked last, and only for cargo below its maximum: level 9 of
  // 10 goes on to CanAfford, level 10 of 10 stops before it.
  const auto isUpgradeable = [&](CargoType cargoType) {
    const auto& association = FindAssociation(cargoType, locationIndex);
    return association && association->segment < known &&
           GetCargoLevel(segmentType, cargoType) <
               GetCargoMaxLevel(segmentType, cargoType, locationIndex, locationType) &&
           economy->CanAfford(GetCargoUpgradePrice(segmentType, cargoType, locationIndex, locationType));
  };
  for (const ISegment* segment : playfieldQuery->SegmentsOf(SegmentType::TruckLoadingArea)) {
    if (segment->IsLocked()) continue;
    const auto kinds =
        truckConfiguration->GetCargoTypes(segment->Index(), segment->LocationIndex(), segment->GetLocationType());
    if (std::any_of(kinds.begin(), kinds.end(), isUpgradeable)) return true;
  }
  return false;
}

// ---- The sheets

int64_t CargoManager::GetConfigValue(CargoColumn column, SegmentType segmentType, CargoType cargoType,
                                     int locationIndex) const {
  const auto& association = RequireAssociation(cargoType, locationIndex);
  const TrafficKind* kind = traffic->Find(segmentType);
  if (!association || !kind) return 0;
  const bool isByLocation = kind->cargo.areByLocation;
  // Sheets kept per location are read at this location; the others have a single generic set, at
  // location 0. The level is that of the given segment type, while the segment position comes from
  // the truck that carries the cargo.
  return Truncate(kind->sheets->ReadColumn(association->segment, GetCargoLevel(segmentType, cargoType),
                                           kind->cargo.*column, 0, isByLocation ? locationIndex : 0,
                                           isByLocation ? association->locationType : LocationType::Generic));
}

int64_t CargoManager::GetBonus(CargoColumn column, SegmentType segmentType, CargoType cargoType,
                               int locationIndex) const {
  // The sheet's value is already whole before it is boosted. A value of 7.9 becomes 7, and a
  // multiplier of 1.5 makes that 10.5, returned as 10.
  const int64_t bonus = GetConfigValue(column, segmentType, cargoType, locationIndex);
  if (!superBuildingBooster->HasActiveSuperBuildingBooster()) return bonus;
  return Truncate(float(bonus) * superBuildingBooster->CashBoostMultiplier());
}

const CargoManager::Associations& CargoManager::GetAssociations() const {
  if (associations) return *associations;
  associations.emplace();
  // Relies on the enumerators from Red to Lemon having consecutive values. Kinds outside this
  // range get no association.
  for (int kind = int(CargoType::Red); kind <= int(CargoType::Lemon); ++kind) Associate(*associations, CargoType(kind));
  return *associations;
}

// Finds, for each location, the first segment that carries the kind of cargo. Generic locations come before the
// event's.
void CargoManager::Associate(Associations& found, CargoType cargoType) const {
  const int segmentCount = truckConfiguration->GetSegmentCount(0, LocationType::Generic);
  bool isCarried = false;
  for (LocationType locationType : {LocationType::Generic, LocationType::Event})
    for (int location = 0; location < int(locationCount); ++location)
      for (int segment = 0; segment < segmentCount; ++segment) {
        const auto kinds = truckConfiguration->GetCargoTypes(segment, location, locationType);
        if (std::find(kinds.begin(), kinds.end(), cargoType) == kinds.end()) continue;
        isCarried = true;
        auto& association = found[size_t(cargoType)][size_t(location)];
        // Only the first find is kept. Cargo on segments 2 and 5 of generic location 1 gets
        // segment 2, and a find at event location 1 doesn't replace it, since both share the same
        // slot.
        if (!association) association = Association{locationType, segment};
      }
  if (!isCarried)
    LogError("CargoManager: Unable to locate truck config association for cargo type " + NameOfKind(cargoType));
}

const std::optional<CargoManager::Association>& CargoManager::FindAssociation(CargoType cargoType,
                                                                              int locationIndex) const {
  // Static, because the function returns a reference that must outlive the call.
  static constexpr std::optional<Association> none;
  // Guards the array access below: None, TypeCount and locations outside 0 to 3 get the empty
  // association.
  const bool isKnown = cargoType > CargoType::None && cargoType < CargoType::TypeCount && locationIndex >= 0 &&
                       locationIndex < int(locationCount);
  return isKnown ? GetAssociations()[size_t(cargoType)][size_t(locationIndex)] : none;
}

// Like FindAssociation, but logs a missing association once. Such cargo has no value, costs nothing and can't be
// upgraded.
const std::optional<CargoManager::Association>& CargoManager::RequireAssociation(CargoType cargoType,
                                                                                 int locationIndex) const {
  const auto& association = FindAssociation(cargoType, locationIndex);
  if (association) return association;
  if (missingAssociations.insert({cargoType, locationIndex}).second)
    LogError("Couldn't cargo segment association for cargoType " + NameOfKind(cargoType) + " and locationIndex " +
             std::to_string(locationIndex));
  return association;
}
