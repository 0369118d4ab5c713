#pragma once
#include "states/Enumerations.h"

class SceneObject;
class VehicleSection;

enum class SectionDirection { None, Inbound, Outbound };  // seen from the front, or from behind
enum class CargoSectionType { Single, Double };           // trolleys for one or two units

// Makes the sections of trucks.
class ITruckSectionProvider {
 public:
  virtual ~ITruckSectionProvider() = default;
  // Both functions return a section as a child of `parent`, or nullptr when it can't be made.
  virtual VehicleSection* GetEngineSection(int engineLevel, SectionDirection direction, LocationType locationType,
                                           SceneObject& parent) = 0;
  virtual VehicleSection* GetCargoSection(CargoSectionType type, SectionDirection direction, LocationType locationType,
                                          SceneObject& parent) = 0;
};
