/*
 * Sets up the lanes of a station and turns each unit loaded there into a payment. Every lane is
 * given its kind of cargo when it is made, and its load signal leads to PayCargo(), which works
 * out the reward from the configuration and dispatches it. Nothing is added to a balance here;
 * that is left to whoever receives the signal.
 */
#include "segments/train/TrainTrackManager.h"

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

void TrainTrackManager::Initialize(SegmentItem& segment, const TrainSegmentConfigurationReader& columns) {
  // Both arguments are kept as pointers and must outlive this manager. They are set before the
  // loop because GetNextCargoType() reads the configuration.
  parentSegment = &segment;
  configuration = &columns;
  for (int lane = 0; lane < MaximumLaneCount; ++lane) {
    slots.push_back(std::make_unique<TrainSlot>(GetNextCargoType(lane)));
    loads +=
        slots.back()->CargoLoaded.Add([this](Vector2 place, int cargoLevel, CargoType cargo, bool isFull,
                                             bool isByHand) { PayCargo(place, cargoLevel, cargo, isFull, isByHand); });
  }
}

// Uses the first three kinds of cargo of the station, each once. They repeat when there are fewer kinds than lanes.
CargoType TrainTrackManager::GetNextCargoType(int index) const {
  std::vector<CargoType> kinds;
  const auto configured = configuration->GetCargoTypes();
  // Looks at the first three entries only and then drops duplicates. A, A, B, C leaves A and B, so
  // the lanes take A, B, A.
  for (const CargoType kind : configured.first(std::min(configured.size(), size_t(MaximumLaneCount))))
    if (std::find(kinds.begin(), kinds.end(), kind) == kinds.end()) kinds.push_back(kind);
  return kinds.empty() ? CargoType::None : kinds[size_t(index) % kinds.size()];
}

TrainSlot* TrainTrackManager::FindFreeSlot(CargoType cargoType) const {
  const auto found = std::find_if(slots.begin(), slots.end(), [cargoType](const auto& slot) {
    return slot->IsEmpty() && slot->cargoType == cargoType;
  });
  return found == slots.end() ? nullptr : found->get();
}

void TrainTrackManager::PayCargo(Vector2 place, int cargoLevel, CargoType cargo, bool isFull, bool isByHand) {
  using enum TrainSegmentConfigType;
  const auto value = [&](TrainSegmentConfigType type) { return configuration->GetValue(cargoLevel, type, 1); };
  // Each part is truncated before it is added, so 2.7 and 1.6 pay 3, not 4. The sums saturate
  // instead of overflowing. The skill boost applies to the bonus for a full train alone.
  int64_t reward = Truncate(value(TrainCargoValue));
  if (isByHand) reward = AddSaturating(reward, Truncate(value(TrainCargoDragValue)));
  if (isFull)
    reward = AddSaturating(reward, Truncate(value(TrainCargoFullBonus) * skills->GetBoost(SkillEffect::PerfectFill)));
  const SegmentDefinition& segment = *parentSegment->Definition();
  cargoPlaced->Dispatch(
      {place, reward, segment.mainResource, cargo, isFull, isByHand, segment.locationIndex, segment.locationType});
}
