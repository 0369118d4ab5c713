#pragma once
#include "playfield/ISegment.h"

class CargoTransporterManager;
class SeaPortDefaultCraneManager;
class SeaPortDefaultShipManager;
class SeaPortSegmentConfigurationReader;
struct SeaPortConveyorState;

// A sea port: ships bring cargo, rail cranes unload it onto the quay, and forklifts carry it from there to a belt,
// where it is sold.
class ISeaPortSegment : public ISegment {
 public:
  virtual const SeaPortSegmentConfigurationReader& Configuration() const = 0;
  virtual SeaPortDefaultShipManager& Ships() const = 0;
  virtual SeaPortDefaultCraneManager& Cranes() const = 0;
  virtual CargoTransporterManager& Forklifts() const = 0;
  // The level and the worker of its belt, as they are saved. Whoever sells a level writes it here.
  virtual SeaPortConveyorState& Conveyor() = 0;
};
