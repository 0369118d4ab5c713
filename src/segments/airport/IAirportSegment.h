#pragma once
#include "playfield/ISegment.h"

class AirplanesController;
class AirportSegmentConfigurationReader;
class CargoDeliveryCarModel;
class CargoTransporterManager;
class LiftersController;

// An airport: a car brings cargo, transporters carry it to the lifters, and lifters load it into the parked airplanes.
// A full airplane sells its cargo and takes off.
class IAirportSegment : public ISegment {
 public:
  virtual const AirportSegmentConfigurationReader& Configuration() const = 0;
  virtual AirplanesController& Airplanes() const = 0;
  virtual LiftersController& Lifters() const = 0;
  virtual CargoTransporterManager& Transporters() const = 0;
  virtual CargoDeliveryCarModel& DeliveryCar() const = 0;
};
