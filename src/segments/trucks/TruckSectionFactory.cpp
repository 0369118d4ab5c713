#include "segments/trucks/TruckSectionFactory.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "engine/Templates.h"

void TruckSectionFactory::Sides::Describe(Members& m) {
  m("frontSection", frontSection);
  m("backSection", backSection);
  m("frontPicture", frontPicture);
  m("backPicture", backPicture);
}
void TruckSectionFactory::EngineSection::Describe(Members& m) {
  Sides::Describe(m);
  m("engineLevel", engineLevel);
}
void TruckSectionFactory::CargoSection::Describe(Members& m) {
  Sides::Describe(m);
  m("type", type);
}
void TruckSectionFactory::EngineConfiguration::Describe(Members& m) {
  m("engineGenericConfigurations", generic, "Generic");
  m("engineFruitConfigurations", fruit, "Fruit");
}
void TruckSectionFactory::CargoConfiguration::Describe(Members& m) {
  m("trolleyAssetConfigurationsGeneric", generic, "Generic");
  m("trolleyAssetConfigurationsFruit", fruit, "Fruit");
}

void TruckSectionFactory::PostConstruct() {
  Templates& templates = scene->GetTemplates();
  if (!templates.Fill("Playfield/Trucks/TruckEngineConfiguration", engines) ||
      !templates.Fill("Playfield/Trucks/TruckCargoConfiguration", trolleys))
    LogError("TruckSectionPool: There are no configurations of trucks.");
}

VehicleSection* TruckSectionFactory::GetEngineSection(int engineLevel, SectionDirection direction,
                                                      LocationType locationType, SceneObject& parent) {
  auto& known = locationType == LocationType::Generic ? engines.generic : engines.fruit;
  auto found = std::find_if(known.begin(), known.end(),
                            [engineLevel](const EngineSection& engine) { return engine.engineLevel == engineLevel; });
  EngineSection* engine = found == known.end() ? nullptr : &*found;
  if (!engine) {
    LogInformation(fmt::format("TruckSectionPool: Unable to locate configuration for engine level {}", engineLevel));
    if (engines.generic.empty()) return nullptr;
    engine = &engines.generic.back();
  }
  return Take(*engine, direction, parent);
}

VehicleSection* TruckSectionFactory::GetCargoSection(CargoSectionType type, SectionDirection direction,
                                                     LocationType locationType, SceneObject& parent) {
  auto& known = locationType == LocationType::Generic ? trolleys.generic : trolleys.fruit;
  const auto found =
      std::find_if(known.begin(), known.end(), [type](const CargoSection& trolley) { return trolley.type == type; });
  if (found != known.end()) return Take(*found, direction, parent);
  LogError(fmt::format("TruckSectionPool: Unable to locate configuration for cargo type {}", ToName(type)));
  return nullptr;
}

VehicleSection* TruckSectionFactory::Take(const Sides& sides, SectionDirection direction, SceneObject& parent) {
  const bool isFront = direction == SectionDirection::Inbound;
  VehicleSection* section = pool->Take(isFront ? sides.frontSection : sides.backSection, parent);
  if (section) section->SetBody(isFront ? sides.frontPicture : sides.backPicture);
  return section;
}
