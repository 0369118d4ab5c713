#pragma once
#include "playfield/ISegment.h"
#include "playfield/SegmentLayout.h"

// Owns the segments of all locations of one type. It creates them from saved states, places them by the rows of the
// layout, and updates the lines as the player progresses. An injection without a name gets the controller of the
// generic locations.
class ISegmentsController {
 public:
  virtual ~ISegmentsController() = default;

  virtual const ::LayoutInstructions& LayoutInstructions() const = 0;
  // All segments, ordered by location and then from left to right.
  virtual std::span<ISegment* const> Segments() const = 0;
  virtual LocationType GetLocationType() const = 0;
  bool HasSegments() const { return !Segments().empty(); }
  // Returns true when the player has a truck area on location 0, and so began before the game had a world map.
  virtual bool HasOldSegments() const = 0;

  // Replaces all segments by those of `states`. May be called again. Without states there are no segments at all.
  virtual void Initialize(const SegmentStates& states, ::LayoutInstructions instructions) = 0;
  // Called once a frame.
  virtual void Update(float deltaTime) = 0;
  // Returns the states to save: first the segments that the player has acquired, then earlier saved ones that have no
  // place in today's layout.
  virtual SegmentStates GetState() const = 0;
};
