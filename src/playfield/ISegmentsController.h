#pragma once
#include "playfield/ISegment.h"
#include "playfield/SegmentLayout.h"

// Owns the segments of all locations of one type: makes them from saved states, places them by the layout's rows, and
// keeps the lines up to date while the player progresses. An injection without a name gets the generic locations' one.
class ISegmentsController {
 public:
  virtual ~ISegmentsController() = default;

  virtual const ::LayoutInstructions& LayoutInstructions() const = 0;
  // Location by location, each from left to right.
  virtual std::span<ISegment* const> Segments() const = 0;
  virtual LocationType GetLocationType() const = 0;
  bool HasSegments() const { return !Segments().empty(); }
  // A player who began before there was a world map: everything stands on location 0.
  virtual bool HasOldSegments() const = 0;

  // Also again, with other states. Without states nothing stands there.
  virtual void Initialize(const SegmentStates& states, ::LayoutInstructions instructions) = 0;
  // Once a frame
  virtual void Update(float deltaTime) = 0;
  // To be saved: what the player has acquired, then what was saved before and has no place today.
  virtual SegmentStates GetState() const = 0;
};
