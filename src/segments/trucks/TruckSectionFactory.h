#pragma once
#include <string>
#include <vector>

#include "base/Handle.h"
#include "engine/Scene.h"
#include "segments/trucks/ITruckSectionProvider.h"
#include "segments/trucks/TruckSection.h"

// The engines and trolleys that there are, from "Playfield/Trucks/TruckEngineConfiguration" and
// "Playfield/Trucks/TruckCargoConfiguration".
class TruckSectionFactory final : public ITruckSectionProvider {
 public:
  void PostConstruct();
  TruckSection* GetEngineSection(int engineLevel, SectionDirection direction, LocationType locationType,
                                 SceneObject& parent) override;
  TruckSection* GetCargoSection(CargoSectionType type, SectionDirection direction, LocationType locationType,
                                SceneObject& parent) override;
  void GiveBack(TruckSection& section) override;

 private:
  struct Sides {
    std::string frontSection;  // templates
    std::string backSection;
    TruckSectionPool waitingFront;
    TruckSectionPool waitingBack;
    void Describe(Members& m);
  };
  struct EngineSection : Sides {
    int32_t engineLevel = 0;
    std::string frontPicture;
    std::string backPicture;
    void Describe(Members& m);
  };
  struct CargoSection : Sides {
    CargoSectionType type = CargoSectionType::Single;
    void Describe(Members& m);
  };
  // At events an engine's level is the number of its cargo kind.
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
  TruckSection* Take(Sides& sides, SectionDirection direction, SceneObject& parent);

  Inject<Scene> scene;
  EngineConfiguration engines;
  CargoConfiguration trolleys;
  Handle<SceneObject> store;  // below it wait those that nobody uses
};
