#include "segments/trucks/TruckLoadingZoneSegment.h"

#include <algorithm>

#include "architecture/items/Entities.h"
#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

namespace {

constexpr const char* segmentCategory = "Category.Trucks.Segment";
constexpr int lastDefinedSegment = 4;  // further ones share its definition

}  // namespace

// ---- Its item

SegmentDefinition* TruckLoadingZoneSegment::FindDefinition(int segmentIndex, int locationIndex,
                                                           LocationType locationType) const {
  const IDefinitionManager& catalogue = items->Definitions();
  const auto* category = catalogue.GetDefinition<CategoryDefinition>(segmentCategory);
  if (!category) return nullptr;
  const auto events = catalogue.GetDefinitions<SpecialEventDefinition>();
  const SpecialEventDefinition* event = locationType == LocationType::Event ? events.First() : nullptr;
  for (SegmentDefinition* definition : catalogue.GetDefinitions<SegmentDefinition>())
    if (definition->segmentIndex == std::clamp(segmentIndex, 0, lastDefinedSegment) &&
        definition->locationIndex == locationIndex && definition->locationType == locationType &&
        definition->requiredSpecialEvent == event && definition->IsOfCategory(*category))
      return definition;
  return nullptr;
}

SegmentItem* TruckLoadingZoneSegment::GetSegmentItem(int segmentIndex, int locationIndex,
                                                     LocationType locationType) const {
  SegmentDefinition* definition = FindDefinition(segmentIndex, locationIndex, locationType);
  if (!definition) return nullptr;
  if (auto* item = items->GetItem<SegmentItem>(definition)) return item;
  book->Dispatch(definition, 1, nullptr);
  return items->GetItem<SegmentItem>(definition);
}

// ---- Saving and restoring

bool TruckLoadingZoneSegment::SetState(const SegmentPersistentState& state, LocationType locationType,
                                       int segmentIndex) {
  const auto* saved = dynamic_cast<const TruckLoadingAreaPersistentState*>(&state);
  if (!saved) {
    LogError("TruckLoadingZoneSegment: Set state type mismatch!");
    return false;
  }
  configuration->SetSegmentIndex(segmentIndex, saved->LocationIndex, locationType);
  SegmentItem* item = GetSegmentItem(segmentIndex, saved->LocationIndex, locationType);
  if (!item) return false;

  area->Initialize(*item, *configuration);
  trucks->Initialize(*configuration, *item, *area);
  conveyor->Initialize(
      *item, *configuration, [this]() -> const auto& { return trucks->GetReceivableCargo(); });
  crane->Initialize(
      *item, 0, false, [this] { return CanUnlockCrane(); }, *configuration,
      segmentsProxy->GetTrucksCraneOffers(*item->Definition(), 0));
  drones->Initialize(*item, *configuration, *trucks);

  // Trucks first: those that were in their slots drive in again, one after the other.
  const Earned lanes(saved->laneCount, area->MaximumLaneCount());
  trucks->SetState(saved->truckStates.value_or(std::vector<TruckState>()), lanes);
  area->SetState(lanes);
  trucks->AddMissingTrucks(lanes);
  conveyor->SetState(saved->conveyorState);
  crane->SetState(saved->craneState);
  drones->SetState(saved->droneState);

  isProgressionCompleted = saved->progressionCompleted;
  UpdateLockedState();
  if (locationType == LocationType::Event) {
    const SpecialEventItem* event = specialEvents->RunningEvent();
    SetIntroduced(event && event->visited);
    introduced = introductionClosed->Add([this] { SetIntroduced(true); });
  }
  CheckSegmentProgression();
  laneCountChanged = area->LaneCountChanged.Add([this] { OnLaneCountChanged(); });
  return true;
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

void TruckLoadingZoneSegment::OnLaneCountChanged() {
  CheckSegmentProgression();
  trucks->AddMissingTrucks(area->LaneCount());
  UpdateLockedState();
  if (area->LaneCount() == 1) segmentUnlocked->Dispatch(*this);
}

void TruckLoadingZoneSegment::CheckSegmentProgression() {
  if (isProgressionCompleted || !area->HasMaximumLanes()) return;
  isProgressionCompleted = true;
  ProgressionCompleted.Dispatch();
}

void TruckLoadingZoneSegment::UpdateLockedState() {
  isLocked = area->LaneCount() == 0;
  crane->SetEnabled(!isLocked);
  conveyor->SetEnabled(!isLocked);
  area->SetEnabled(!isLocked);
  drones->SetEnabled(!isLocked);
  if (!isLocked) Unlocked.Dispatch();
}

void TruckLoadingZoneSegment::SetIntroduced(bool wanted) {
  conveyor->SetEnabled(wanted && !isLocked);
  trucks->SetEnabled(wanted);
}

// The first crane asks for some lanes; after it, every area may have one.
bool TruckLoadingZoneSegment::CanUnlockCrane() const {
  if (crane->IsCraneUnlocked()) return false;
  const IPlayfieldQuery& query = GetLocationType() == LocationType::Event ? *eventQuery : *genericQuery;
  return query.IsFirstCraneUnlocked() || area->LaneCount() >= crane->UnlockConditionLanes();
}

// ---- What it has

std::vector<CargoType> TruckLoadingZoneSegment::GetUnlockedCargoTypes() const {
  const auto kinds = configuration->GetCargoTypes();
  std::vector<CargoType> unlocked = trucks->GetReceivableCargo();
  std::erase_if(unlocked,
                [kinds](CargoType kind) { return std::find(kinds.begin(), kinds.end(), kind) == kinds.end(); });
  return unlocked;
}

int TruckLoadingZoneSegment::UpgradesCount() const {
  int count = crane->SpeedLevel() + conveyor->Speed();
  if (const DroneModel* drone = drones->Drone()) count += drone->Level();
  for (const auto& truck : trucks->All()) count += truck->SpeedLevel() + truck->CargoLevel();
  return count;
}

float TruckLoadingZoneSegment::GainPerIdleMinute(const IdleTerms& terms) const {
  const ICraneModel& loader = *crane;
  if (terms.needCranes && !loader.IsCraneUnlocked()) return 0;
  float gain = 0;
  for (const auto& truck : trucks->All())
    gain += truck->GetIdleEconomyTruckGains(truck->SpeedLevel(), truck->CargoLevel());
  if (loader.IsCraneUnlocked()) gain *= loader.GetIdleMultiplier(terms.LevelOf(&loader, loader.SpeedLevel())) + 1;
  const DroneModel* drone = drones->Drone();
  return drone ? gain + drone->GetIdleEconomyDroneGains(drone->Level()) : gain;
}

void TruckLoadingZoneSegment::VisitParts(PartVisitor& visitor) const {
  if (visitor.Wants<ITruckModel>())
    for (const auto& truck : trucks->All()) visitor.Offer<ITruckModel>(*truck);
  visitor.Offer<ICraneModel>(*crane);
  visitor.Offer<IConveyorManager>(*conveyor);
  visitor.Offer<ITruckLoadingAreaManager>(*area);
  if (DroneModel* drone = drones->Drone()) visitor.Offer<IDroneModel>(*drone);
}
