#include "segments/train/TrainStationSegment.h"

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

// ---- Saving and restoring

void TrainStationSegment::Restore(const TrainSegmentPersistentState& saved, SegmentItem& item) {
  track->Initialize(item, *configuration);
  trains->Initialize(item, *track, *configuration);
  conveyor->Initialize(
      item, *configuration, [this]() -> const auto& { return trains->GetReceivableCargo(); });
  cranes->Initialize(item, *configuration);
  trainsToComplete = Truncate<int>(configuration->GetValue(0, TrainSegmentConfigType::TrainsRequiredForUnlock, 3));

  conveyor->SetState(saved.conveyorState.value_or(ConveyorState()));
  cranes->SetState(saved.craneStates.value_or(std::vector<CraneState>()));
  trains->SetState(saved.trainStates.value_or(std::vector<TrainState>()));
}

std::unique_ptr<SegmentPersistentState> TrainStationSegment::GetState() const {
  auto state = std::make_unique<TrainSegmentPersistentState>();
  state->LocationIndex = LocationIndex();
  state->trainStates = trains->GetState();
  state->craneStates = cranes->GetState();
  state->conveyorState = conveyor->GetState();
  return state;
}

void TrainStationSegment::Update(float deltaTime) {
  trains->Update(deltaTime);
  conveyor->Update(deltaTime);
}

// ---- Progress

void TrainStationSegment::FollowVehicles() {
  const bool isUnlocked = !IsLocked();
  conveyor->SetEnabled(isUnlocked);
  track->SetEnabled(isUnlocked);
  cranes->SetEnabled(isUnlocked);
}

void TrainStationSegment::AnnounceVehicle() { countChanged->Dispatch(Index(), VehiclesCount(), LocationIndex()); }

// ---- What it has

// Each lane is sold together with its train.
bool TrainStationSegment::HasPurchasableLane() const {
  return !IsLocked() && VehiclesCount() < TrainTrackManager::MaximumLaneCount && !trains->MaxItemsReached();
}

int TrainStationSegment::UnlocksCount() const {
  int count = VehiclesCount();
  for (const auto& crane : cranes->All()) count += crane->IsCraneUnlocked();
  return count;
}

int TrainStationSegment::UpgradesCount() const {
  int count = conveyor->Speed();
  for (const auto& crane : cranes->All()) count += crane->SpeedLevel();
  for (const auto& train : trains->Trains()) count += train->SpeedLevel() + train->CargoLevel();
  return count;
}

int64_t TrainStationSegment::WaitingCargoValue() const {
  int64_t sum = 0;
  for (const auto& train : trains->Trains())
    if (!train->IsAway())
      sum = AddSaturating(sum, MultiplySaturating(train->GetCargoValue(train->CargoLevel()), train->CargoFillMax()));
  return sum;
}

// Unlike at truck areas, each crane adds 1 to the factor on top of its multiplier.
float TrainStationSegment::GainPerIdleMinute(const IdleTerms& terms) const {
  if (terms.needCranes && !cranes->HasUnlockedCrane()) return 0;
  float gain = 0;
  for (const auto& train : trains->Trains())
    gain += train->GetIdleEconomyTrainGains(train->SpeedLevel(), train->CargoLevel());
  float factor = 1;
  for (const auto& crane : cranes->All())
    if (crane->IsCraneUnlocked())
      factor += crane->GetIdleMultiplier(terms.LevelOf(crane.get(), crane->SpeedLevel())) + 1;
  return gain * factor;
}

void TrainStationSegment::VisitParts(PartVisitor& visitor) const {
  if (visitor.Wants<TrainModel>())
    for (const auto& train : trains->Trains()) visitor.Offer<TrainModel>(*train);
  if (visitor.Wants<ICraneModel>())
    for (const auto& crane : cranes->All()) visitor.Offer<ICraneModel>(*crane);
  visitor.Offer<IConveyorManager>(*conveyor);
}
