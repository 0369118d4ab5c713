#include "states/SegmentStates.h"

#include <stdexcept>

#include "states/AirportStates.h"
#include "states/BuildingStates.h"
#include "states/SeaPortStates.h"
#include "states/TrainStates.h"
#include "states/TruckStates.h"

std::span<const RecordKind> SegmentStateKinds() {
  static constexpr RecordKind kinds[] = {
      KindOf<TruckLoadingAreaPersistentState>(),
      KindOf<TrainSegmentPersistentState>(),
      KindOf<TrainYardSegmentPersistentState>(),
      KindOf<SeaPortSegmentPersistentState>(),
      KindOf<AirportSegmentState>(),
      KindOf<BankSegmentPersistentState>(),
      KindOf<HotelSegmentPersistentState>(),
      KindOf<ParkPersistentState>(),
      KindOf<ResearchLabPersistentState>(),
      KindOf<RestaurantBuildingSegmentPersistentState>(),
      KindOf<SalesOfficeSegmentPersistentState>(),
  };
  return kinds;
}

std::unique_ptr<SegmentPersistentState> CreateDefaultState(SegmentType segmentType) {
  for (const RecordKind& kind : SegmentStateKinds()) {
    std::unique_ptr<SegmentPersistentState> state(static_cast<SegmentPersistentState*>(kind.make().release()));
    if (state->Type() == segmentType) return state;
  }
  throw std::invalid_argument("There are no segments of type " + std::to_string(int(segmentType)) + ".");
}

void CraneState::Describe(Members& m) {
  m("unlocked", unlocked);
  m("disabledByUser", disabledByUser);
  m("speedLevel", speedLevel);
  m("workerNameKey", workerNameKey);
  m("workerSurameKey", workerSurnameKey);  // existing files have this misspelling
}

void ConveyorState::Describe(Members& m) {
  m("speed", speed);
  m("maxSpeed", maxSpeed);
  m("WorkerNameKey", WorkerNameKey);
  m("WorkerSurnameKey", WorkerSurnameKey);
}
