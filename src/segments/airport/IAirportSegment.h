#pragma once
#include "playfield/ISegment.h"

class AirplanesController;
class AirportSegmentConfigurationReader;
class CargoDeliveryCarModel;
class CargoTransporterManager;
class LiftersController;

// An airport: a car brings cargo, transporters fetch it from there, lifters load it into the airplanes that stand
// before them, and a full airplane sells it and takes off.
class IAirportSegment : public ISegment {
 public:
  virtual const AirportSegmentConfigurationReader& Configuration() const = 0;
  virtual AirplanesController& Airplanes() const = 0;
  virtual LiftersController& Lifters() const = 0;
  virtual CargoTransporterManager& Transporters() const = 0;
  virtual CargoDeliveryCarModel& DeliveryCar() const = 0;
};
