#include "segments/train/TrainSectionFactory.h"

#include "base/Log.h"
#include "engine/Templates.h"

void TrainSectionFactory::TrainEngineSectionData::Describe(Members& m) {
  m("engineLevel", engineLevel);
  m("frontSection", frontSection);
  m("frontPicture", frontPicture);
}

void TrainSectionFactory::PostConstruct() {
  scene->GetTemplates().Fill("Playfield/Train Station/TrainEngineConfiguration", configuration);
  if (!configuration.engines.empty()) return;
  LogError("TrainSectionFactory: There is no configuration of engines.");
  configuration.engines.emplace_back();
}

const TrainSectionFactory::TrainEngineSectionData& TrainSectionFactory::GetConfig(int engineLevel) const {
  for (const TrainEngineSectionData& engine : configuration.engines)
    if (engine.engineLevel == engineLevel) return engine;
  LogInformation("TrainSectionFactory: Unable to locate configuration for engine level " + std::to_string(engineLevel));
  return configuration.engines.back();
}

VehicleSection* TrainSectionFactory::GetEngineAttachment(int engineLevel, SceneObject& parent) {
  const TrainEngineSectionData& engine = GetConfig(engineLevel);
  VehicleSection* section = pool->Take(engine.frontSection, parent);
  if (section) section->SetBody(engine.frontPicture);
  return section;
}

std::string TrainSectionFactory::GetEngineSprite(int engineLevel) const { return GetConfig(engineLevel).frontPicture; }
