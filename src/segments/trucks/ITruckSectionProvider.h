#pragma once
#include "states/Enumerations.h"

class SceneObject;
class TruckSection;

enum class SectionDirection { None, Inbound, Outbound };  // seen from the front, or from behind
enum class CargoSectionType { Single, Double };           // trolleys for one or two units

// Has the parts of trucks, and takes them back: trucks turn and change too often to build them each time.
class ITruckSectionProvider {
 public:
  virtual ~ITruckSectionProvider() = default;
  // Below the parent. None, with an error line, for one that can't be made.
  virtual TruckSection* GetEngineSection(int engineLevel, SectionDirection direction, LocationType locationType,
                                         SceneObject& parent) = 0;
  virtual TruckSection* GetCargoSection(CargoSectionType type, SectionDirection direction, LocationType locationType,
                                        SceneObject& parent) = 0;
  virtual void GiveBack(TruckSection& section) = 0;
};
