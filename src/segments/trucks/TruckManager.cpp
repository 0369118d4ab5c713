/*
 * Keeps the trucks of one area and drives their round trip. A truck that has been away long enough
 * goes into a queue, and the loading area takes it from there once a slot is free. Trucks come
 * from saved states or are made for empty lanes, and both ways end in ManageTruck, which mends the
 * state and connects the signals. Initialize must run before everything else, since the
 * configuration and the area are used throughout.
 */
#include "segments/trucks/TruckManager.h"

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

using enum TruckModelState;

void TruckManager::Initialize(const TruckSegmentConfigurationReader& columns, SegmentItem& segment,
                              TruckLoadingAreaManager& loadingArea) {
  configuration = &columns;
  segmentItem = &segment;
  area = &loadingArea;
  // IsEvent reads the configuration, so that must be set before this line. The event is looked up
  // only once, and may be null, which Update allows for.
  if (IsEvent()) dedicatedEvent = specialEvents->RunningEvent();
}

// ---- The list

void TruckManager::SetState(const std::vector<TruckState>& states, int laneCount) {
  // With 5 saved states and 3 lanes, the first 3 become trucks and the other 2 are kept as they
  // are, for GetState to append again.
  const size_t count = std::min(states.size(), size_t(laneCount));
  for (size_t i = 0; i < count; ++i) ManageTruck(states[i], int(i));
  withoutLane.assign(states.begin() + ptrdiff_t(count), states.end());
}

std::vector<TruckState> TruckManager::GetState() const {
  std::vector<TruckState> states;
  for (const auto& truck : trucks) states.push_back(truck->ProfileState());
  states.insert(states.end(), withoutLane.begin(), withoutLane.end());
  return states;
}

int TruckManager::GetEntitiesWithLevelCount(int minLevel) const {
  return int(std::count_if(trucks.begin(), trucks.end(),
                           [minLevel](const auto& truck) { return truck->CargoLevel() >= minLevel; }));
}

// The index 0 is not used: CreateTruck has already put a lane into the state, and Mended prefers
// that one.
void TruckManager::AddMissingTrucks(int laneCount) {
  while (int(trucks.size()) < laneCount) ManageTruck(CreateTruck(), 0);
}

TruckState TruckManager::CreateTruck() const {
  // Starts at -1 so that the first truck gets lane 0. With trucks on lanes 0 and 2 the new one
  // gets lane 3; gaps are not filled.
  int lane = -1;
  for (const auto& truck : trucks) lane = std::max(lane, truck->LaneIndex());
  TruckState state;
  state.state = ReturnedFromDelivery;
  state.cargoType = ChooseCargoType();
  state.LaneIndexState = TruckLaneIndexState{lane + 1};
  return state;
}

// Returns the kind of cargo that the fewest trucks carry. At an event's location, each lane has its own kind.
CargoType TruckManager::ChooseCargoType() const {
  const auto kinds = configuration->GetCargoTypes();
  if (IsEvent()) {
    if (trucks.size() < kinds.size()) return kinds[trucks.size()];
    LogWarning("TruckManager: The event has more trucks than kinds of cargo.");
    return kinds.front();
  }
  const auto trucksOf = [this](CargoType kind) {
    return std::count_if(trucks.begin(), trucks.end(),
                         [kind](const auto& truck) { return truck->GetCargoType() == kind; });
  };
  CargoTypes rarest;
  // No kind can be carried by more trucks than there are, so the first kind always gets into the
  // list. With four trucks and counts of 2, 1 and 1, the list goes from the first kind to the
  // second, and then holds the second and third, one of which is picked at random. The
  // configuration must name at least one kind.
  ptrdiff_t least = ptrdiff_t(trucks.size());
  for (const CargoType kind : kinds) {
    const ptrdiff_t count = trucksOf(kind);
    if (count > least) continue;
    if (count < least) rarest.clear();
    least = count;
    rarest.push_back(kind);
  }
  return rarest[size_t(random->Int(0, int64_t(rarest.size())))];
}

// Returns the state without values that the truck can't work with. `laneIndex` is used only if the state was saved
// without a lane.
TruckState TruckManager::Mended(TruckState state, int laneIndex) const {
  const auto kinds = configuration->GetCargoTypes();
  // A value outside the enum is replaced by the first configured kind. A real kind that this
  // segment doesn't list is kept, with a warning.
  if (state.cargoType <= CargoType::None || state.cargoType >= CargoType::TypeCount) state.cargoType = kinds.front();
  if (std::find(kinds.begin(), kinds.end(), state.cargoType) == kinds.end())
    LogWarning("TruckManager: Segment hast truck of unexpected cargo type " + std::string(ToName(state.cargoType)));
  if (state.LaneIndexState) laneIndex = state.LaneIndexState->LaneIndex;
  // With 6 lanes at most, a saved lane 7 becomes 5. The inner max keeps the upper bound from
  // falling below 0, which std::clamp requires.
  state.LaneIndexState = TruckLaneIndexState{std::clamp(laneIndex, 0, std::max(0, area->MaximumLaneCount() - 1))};
  return state;
}

void TruckManager::ManageTruck(const TruckState& saved, int laneIndex) {
  const TruckState state = Mended(saved, laneIndex);
  const TruckServices services{*economy, *upgrades, *names, *skins, *speedBoost, *rainbowBoost};
  trucks.push_back(std::make_unique<TruckModel>(state, *segmentItem, *configuration, services));
  TruckModel& truck = *trucks.back();

  // Connected before the truck is handed to the area, so that no delivery or upgrade from then on
  // goes unreported.
  connections += truck.DeliveryCompleted.Add(
      [this](const TruckModel& paid, int count, Vector2 place) { ReportDelivery(paid, count, place); });
  connections += truck.Upgraded.Add([this](TruckModel& better, TruckUpgradeType type) {
    upgraded->Dispatch(type, better);
    profile->Save(false);
  });
  ListReceivableCargo();

  // A truck that was saved on its way stays away, but its time in that state starts again from 0,
  // as it isn't saved. Any other truck starts over as returned, with its cargo still on board.
  if (truck.ModelState() == DrivingCargo) return;
  truck.SetModelState(ReturnedFromDelivery);
  if (area->HasFreeSlot())
    area->ProcessTruck(truck, false);
  else
    queue.push_back(&truck);
}

void TruckManager::ListReceivableCargo() {
  receivableCargo.clear();
  for (const auto& truck : trucks)
    if (std::find(receivableCargo.begin(), receivableCargo.end(), truck->GetCargoType()) == receivableCargo.end())
      receivableCargo.push_back(truck->GetCargoType());
}

// ---- The cycle

void TruckManager::Update(float seconds) {
  if (!enabled) return;
  const bool isSpeedBoosted = IsEvent() ? dedicatedEvent && dedicatedEvent->boosted : speedBoost->IsSpeedBoosted();
  const bool isRainbowBoosted = !IsEvent() && rainbowBoost->IsSpeedBoosted();
  for (const auto& truck : trucks) {
    truck->PassTime(seconds);
    // The boosts are set before the duration is checked, so a boost that starts or ends counts in
    // the same frame.
    truck->SetBoosted(isSpeedBoosted, isRainbowBoosted);
    if (truck->ModelState() != DrivingCargo || truck->StateTime() < truck->CargoDeliveryDuration()) continue;
    truck->SetModelState(ReturnedFromDelivery);
    queue.push_back(truck.get());
  }
  // Only one truck a frame gets a slot.
  if (queue.empty() || !area->HasFreeSlot()) return;
  // The truck waiting longest goes first.
  TruckModel& next = *queue.front();
  queue.erase(queue.begin());
  area->ProcessTruck(next, true);
}

void TruckManager::ReportDelivery(const TruckModel& truck, int count, Vector2 place) {
  // The value is that of the cargo level at the time of payment, not of loading.
  CargoDeliverySignalParameters delivery = truck.GetDelivery(count, truck.CargoLevel());
  delivery.DeliveryWorldPosition = place;
  deliveryCompleted->Dispatch(delivery);
}
