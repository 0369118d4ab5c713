#pragma once
#include <memory>
#include <vector>

#include "segments/machines/VehicleFleet.h"
#include "segments/train/TrainModel.h"

// The trains of one station. Stations are rebuilt with every profile, so callers that remember this object need a
// Handle.
class ITrainManager : public VehicleFleet {
 public:
  virtual const std::vector<std::unique_ptr<TrainModel>>& Trains() const = 0;  // in the order in which they were bought
  int Count() const override { return int(Trains().size()); }
};
