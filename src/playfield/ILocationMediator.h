#pragma once
#include "playfield/SegmentList.h"

class IBuildingView;
class IPlayfieldQuery;
class ITruckLoadingZoneSegmentViewMediator;

// The line on which the segments of a location stand, in world units.
struct SegmentLineData {
  Vector3 StartPoint;
  Vector2 Dimensions;  // x is the line's right end, y is 0
  Rectangle GetRect() const { return {0, StartPoint.y, Dimensions.x, Dimensions.y}; }
};

// Owns the views of all segments, and shows the location that the player looks at.
class ILocationMediator {
 public:
  virtual ~ILocationMediator() = default;

  virtual LocationType ActiveLocation() const = 0;
  virtual int ActiveLocationIndex() const = 0;
  virtual Rectangle ActiveLocationDimensions() const = 0;
  virtual IPlayfieldQuery& ActiveLocationQuery() const = 0;
  virtual const SegmentLineData& CurrentLine() const = 0;

  // ActiveViews returns the views of the location on screen, Views those of all locations of the same type that have
  // been on screen since the start. Both are in order of creation.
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

  // Returns the scene object that contains everything of a location. It is only active while the location is on screen.
  virtual SceneObject& GetLocationRoot(LocationType locationType, int locationIndex) = 0;

  // Must be called after the segments controllers are ready, and before the first switch of the location. Later calls
  // have no effect.
  virtual void Initialize() = 0;
  // Called once a frame, after the segments controllers.
  virtual void Update(float deltaTime) = 0;
};
