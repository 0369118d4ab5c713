#pragma once
#include "playfield/ISegment.h"

class IConveyorManager;
class ITrainManager;

// A train station: lanes for three trains, and the belt and the cranes that load them.
class ITrainStationSegment : public ISegment {
 public:
  virtual ITrainManager& Trains() const = 0;
  virtual IConveyorManager& Conveyor() const = 0;
};
