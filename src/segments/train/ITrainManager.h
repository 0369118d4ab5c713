#pragma once
#include <memory>
#include <vector>

#include "segments/machines/VehicleFleet.h"
#include "segments/train/TrainModel.h"

// The trains of one station. Stations are made anew with every profile: whoever remembers one keeps a Handle.
class ITrainManager : public VehicleFleet {
 public:
  virtual const std::vector<std::unique_ptr<TrainModel>>& Trains() const = 0;  // in the order in which they came
  int Count() const override { return int(Trains().size()); }
};
