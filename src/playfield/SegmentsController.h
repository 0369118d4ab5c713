#pragma once
#include <tuple>

#include "configuration/IControlConfiguration.h"
#include "playfield/ILocationProxy.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/ProfileSignals.h"

class SegmentsController : public ISegmentsController {
 public:
  explicit SegmentsController(LocationType type) : locationType(type) {}

  const ::LayoutInstructions& LayoutInstructions() const override { return instructions; }
  std::span<ISegment* const> Segments() const override { return segments; }
  LocationType GetLocationType() const override { return locationType; }
  bool HasOldSegments() const override;

  void Initialize(const SegmentStates& states, ::LayoutInstructions rows) override;
  void Update(float deltaTime) override;
  SegmentStates GetState() const override;

 private:
  // A segment that needs a place, with the saved state that it was created from, if any.
  struct Candidate {
    std::shared_ptr<ISegment> segment;
    const SegmentPersistentState* saved = nullptr;
  };
  struct Owned {
    std::shared_ptr<ISegment> segment;
    Connections events;
  };

  void Subscribe();
  void SetState(const SegmentStates& states);
  void Rearrange();
  void Arrange(int locationIndex, std::vector<Candidate> candidates);
  static std::shared_ptr<ISegment> Take(std::vector<Candidate>& candidates, const SegmentLayoutInstruction& row);
  void Add(std::shared_ptr<ISegment> segment);
  void RefreshUnLockable();

  std::shared_ptr<ISegment> Make(const SegmentPersistentState& state, int index) const;
  std::shared_ptr<ISegment> MakeNew(SegmentType segmentType, int locationIndex);
  void Carry(const SegmentPersistentState& state);
  void Retire(std::shared_ptr<ISegment> segment);
  void RetireAll();
  bool HasResearchLab() const;

  Inject<Context> context;
  Inject<IProfileSignals> profileSignals;
  Inject<PrepareProfileSignal> prepareProfile;
  Inject<IControlConfiguration> configuration;
  Inject<ILocationProxy> locationProxy;
  Inject<ClearSegmentsSignal> clearSegments;
  Inject<SegmentsChangedSignal> segmentsChanged;
  Inject<BuildingStateChangedSignal> buildingStateChanged;

  const LocationType locationType;
  ::LayoutInstructions instructions;
  std::vector<ISegment*> segments;
  std::vector<Owned> owned;  // owns the objects in `segments`
  bool requiresRearrangement = false;
  Connection profileChanged;  // connected by the first Initialize
  Connections connections;

  SegmentStates carried;                                   // saved states without a place in today's layout
  std::vector<std::tuple<SegmentType, int, int>> unknown;  // kind, location, index: without a definition
  // Removed segments. Views and queries may refer to them until they have handled the change.
  std::vector<std::shared_ptr<ISegment>> retired;
  size_t forgotten = 0;  // how many of `retired`, from the front, can be destroyed
};
