/*
 * Fills two tables of cargo looks from one template when the collection is constructed, and then
 * looks entries up by cargo type. The returned pointers point into those tables, so they hold only
 * while the tables stay unchanged.
 */
#include "playfield/cargo/CargoAssets.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Templates.h"

void CargoAssetConfiguration::Describe(Members& m) {
  m("name", name);
  m("type", type);
  m("color", color);
  m("vehicleColor", vehicleColor);
  m("logo", logo);
  m("bodyHorizontal", bodyHorizontal);
  m("bodyVertical", bodyVertical);
}

void CargoAssetsConfigurationCollection::PostConstruct() {
  if (!scene->GetTemplates().Fill("Playfield/CargoConfiguration", *this))
    LogError("CargoAssetsConfigurationCollection: there is no Playfield/CargoConfiguration.");
}

void CargoAssetsConfigurationCollection::Describe(Members& m) {
  m("CargoAssetConfigurationsVariantA", containers, "Container");
  m("CargoAssetConfigurationsVariantB", crates, "Crate");
  m("RainbowGradient", rainbowGradient);
}

const CargoAssetConfiguration* CargoAssetsConfigurationCollection::GetConfiguration(CargoType cargoType,
                                                                                    bool asContainer) const {
  const auto& variant = asContainer ? containers : crates;
  // The search goes from front to back, so if a type is listed twice, the first entry wins. A type
  // without an entry gives nullptr, which callers must check.
  const auto found = std::find_if(variant.begin(), variant.end(),
                                  [&](const CargoAssetConfiguration& asset) { return asset.type == cargoType; });
  return found == variant.end() ? nullptr : &*found;
}
