/*
 * Gives access to a truck area's model and belt view without depending on the concrete mediator.
 */
#pragma once
#include "playfield/ISegmentViewMediator.h"

class IConveyorViewManager;
class ITruckLoadingZoneSegment;

// The view of a truck area.
class ITruckLoadingZoneSegmentViewMediator : public ISegmentViewMediator {
 public:
  virtual ITruckLoadingZoneSegment& SegmentModel() const = 0;
  virtual const IConveyorViewManager& ConveyorView() const = 0;
};
