/*
 * Runs the lanes of one truck area: it parks trucks in them, pays for units dropped by hand, and
 * sells the next lane. The lane count is the central state, and MatchLanes() derives the slots,
 * the lanes still for sale and their numbers from it, both after loading and after a purchase.
 * Initialize() must come before that, as it sets the maximum and the configuration. A purchase can
 * finish long after it began, so its callbacks hold handles to the area and check them.
 */
#include "segments/trucks/TruckLoadingAreaManager.h"

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/PurchaseResult.h"

void TruckLoadingAreaManager::Initialize(SegmentItem& segment, const ITruckSegmentConfiguration& columns) {
  parentSegment = &segment;
  configuration = &columns;
  // The cost of a lane is looked up by the number of lanes already owned, so levels start at 0: a
  // highest level of 3 means 4 lanes. The lower bound of 0 guarantees at least one.
  maximumLaneCount = std::max(0, columns.GetValueMax(TruckSegmentConfigType::LaneCost)) + 1;
  trucksLockedToLanes = controls->GetControlValue(ControlTypes::LockTrucksToLanes, false);
}

int TruckLoadingAreaManager::SegmentIndex() const { return parentSegment->Definition()->segmentIndex; }

int64_t TruckLoadingAreaManager::Value(int level, TruckSegmentConfigType type, double fallback) const {
  return Truncate(configuration->GetValue(level, type, fallback));
}

// ---- Lanes

void TruckLoadingAreaManager::SetState(const Earned& savedLanes) {
  laneCount = savedLanes;
  MatchLanes();
}

// The order matters: numbering needs both lists at their final size, and listeners are told last
// so that they find everything in agreement.
void TruckLoadingAreaManager::MatchLanes() {
  MatchSlots();
  MatchLanesForSale();
  NumberLanes();
  LaneCountChanged.Dispatch();
  countChanged->Dispatch(laneCount, !HasMaximumLanes(), parentSegment->Definition()->locationType);
}

void TruckLoadingAreaManager::MatchSlots() {
  const bool takesAnyCargo = controls->GetControlValue(ControlTypes::TruckNonMatchedTypesCargoAllowed, 0.f) > 0;
  // Slots are only added, so existing ones keep their trucks. The setting for unmatched cargo
  // reaches a slot when it is made.
  while (int(slots.size()) < laneCount) {
    slots.push_back(std::make_unique<TruckLoadingSlot>(takesAnyCargo));
    drops +=
        slots.back()->CargoManuallyLoaded.Add([this](Vector2 place, int cargoLevel, CargoType cargo, bool matches) {
          PayDrop(place, cargoLevel, cargo, matches);
        });
  }
}

void TruckLoadingAreaManager::MatchLanesForSale() {
  const auto wanted = size_t(maximumLaneCount - laneCount);
  while (lanes.size() < wanted) lanes.push_back(std::make_unique<TruckPurchasableLane>());
  // Removes from the front, because the next lane for sale is the one that was bought. With a
  // maximum of 4, going from 1 to 2 lanes shortens the list from 3 to 2.
  lanes.erase(lanes.begin(), lanes.begin() + ptrdiff_t(lanes.size() - wanted));
}

// Lanes are numbered across all areas of a location.
void TruckLoadingAreaManager::NumberLanes() {
  // With 4 lanes per area, the area with index 1 starts from 4 and numbers its lanes 5 to 8, owned
  // ones first. This gives unique numbers as long as the areas share the same maximum.
  int number = SegmentIndex() * maximumLaneCount;
  for (const auto& slot : slots) slot->SetLaneIndex(++number);
  for (const auto& lane : lanes) {
    lane->isFirst = lane == lanes.front();
    lane->SetLaneNumber(++number);
  }
}

// ---- Trucks

bool TruckLoadingAreaManager::HasFreeSlot() const {
  return std::any_of(slots.begin(), slots.end(), [](const auto& slot) { return slot->IsEmpty(); });
}

// When no slot is empty, the truck is left as it is and only an error is logged.
void TruckLoadingAreaManager::ProcessTruck(TruckModel& truck, bool takesFirst) {
  if (TruckLoadingSlot* slot = ChooseSlot(truck, takesFirst))
    slot->HandleTruck(truck);
  else
    LogError("TruckLoadingAreaManager: Requested to process truck when no slot is empty!");
}

TruckLoadingSlot* TruckLoadingAreaManager::ChooseSlot(const TruckModel& truck, bool takesFirst) const {
  const auto isEmpty = [](const auto& slot) { return slot->IsEmpty(); };
  // A lane that doesn't exist, or that another truck has taken, can only come from a damaged save.
  const auto own = size_t(truck.LaneIndex());
  // A negative index turns into a huge unsigned number, so the comparison with the size rejects it
  // too.
  if (trucksLockedToLanes && own < slots.size() && isEmpty(slots[own])) return slots[own].get();
  // A locked truck whose own lane can't be used takes the first free one, whatever `takesFirst`
  // says.
  if (takesFirst || trucksLockedToLanes) {
    const auto first = std::find_if(slots.begin(), slots.end(), isEmpty);
    return first == slots.end() ? nullptr : first->get();
  }
  const auto last = std::find_if(slots.rbegin(), slots.rend(), isEmpty);
  return last == slots.rend() ? nullptr : last->get();
}

// A dropped unit stays on board, and is paid once more with the delivery.
void TruckLoadingAreaManager::PayDrop(Vector2 place, int cargoLevel, CargoType cargo, bool matches) {
  using enum TruckSegmentConfigType;
  const SegmentDefinition& segment = *parentSegment->Definition();
  CargoDeliverySignalParameters drop;
  drop.cargoType = cargo;
  drop.CargoCount = 1;
  // Cargo that matches earns the normal bonus for a manual drop, any other the reduced one.
  drop.CargoValue = Value(cargoLevel, matches ? TruckCargoManualBonus : TruckCargoManualReducedBonus, 1);
  drop.CargoResource = segment.mainResource;
  drop.DeliveryWorldPosition = place;
  drop.LocationIndex = segment.locationIndex;
  drop.locationType = segment.locationType;
  cargoPlaced->Dispatch(drop);
}

int64_t TruckLoadingAreaManager::GetIdleTruckManualValueSum() const {
  // Uses the bonus for matching cargo for every parked truck. Large sums saturate instead of
  // overflowing.
  int64_t sum = 0;
  for (const auto& slot : slots)
    if (slot->HasParkedTruck())
      sum = AddSaturating(sum, Value(slot->Model()->CargoLevel(), TruckSegmentConfigType::TruckCargoManualBonus, 1));
  return sum;
}

// ---- Buying the next lane

const std::vector<OfferDefinition*>& TruckLoadingAreaManager::NextLaneOffers() const {
  // Static, because the function returns a reference that has to stay valid after the call.
  static const std::vector<OfferDefinition*> none;
  return HasMaximumLanes() ? none : segmentsProxy->GetTrucksLaneOffers(*parentSegment->Definition(), laneCount);
}

bool TruckLoadingAreaManager::CanAffordNextLane() const {
  // The price is read at the level equal to the current lane count: with 2 lanes owned, level 2
  // prices the third. The 99 is the fallback handed to the configuration.
  return enabled && !HasMaximumLanes() &&
         economy->CanAfford(Value(laneCount, TruckSegmentConfigType::LaneCost, 99),
                            parentSegment->Definition()->mainResource);
}

void TruckLoadingAreaManager::TryPurchaseLaneExpansion(OfferDefinition& offer, std::function<void(bool)> completed) {
  // Offers are compared by address, so an equal copy of a listed offer is refused.
  const auto& offers = NextLaneOffers();
  if (std::find(offers.begin(), offers.end(), &offer) == offers.end()) return completed(false);

  // The area may be made anew before the player has decided.
  const auto finish = [area = Handle<TruckLoadingAreaManager>(*this), completed](bool isBought, const auto& done) {
    // The lane is added before the caller hears of it. Success is reported only if the area still
    // exists.
    if (isBought && area) area->FinishPurchase(*done.offerItem);
    completed(isBought && area);
  };
  // Buying the first lane is what buys the area itself, so it counts as a different type of
  // purchase.
  const auto type = laneCount == 0 ? PurchaseType::TruckSegmentPurchase : PurchaseType::TruckLanePurchase;
  economy->TryPurchase(
      offer, type,
      [area = Handle<TruckLoadingAreaManager>(*this), finish](const PurchaseResult& result) {
        // A result without an item counts as unknown and ends as a failed purchase.
        const OfferState state = result.offerItem ? result.offerItem->state : OfferState::Unknown;
        // When the balance is too low, `finish` is handed on with the signal, so the purchase
        // stays open and `completed` isn't called here.
        if (area && state == OfferState::NoChargeBalance)
          area->resolveDeficiency->Dispatch(result.offerItem, area.Get(), finish);
        else
          finish(state == OfferState::Booked, result);
      },
      this, true);
}

void TruckLoadingAreaManager::FinishPurchase(const OfferItem& offer) {
  ++laneCount;
  MatchLanes();
  // Sent after MatchLanes(), so that listeners already find the new slot and the new numbers.
  lanePurchased->Dispatch(*parentSegment, offer);
}
