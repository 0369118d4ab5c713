#pragma once
#include "playfield/SegmentList.h"

class IBuildingView;
class IPlayfieldQuery;
class ITruckLoadingZoneSegmentViewMediator;

// The line of a location type on the screen.
struct SegmentLineData {
  Vector3 StartPoint;
  Vector2 Dimensions;  // the right end, and 0
  Rectangle GetRect() const { return {0, StartPoint.y, Dimensions.x, Dimensions.y}; }
};

// Owns what is seen of the segments, and shows the location that the player looks at.
class ILocationMediator {
 public:
  virtual ~ILocationMediator() = default;

  virtual LocationType ActiveLocation() const = 0;
  virtual int ActiveLocationIndex() const = 0;
  virtual Rectangle ActiveLocationDimensions() const = 0;
  virtual IPlayfieldQuery& ActiveLocationQuery() const = 0;
  virtual const SegmentLineData& CurrentLine() const = 0;

  // The views on screen, and all that exist of the location type on screen; in the order in which they were made.
  virtual std::span<ISegmentViewMediator* const> ActiveViews() const = 0;
  virtual std::span<ISegmentViewMediator* const> Views() const = 0;
  template <class T = ISegmentViewMediator>
  SegmentViewList<T> GetActiveSegments(SegmentType segmentType) const {
    return {ActiveViews(), KindsOf(segmentType)};
  }
  SegmentViewList<IBuildingView> ActiveBuildings() const { return {ActiveViews(), buildingSegmentKinds}; }
  SegmentViewList<ITruckLoadingZoneSegmentViewMediator> ActiveTruckSegments() const {
    return {ActiveViews(), KindsOf(SegmentType::TruckLoadingArea)};
  }

  // The object under which all of a location lives. It only takes part in frames while it is on screen.
  virtual SceneObject& GetLocationRoot(LocationType locationType, int locationIndex) = 0;

  // When the segments controllers are ready, and before the first switch of the location. Only the first call counts.
  virtual void Initialize() = 0;
  // Once a frame, after the segments controllers
  virtual void Update(float deltaTime) = 0;
};
