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
  // The saved state of the belt: its level and its worker. SeaPortConveyor writes a bought level here.
  virtual SeaPortConveyorState& Conveyor() = 0;
};
