#pragma once
#include <vector>

#include "engine/Scene.h"
#include "segments/machines/VehicleSectionPool.h"
#include "segments/train/ITrainSectionProvider.h"

// Creates the engines listed in "Playfield/Train Station/TrainEngineConfiguration".
class TrainSectionFactory final : public ITrainSectionProvider {
 public:
  void PostConstruct();
  VehicleSection* GetEngineAttachment(int engineLevel, SceneObject& parent) override;
  std::string GetEngineSprite(int engineLevel) const override;

 private:
  struct TrainEngineSectionData {
    int32_t engineLevel = 0;
    std::string frontSection;  // template
    std::string frontPicture;
    void Describe(Members& m);
  };
  struct TrainEngineConfiguration {
    std::vector<TrainEngineSectionData> engines;
    void Describe(Members& m) { m("engines", engines, "Engine"); }
  };
  const TrainEngineSectionData& GetConfig(int engineLevel) const;

  Inject<Scene> scene;
  Inject<VehicleSectionPool> pool;
  TrainEngineConfiguration configuration;
};
