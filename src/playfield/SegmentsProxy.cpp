/*
 * Finds the offers that sell one vehicle, crane or other piece of equipment of a segment. Each
 * public getter adds its category name and passes the question to GetOffers, which looks in
 * `found` and calls FindOffers only for a combination that it has not met before. FindOffers goes
 * through the catalogue in two steps, from segment, index and category to an entity, and from that
 * entity to its offers. Failures are logged and give an empty list, which is kept like a proper
 * answer.
 */
#include "playfield/SegmentsProxy.h"

#include <fmt/format.h>

#include <algorithm>

#include "architecture/items/Entities.h"
#include "architecture/items/Offers.h"
#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

// The addresses of these names are keys in `found`.
constexpr char truckLanes[] = "Category.Trucks.Lanes";
constexpr char truckCranes[] = "Category.Trucks.Cranes";
constexpr char trains[] = "Category.TrainStation.Trains";
constexpr char trainCranes[] = "Category.TrainStation.Cranes";
constexpr char ships[] = "Category.SeaPort.Ships";
constexpr char seaPortCranes[] = "Category.SeaPort.Cranes";
constexpr char forklifts[] = "Category.SeaPort.Forklifts";
constexpr char airplanes[] = "Category.Airport.Airplanes";
constexpr char transporters[] = "Category.Airport.Transporters";

// An offer without charges counts as free. FindOffers rejects these before it sorts, because
// CurrencyOrder reads the first charge.
bool IsFree(const OfferDefinition* offer) { return offer->ChargeDefinitions().empty(); }

// Requires at least one charge. Only the first one decides the order, and a charge without a fee
// definition counts as 0.
int CurrencyOrder(const OfferDefinition* offer) {
  const auto* fee = offer->ChargeDefinitions().front()->feeDefinition;
  return fee ? fee->sortIndex : 0;
}

}  // namespace

const ISegmentsProxy::Offers& SegmentsProxy::GetTrucksLaneOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, truckLanes);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetTrucksCraneOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, truckCranes);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetTrainOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, trains);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetTrainsCraneOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, trainCranes);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetShipOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, ships);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetSeaPortCraneOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, seaPortCranes);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetForkliftOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, forklifts);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetAirplaneOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, airplanes);
}
const ISegmentsProxy::Offers& SegmentsProxy::GetTransporterOffers(const SegmentDefinition& segment, int vehicleIndex) {
  return GetOffers(segment, vehicleIndex, transporters);
}

// The category is compared by address, not by text, so callers must pass one of the constants
// above. A copy of the same name would get an entry of its own.
const ISegmentsProxy::Offers& SegmentsProxy::GetOffers(const SegmentDefinition& segment, int vehicleIndex,
                                                       const char* category) {
  const auto [entry, isNew] = found.try_emplace({segment.id, vehicleIndex, category});
  // An empty result is stored too, so a failed search is logged once for its key and not repeated,
  // even if the catalogue changes later.
  if (isNew) entry->second = FindOffers(segment, vehicleIndex, category);
  return entry->second;
}

ISegmentsProxy::Offers SegmentsProxy::FindOffers(const SegmentDefinition& segment, int vehicleIndex,
                                                 const char* categoryName) const {
  const IDefinitionManager& catalogue = items->Definitions();
  const EntityDefinition* vehicle = nullptr;
  // An unknown category only gives a warning here. `vehicle` then stays null, so the error below
  // is logged as well.
  if (!catalogue.GetDefinition<CategoryDefinition>(categoryName))
    LogWarning(fmt::format("No CategoryDefinition with name {} found.", categoryName));
  else
    for (const EntityDefinition* entity : catalogue.GetDefinitions<EntityDefinition>())
      if (entity->sortIndex == vehicleIndex && entity->IsOfCategory(categoryName) && entity->ContainsOwner(segment)) {
        vehicle = entity;
        break;
      }
  // Without this return, a null `vehicle` would match offers whose offeredDefinition is null.
  if (!vehicle) {
    LogError(fmt::format("Failed to retrieve vehicle definition, {} vehicle already exist. ({} of segment {})",
                         vehicleIndex, categoryName, segment.id));
    return {};
  }
  Offers offers;
  for (OfferDefinition* offer : catalogue.GetDefinitions<OfferDefinition>())
    if (offer->offeredDefinition == vehicle) offers.push_back(offer);
  // A single free offer discards the whole list, including the offers that have a price. A vehicle
  // without any offers passes this test and gives an empty list without an error.
  if (std::any_of(offers.begin(), offers.end(), IsFree)) {
    LogError(fmt::format("Failed to retrieve vehicle offers, {} vehicle already exist. ({} of segment {})",
                         vehicleIndex, categoryName, segment.id));
    return {};
  }
  // Offers with equal order keep their catalogue order. For example, first charges with sortIndex
  // 2, no fee definition and sortIndex 1 give the order 0, 1, 2: the one without a fee definition
  // comes first.
  std::stable_sort(offers.begin(), offers.end(), [](const OfferDefinition* a, const OfferDefinition* b) {
    return CurrencyOrder(a) < CurrencyOrder(b);
  });
  return offers;
}
