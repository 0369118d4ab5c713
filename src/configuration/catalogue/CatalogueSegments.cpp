/*
 * Fills the catalogue with truck lanes, train stations, sea ports and airports, and with the
 * machines sold in them. Each resolver makes its categories, packs them with the cost columns into
 * a SegmentKind and calls ResolveSegments once per location. That makes the segments the sheets
 * count there, and ResolveLevels adds an entity with its offers for each machine level. The
 * currencies must be set first, because an offer made without a currency gets no charge.
 */
#include <fmt/format.h>

#include "configuration/IAirPortSegmentConfiguration.h"
#include "configuration/ISeaPortSegmentConfiguration.h"
#include "configuration/ITrainSegmentConfiguration.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "configuration/catalogue/CatalogueBuilder.h"

// Describes one kind of segment, and the vehicles and machines that can be bought for it.
template <class T>
struct CatalogueBuilder::SegmentKind {
  // Keeps a reference and a view, so the category and the name must outlive the kind. The
  // resolvers pass categories owned by the catalogue and string literals.
  struct Machine {
    const CategoryDefinition& category;
    T softCost;
    T hardCost;
    std::string_view offerName;
  };
  SegmentType segmentType;
  const CategoryDefinition& category;
  std::string_view offerName;
  std::vector<Machine> machines;
};

// With an event, the sheets are read for LocationType::Event and prices are in the event's main
// resource. Without one, they are in soft currency and requiredSpecialEvent is null.
template <class T>
void CatalogueBuilder::ResolveSegments(const SegmentKind<T>& kind, int32_t locationIndex,
                                       SpecialEventDefinition* event) {
  const ISegmentConfigurationDictionary<T>& sheets = Read<ISegmentConfigurationDictionary<T>>();
  const LocationType locationType = event ? LocationType::Event : LocationType::Generic;
  const int count = sheets.GetSegmentCount(locationIndex, locationType);
  for (int32_t index = 0; index < count; ++index) {
    // The reference stays valid while ResolveLevels creates more definitions, since the catalogue
    // holds each one through its own pointer.
    auto& segment = CreateDefinition<SegmentDefinition>();
    segment.sortIndex = index;
    segment.segmentIndex = index;
    segment.segmentType = kind.segmentType;
    segment.locationIndex = locationIndex;
    segment.locationType = locationType;
    segment.mainResource = event ? event->mainResource : softCurrency;
    segment.requiredSpecialEvent = event;
    SetCategory(segment, kind.category);
    for (const auto& machine : kind.machines) ResolveLevels<T>(segment, kind.offerName, machine);
  }
}

// Makes an entity for each machine that can be bought, since prices differ: the second crane costs more than the first.
template <class T>
void CatalogueBuilder::ResolveLevels(const SegmentDefinition& segment, std::string_view segmentName,
                                     const typename SegmentKind<T>::Machine& machine) {
  const ISegmentConfigurationDictionary<T>& sheets = Read<ISegmentConfigurationDictionary<T>>();
  const auto cost = [&](int level, T column) {
    return sheets.GetValue(segment.segmentIndex, level, column, 0, segment.locationIndex, segment.locationType);
  };
  // Only the soft cost column decides how many levels there are. The result is itself a level,
  // hence the `<=` below: 2 gives three entities, for levels 0, 1 and 2.
  const int lastLevel =
      sheets.GetValueMax(segment.segmentIndex, machine.softCost, segment.locationIndex, segment.locationType);
  for (int32_t level = 0; level <= lastLevel; ++level) {
    auto& entity = CreateDefinition<EntityDefinition>();
    entity.sortIndex = level;
    CreateComponent<OwnerComponentDefinition>(entity).ownerDefinitionIds = {segment.id};
    SetCategory(entity, machine.category);
    const auto offer = [&](ResourceDefinition* currency, double price, std::string_view currencyName) {
      // A price of zero or less means that the machine isn't sold in this currency. The entity
      // exists anyway, with one offer, two or none.
      if (price <= 0) return;
      // Indexes start at 0 but names at 1: segment 0 and level 1 of a truck crane give
      // "Offer.Trucklane01.Crane02.SC". The location isn't part of the name.
      CreateOffer(currency, price,
                  fmt::format("Offer.{}{:02}.{}{:02}.{}", segmentName, segment.segmentIndex + 1, machine.offerName,
                              level + 1, currencyName),
                  entity, segment, machine.category, level);
    };
    // "SC" marks the main resource, so offers of an event carry it too, although they cost the
    // event's resource.
    offer(segment.mainResource, cost(level, machine.softCost), "SC");
    offer(hardCurrency, cost(level, machine.hardCost), "HC");
  }
}

void CatalogueBuilder::ResolveTrucks(SpecialEventDefinition* event) {
  using enum TruckSegmentConfigType;
  // This step can run for the generic locations and again for events, so the categories are made
  // on the first call and shared by later ones.
  if (!trucksSegmentCategory) {
    trucksSegmentCategory = &CreateCategory("Category.Trucks.Segment");
    trucksLanesCategory = &CreateCategory("Category.Trucks.Lanes");
    trucksCranesCategory = &CreateCategory("Category.Trucks.Cranes");
    CreateCategory("Category.Trucks.Conveyors");
  }
  const SegmentKind<TruckSegmentConfigType> kind{
      SegmentType::TruckLoadingArea,
      *trucksSegmentCategory,
      "Trucklane",
      {{*trucksLanesCategory, LaneCost, LaneHCCost, "Truck"},
       {*trucksCranesCategory, CraneUnlockCost, CraneUnlockHCCost, "Crane"}}};
  // Events have a single location, with index 0.
  const int32_t locations = event ? 1 : input.maxSupportedLocations;
  for (int32_t location = 0; location < locations; ++location) ResolveSegments(kind, location, event);
}

void CatalogueBuilder::ResolveTrainStation() {
  using enum TrainSegmentConfigType;
  // Unlike the truck categories, these are made on every call, so this step must run only once per
  // catalogue.
  const auto& category = CreateCategory("Category.TrainStation.Segment");
  const auto& trains = CreateCategory("Category.TrainStation.Trains");
  const auto& cranes = CreateCategory("Category.TrainStation.Cranes");
  const SegmentKind<TrainSegmentConfigType> kind{SegmentType::TrainStation,
                                                 category,
                                                 "TrainStation",
                                                 {{trains, TrainPurchaseCost, TrainPurchaseHCCost, "Train"},
                                                  {cranes, CranePurchaseCost, CranePurchaseHCCost, "Crane"}}};
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location) ResolveSegments(kind, location);
}

void CatalogueBuilder::ResolveSeaPort() {
  using enum SeaPortSegmentConfigType;
  const auto& category =
      CreateCategory(std::string(ToName(SegmentType::SeaPort)), "category_sea_port", "category_sea_port");
  const auto& ships = CreateCategory("Category.SeaPort.Ships");
  const auto& forklifts = CreateCategory("Category.SeaPort.Forklifts");
  const auto& cranes = CreateCategory("Category.SeaPort.Cranes");
  // No machine here uses this category; it only has to exist in the catalogue.
  CreateCategory("Category.SeaPort.Conveyors");
  const SegmentKind<SeaPortSegmentConfigType> kind{SegmentType::SeaPort,
                                                   category,
                                                   "SeaPort",
                                                   {{ships, ShipPurchaseCost, ShipPurchaseHCCost, "Ship"},
                                                    {forklifts, ForkliftCost, ForkliftHCCost, "Forklift"},
                                                    {cranes, CraneCost, CraneHCCost, "Crane"}}};
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location) ResolveSegments(kind, location);
}

void CatalogueBuilder::ResolveAirport() {
  using enum AirportConfigType;
  const auto& category = CreateCategory("Category.Airport", "Category_Airport", "Category_Airport");
  const auto& airplanes = CreateCategory("Category.Airport.Airplanes");
  const auto& transporters = CreateCategory("Category.Airport.Transporters");
  // The order of the machines sets the order of ids: a segment gets all its airplane levels before
  // its first transporter.
  const SegmentKind<AirportConfigType> kind{SegmentType::Airport,
                                            category,
                                            "Airport",
                                            {{airplanes, AirplaneCost, AirplaneHCCost, "Airplane"},
                                             {transporters, TransporterCost, TransporterHCCost, "Transporter"}}};
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location) ResolveSegments(kind, location);
}
