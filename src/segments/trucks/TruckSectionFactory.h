#pragma once
#include <string>
#include <vector>

#include "engine/Scene.h"
#include "segments/machines/VehicleSectionPool.h"
#include "segments/trucks/ITruckSectionProvider.h"

// Makes the engines and trolleys that "Playfield/Trucks/TruckEngineConfiguration" and
// "Playfield/Trucks/TruckCargoConfiguration" list.
class TruckSectionFactory final : public ITruckSectionProvider {
 public:
  void PostConstruct();
  VehicleSection* GetEngineSection(int engineLevel, SectionDirection direction, LocationType locationType,
                                   SceneObject& parent) override;
  VehicleSection* GetCargoSection(CargoSectionType type, SectionDirection direction, LocationType locationType,
                                  SceneObject& parent) override;

 private:
  struct Sides {
    std::string frontSection;  // the paths of templates
    std::string backSection;
    std::string frontPicture;  // the pictures of the bodies
    std::string backPicture;
    void Describe(Members& m);
  };
  struct EngineSection : Sides {
    int32_t engineLevel = 0;
    void Describe(Members& m);
  };
  struct CargoSection : Sides {
    CargoSectionType type = CargoSectionType::Single;
    void Describe(Members& m);
  };
  // At an event, an engine's level is the number of the truck's cargo kind.
  struct EngineConfiguration {
    std::vector<EngineSection> generic;
    std::vector<EngineSection> fruit;
    void Describe(Members& m);
  };
  struct CargoConfiguration {
    std::vector<CargoSection> generic;
    std::vector<CargoSection> fruit;
    void Describe(Members& m);
  };
  VehicleSection* Take(const Sides& sides, SectionDirection direction, SceneObject& parent);

  Inject<Scene> scene;
  Inject<VehicleSectionPool> pool;
  EngineConfiguration engines;
  CargoConfiguration trolleys;
};
