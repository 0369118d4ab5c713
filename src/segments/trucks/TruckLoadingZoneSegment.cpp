/*
 * Builds a truck area from its saved state, keeps its parts in step with locking and with the
 * event introduction, and adds up its progress and idle income. Restore first initializes the
 * parts and then sets their saved states, while GetState collects those states again. Update
 * passes time to the belt, trucks and drone. FollowVehicles and SetIntroduced both switch the
 * belt, which runs only when the segment is unlocked and introduced.
 */
#include "segments/trucks/TruckLoadingZoneSegment.h"

#include <algorithm>

#include "architecture/items/Entities.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr const char* segmentCategory = "Category.Trucks.Segment";
constexpr int lastDefinedSegment = 4;  // further segments share the definition of this one

}  // namespace

// ---- Its item

SegmentDefinition* TruckLoadingZoneSegment::FindDefinition() const {
  const IDefinitionManager& catalogue = items->Definitions();
  const auto events = catalogue.GetDefinitions<SpecialEventDefinition>();
  const SpecialEventDefinition* event = GetLocationType() == LocationType::Event ? events.First() : nullptr;
  // An index of 6 is clamped to 4. Outside events the required event must be null, so a definition
  // made for an event cannot match there.
  for (SegmentDefinition* definition : catalogue.GetDefinitions<SegmentDefinition>())
    if (definition->segmentIndex == std::clamp(Index(), 0, lastDefinedSegment) &&
        definition->locationIndex == LocationIndex() && definition->locationType == GetLocationType() &&
        definition->requiredSpecialEvent == event && definition->IsOfCategory(segmentCategory))
      return definition;
  return nullptr;
}

SegmentItem* TruckLoadingZoneSegment::FindItem() const {
  SegmentDefinition* definition = FindDefinition();
  if (!definition) return nullptr;
  if (auto* item = items->GetItem<SegmentItem>(definition)) return item;
  // Without an item yet, one is booked and looked up again. Without a definition, nothing is
  // booked and the result is null.
  book->Dispatch(definition, 1, nullptr);
  return items->GetItem<SegmentItem>(definition);
}

// ---- Saving and restoring

void TruckLoadingZoneSegment::Restore(const TruckLoadingAreaPersistentState& saved, SegmentItem& item) {
  // The area comes before the trucks because they are given it, and the drones come after the
  // trucks for the same reason.
  area->Initialize(item, *configuration);
  trucks->Initialize(*configuration, item, *area);
  // The belt gets a function instead of a list, so it can ask anew for the cargo that the trucks
  // can receive.
  conveyor->Initialize(
      item, *configuration, [this]() -> const auto& { return trucks->GetReceivableCargo(); });
  crane->Initialize(
      item, 0, false, [this] { return CanUnlockCrane(); }, *configuration,
      segmentsProxy->GetTrucksCraneOffers(*item.Definition(), 0));
  drones->Initialize(item, *configuration, *trucks);

  // Trucks are restored before there are slots. So those that aren't away queue up, and drive in one after the other.
  const Earned lanes(saved.laneCount, area->MaximumLaneCount());
  // A save without truck states gives an empty list.
  trucks->SetState(saved.truckStates.value_or(std::vector<TruckState>()), lanes);
  area->SetState(lanes);
  conveyor->SetState(saved.conveyorState);
  crane->SetState(saved.craneState);
  drones->SetState(saved.droneState);

  isProgressionCompleted = saved.progressionCompleted;
  if (GetLocationType() != LocationType::Event) return;
  const SpecialEventItem* event = specialEvents->RunningEvent();
  // Without a running event, or before the player has visited it, belt and trucks stay switched
  // off until the signal arrives.
  SetIntroduced(event && event->visited);
  introduced = introductionClosed->Add([this] { SetIntroduced(true); });
}

std::unique_ptr<SegmentPersistentState> TruckLoadingZoneSegment::GetState() const {
  auto state = std::make_unique<TruckLoadingAreaPersistentState>();
  state->LocationIndex = LocationIndex();
  state->laneCount = area->SavedLaneCount();
  state->conveyorState = conveyor->GetState();
  state->craneState = crane->GetState();
  state->truckStates = trucks->GetState();
  state->droneState = drones->GetState();
  return state;
}

void TruckLoadingZoneSegment::Update(float deltaTime) {
  conveyor->Update(deltaTime);
  trucks->Update(deltaTime);
  drones->Update(deltaTime);
}

// ---- Progress

void TruckLoadingZoneSegment::FollowVehicles() {
  const bool isUnlocked = !IsLocked();
  trucks->AddMissingTrucks(area->LaneCount());
  crane->SetEnabled(isUnlocked);
  conveyor->SetEnabled(isUnlocked && isIntroduced);
  area->SetEnabled(isUnlocked);
  drones->SetEnabled(isUnlocked);
}

void TruckLoadingZoneSegment::SetIntroduced(bool wanted) {
  isIntroduced = wanted;
  conveyor->SetEnabled(wanted && !IsLocked());
  trucks->SetEnabled(wanted);
}

// The player's first crane needs an area with enough lanes. After that, every area may have a crane.
bool TruckLoadingZoneSegment::CanUnlockCrane() const {
  if (crane->IsCraneUnlocked()) return false;
  // Event areas ask a query of their own, so a first crane is looked up separately for events and
  // for other locations.
  const IPlayfieldQuery& query = GetLocationType() == LocationType::Event ? *eventQuery : *genericQuery;
  return query.IsFirstCraneUnlocked() || area->LaneCount() >= crane->UnlockConditionLanes();
}

// ---- What it has

std::vector<CargoType> TruckLoadingZoneSegment::GetUnlockedCargoTypes() const {
  const auto kinds = configuration->GetCargoTypes();
  std::vector<CargoType> unlocked = trucks->GetReceivableCargo();
  // Keeps the order of the receivable cargo and drops kinds that the configuration does not list.
  std::erase_if(unlocked,
                [kinds](CargoType kind) { return std::find(kinds.begin(), kinds.end(), kind) == kinds.end(); });
  return unlocked;
}

int TruckLoadingZoneSegment::UpgradesCount() const {
  // A crane at 2, a belt at 3 and one truck with levels 1 and 4 give 10, without a drone.
  int count = crane->SpeedLevel() + conveyor->Speed();
  if (const DroneModel* drone = drones->Drone()) count += drone->Level();
  for (const auto& truck : trucks->All()) count += truck->SpeedLevel() + truck->CargoLevel();
  return count;
}

// A crane that is still locked and a drone that does not exist count as having nothing left to
// upgrade.
bool TruckLoadingZoneSegment::HasUpgradesLeft() const {
  const auto isUnfinished = [](const auto& truck) {
    return truck->SpeedLevel() < truck->MaxSpeedLevel() || truck->CargoLevel() < truck->MaxCargoLevel();
  };
  const DroneModel* drone = drones->Drone();
  return conveyor->CanBeUpgraded() || (crane->IsCraneUnlocked() && !crane->ReachedMaxSpeed()) ||
         (drone && !drone->ReachedMaxLevel()) || std::any_of(trucks->All().begin(), trucks->All().end(), isUnfinished);
}

float TruckLoadingZoneSegment::GainPerIdleMinute(const IdleTerms& terms) const {
  const ICraneModel& loader = *crane;
  // This leaves out the drone's gain as well.
  if (terms.needCranes && !loader.IsCraneUnlocked()) return 0;
  float gain = 0;
  for (const auto& truck : trucks->All())
    gain += truck->GetIdleEconomyTruckGains(truck->SpeedLevel(), truck->CargoLevel());
  // With trucks earning 30 and 20, an idle multiplier of 0.5 gives 50 * 1.5 = 75. The drone's gain
  // is added afterwards, so the crane does not raise it.
  if (loader.IsCraneUnlocked()) gain *= loader.GetIdleMultiplier(terms.LevelOf(&loader, loader.SpeedLevel())) + 1;
  const DroneModel* drone = drones->Drone();
  return drone ? gain + drone->GetIdleEconomyDroneGains(drone->Level()) : gain;
}

void TruckLoadingZoneSegment::VisitParts(PartVisitor& visitor) const {
  // Asking first spares the loop over the trucks when the visitor has no use for them.
  if (visitor.Wants<ITruckModel>())
    for (const auto& truck : trucks->All()) visitor.Offer<ITruckModel>(*truck);
  visitor.Offer<ICraneModel>(*crane);
  visitor.Offer<IConveyorManager>(*conveyor);
  visitor.Offer<ITruckLoadingAreaManager>(*area);
  if (DroneModel* drone = drones->Drone()) visitor.Offer<IDroneModel>(*drone);
}
