/*
 * Implements a segment that only takes up a place: it stores where it is and does nothing on
 * update. SetState supplies its location and index, while the placement context arrives separately
 * through SetPlacementContext.
 */
#pragma once
#include "playfield/ISegment.h"
#include "states/BuildingStates.h"

// A park between the yards. It can't be bought, and has no state except its location.
class ParkSegment final : public ISegment {
 public:
  SegmentType GetSegmentType() const override { return SegmentType::Park; }
  int Index() const override { return index; }
  int LocationIndex() const override { return state.LocationIndex; }
  LocationType GetLocationType() const override { return locationType; }
  // This never changes, so a search for locked neighbours has to skip parks, as
  // ParkSegmentViewMediator does.
  bool IsLocked() const override { return true; }
  bool IsProgressionCompleted() const override { return false; }

  bool SetState(const SegmentPersistentState& saved, LocationType type, int segmentIndex) override {
    // Only the location index comes from the saved state; the type and the segment index must be
    // passed in on each load.
    state.LocationIndex = saved.LocationIndex;
    locationType = type;
    index = segmentIndex;
    return true;
  }
  std::unique_ptr<SegmentPersistentState> GetState() const override { return state.Copy(); }
  void Update(float) override {}

  SegmentType ContextType() const override { return contextType; }
  void SetPlacementContext(SegmentType context) override { contextType = context; }

 private:
  ParkPersistentState state;
  LocationType locationType = LocationType::Generic;
  int index = 0;
  SegmentType contextType = SegmentType::None;
};
