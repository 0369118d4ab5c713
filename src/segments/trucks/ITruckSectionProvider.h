#pragma once
#include "states/Enumerations.h"

class SceneObject;
class VehicleSection;

enum class SectionDirection { None, Inbound, Outbound };  // seen from the front, or from behind
enum class CargoSectionType { Single, Double };           // trolleys for one or two units

// Knows which parts trucks have.
class ITruckSectionProvider {
 public:
  virtual ~ITruckSectionProvider() = default;
  // Below the parent. None, with an error line, for one that can't be made.
  virtual VehicleSection* GetEngineSection(int engineLevel, SectionDirection direction, LocationType locationType,
                                           SceneObject& parent) = 0;
  virtual VehicleSection* GetCargoSection(CargoSectionType type, SectionDirection direction, LocationType locationType,
                                          SceneObject& parent) = 0;
};
