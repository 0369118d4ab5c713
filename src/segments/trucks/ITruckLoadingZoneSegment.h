#pragma once
#include <memory>
#include <vector>

#include "playfield/ISegment.h"

class IConveyorManager;
class ICraneModel;
class ITruckLoadingAreaManager;
class TruckModel;

// A truck area: lanes with a truck each, and the belt and the crane that load them.
class ITruckLoadingZoneSegment : public ISegment {
 public:
  virtual ITruckLoadingAreaManager& LoadingArea() const = 0;
  virtual const std::vector<std::unique_ptr<TruckModel>>& Trucks() const = 0;
  virtual ICraneModel& Crane() const = 0;
  virtual IConveyorManager& Conveyor() const = 0;
};
